import { PieceListView, putOn, wearerName } from '../../common/gear';
import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import { ui } from '../../core/ui';
import { appliesTo } from '../../hero/gearKinds';
import { HeroProxy } from '../../hero/HeroProxy';
import { by, ColorUtils, Row, StringUtils, withSkin } from '../../ui';
import { SymbolConfig, type Talisman } from './SymbolConfig';
import { starKey } from './strength';
import { typesInOtherSlots } from './talismans';
import { byQuality, GET_MORE_LINK, indexOfQuality, SPARE_CHANGES } from './words';

interface Candidate {
  id: number;
  talisman: Talisman;
  itemData: RowOf<'symbol_base'>;
  /** Id of the general who wears the talisman. */
  hid?: number;
  /** Whether the general for whom the player chooses can wear the talisman, not whether he does. */
  isWear: boolean;
  isRed: boolean;
}

export class SymbolSelectItemRenderer extends withSkin(Row<Candidate>, 'SymbolSelectItemRendererSkin') {
  protected draw({ talisman, itemData, hid, isWear, isRed }: Candidate): void {
    const { lv, star } = talisman;
    this.icon.data = { itemData, lv, star, isBottom: false, popItemTips: false };
    ColorUtils.setTextColorByQuality(this.labName, itemData.name, itemData.quality);
    this.labWearer.text = hid ? App.tr(17233, wearerName(hid)) : '';
    this.labDesc.textFlow = StringUtils.formatTextFlow(SymbolConfig.getTalent(talisman));
    this.labScore.textFlow = App.tr2(11604, SymbolConfig.getScore(talisman));
    this.imgFits.source = isWear ? 'com_img_sy_png' : 'com_img_bsy_png';
    this.imgRed.visible = isRed;
  }
}

const isSame = (a: Talisman, b: Talisman | undefined): boolean =>
  a.tid === b?.tid && a.lv === b.lv && starKey(a) === starKey(b);

/** List of the player's talismans for a slot of a general. */
export class SymbolSelectView extends withSkin(PieceListView<Candidate>, 'SymbolSelectSkin') {
  protected override readonly dialog = { title: 17226 };
  #hero = 0;
  #slot = 0;
  #filter = 0;

  protected readonly rules = {
    pieces: () => this.#candidates(),
    order: by<Candidate>(
      ({ isWear }) => Number(!isWear),
      ({ itemData }) => -itemData.quality,
      ({ hid }) => Number(Boolean(hid)),
      ({ id }) => id,
    ),
    row: SymbolSelectItemRenderer,
    filters: byQuality<Candidate>(),
    emptyText: 17231,
    sourceLink: GET_MORE_LINK,
    filterState: { start: () => this.#filter, changed: () => {} },
    on: SPARE_CHANGES,
    choose: ({ id, hid, isWear }: Candidate) => {
      if (isWear) putOn(hid, 17260, () => this.#put(id));
      else ui.toast(App.tr(17259));
    },
  };

  override open(hero: number, slot: number, quality = 0): void {
    this.#hero = hero;
    this.#slot = slot;
    this.#filter = indexOfQuality(quality);
    super.open();
  }

  #put(id: number): void {
    void HeroProxy.inst().heroSymbolPutonReq(this.#hero, id, this.#slot);
    this.closeSelf();
  }

  #candidates(): Candidate[] {
    const { hero: heroes, symbol } = App.UserData;
    const hero = heroes.get(this.#hero);
    if (!hero) return [];
    const worn = symbol.get(hero.psy?.[this.#slot] ?? 0);
    const wornQuality = worn ? (SymbolConfig.symbol_base[worn.tid]?.quality ?? 0) : 0;
    const otherTypes = typesInOtherSlots(hero, this.#slot);
    return Object.values(symbol.sbs).flatMap(talisman => {
      const { id, tid } = talisman;
      const itemData = SymbolConfig.symbol_base[tid];
      const hid = heroes.wearSymbols[id];
      // `isJxgWearSymbol`: whether the general who is being replaced wears the talisman.
      const hidden =
        otherTypes.includes(tid) || heroes.isJxgWearSymbol(id) || hid === hero.id || isSame(talisman, worn);
      if (!itemData || hidden) return [];
      const isWear = appliesTo(itemData.applyhero, hero.tid);
      return [{ id, talisman, itemData, hid, isWear, isRed: isWear && !hid && itemData.quality > wornQuality }];
    });
  }
}
