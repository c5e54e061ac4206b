import { type Filter, showLines } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import type { Group, List } from '../../engine';
import { Rows } from '../../engine';
import { HeroEvent } from '../../hero/HeroEvent';
import { attributes, type ChoiceData, ItemConfig, type ItemIconView, Row, withSkin } from '../../ui';
import { SymbolConfig, type Talisman } from './SymbolConfig';
import type { TalismanGrowth } from './strength';

/** Link to the place where the player gets more talismans. */
export const GET_MORE_LINK = [17232, () => 4532] as const;

const format = (list: readonly KV[], rounding: 'whole' | 'cut'): string[] =>
  attributes(list, { rounding }).map(({ name, text }) => App.tr(17203, name, text));

/** Returns attributes as texts: whole numbers, or percentages with one decimal. */
export const attributeLines = (list: readonly KV[]): string[] =>
  format(
    list.map(({ k, v }) => ({ k, v: GameUtils.clearDecimal(v) })),
    'whole',
  );

/** Returns attributes as texts with their decimals, as a general's second slot shows them. */
export const fineLines = (list: readonly KV[]): string[] => format(list, 'cut');

export const showAttributes = (group: Group, list: readonly KV[]): void => showLines(group, attributeLines(list));

export const levelText = (lv: number) => App.tr2(17254, lv, SymbolConfig.maxLevel);
export const starText = ({ star, step }: Pick<Talisman, 'star' | 'step'>) => App.tr2(17257, star, step);

export function showTalisman(icon: ItemIconView, { tid }: Pick<TalismanGrowth, 'tid'>): void {
  const itemData = ItemConfig.getItemData(tid);
  if (itemData) icon.data = { itemData, isShowBg: false, popItemTips: false, textSize: 20, textY: 114 };
}

interface Talent {
  star: number;
  desc: string;
  colour: string;
}

const CURRENT_COLOUR = '#479000';
const OTHER_COLOUR = '#66615C';

class SymbolTalentRow extends withSkin(Row<Talent>, 'SymbolTalentSkin') {
  protected draw({ star, desc, colour }: Talent): void {
    this.labStar.textFlow = App.tr2(17215, star, colour);
    this.labDesc.textFlow = App.tr2(17216, desc, colour);
  }
}

/** Shows the talents of all stars, and marks the current one. */
export function showTalents(list: List, { tid, star }: Pick<TalismanGrowth, 'tid' | 'star'>): void {
  list.renderer = SymbolTalentRow;
  list.rows = new Rows(
    SymbolConfig.getTalents(tid).map(talent => ({
      ...talent,
      colour: talent.star === star ? CURRENT_COLOUR : OTHER_COLOUR,
    })),
  );
}

// ---- lists -----------------------------------------------------------------------------------------------------------

const QUALITIES = [0, 5, 4, 3];

export const qualityAt = (index: number): number => QUALITIES[index] ?? 0;
export const indexOfQuality = (quality: number): number => Math.max(0, QUALITIES.indexOf(quality));

/** Returns the filters of a list: all, and one for each quality. */
export const byQuality = <R extends { itemData: ChoiceData['itemData'] }>(): Filter<R>[] =>
  QUALITIES.map((quality, index) => ({
    text: 17227 + index,
    passes: ({ itemData }) => !quality || itemData.quality === quality,
  }));

/** Sort keys: the best quality first, then the most advanced talisman. */
export const BEST_FIRST: ((cell: TalismanCell) => number)[] = [
  ({ itemData }) => -itemData.quality,
  ({ talisman }) => -talisman.star,
  ({ talisman }) => -talisman.step,
  ({ talisman }) => -talisman.lv,
  ({ talisman }) => talisman.id,
];

export interface TalismanCell extends ChoiceData {
  id: number;
  talisman: Talisman;
}

/** Events after which there may be other spare talismans or fragments. */
export const SPARE_CHANGES = [CommEvent.DAOJU_GX, HeroEvent.EQUIP_COUNT_UPDATE];

/** Returns cells of the talismans that nobody wears. */
export const spareCells = (look: Partial<ChoiceData> = {}): TalismanCell[] =>
  App.UserData.symbol.spare.flatMap(talisman => {
    const itemData = ItemConfig.getItemData(talisman.tid);
    const { id, lv, star } = talisman;
    return itemData ? [{ talisman, itemData, id, lv, star, popItemTips: false, textSize: 20, ...look }] : [];
  });
