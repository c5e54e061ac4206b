import type { Filter } from '../../../common/gear';
import { App } from '../../../core/App';
import type { RowOf } from '../../../core/GameData';
import { GameUtils } from '../../../core/GameUtils';
import { ColorUtils, type ItemRow } from '../../../ui';
import { appliesTo } from '../../gearKinds';
import type { Hero, Soul } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';

const BEST_SOULS_SYSTEM = 42;
export const BEST_QUALITY = 7;

/** Whether souls of the best quality are visible. They stay hidden until the player can craft them. */
export const bestShown = (): boolean => GameUtils.systemCanOpen(BEST_SOULS_SYSTEM, false);

export type SoulRow = RowOf<'soul_base'>;

export const rowOf = ({ tid }: Pick<Soul, 'tid'>): SoulRow | undefined => HeroConfig.soul_base[tid];

/** Returns the filters of a list: all souls, and one for each quality. The latter contain only souls of the gallery. */
export const filtersBy = <R>(row: (piece: R) => ItemRow): Filter<R>[] => [
  { text: 10500, passes: piece => row(piece).quality !== BEST_QUALITY || bestShown() },
  ...[7, 6, 5, 4].map((quality, index) => ({
    text: 10501 + index,
    passes: (piece: R) => row(piece).quality === quality && Boolean(row(piece)['isshow']),
    ...(quality === BEST_QUALITY && { shown: bestShown }),
  })),
];

/** Text of the link to more souls, and its target: the shop. */
export const SOUL_SHOP = [10506, () => 1102] as const;

export interface SoulPick {
  id: number;
  row: SoulRow;
  fits: boolean;
  /** Id of another general who wears the soul. */
  wearer?: number;
}

/**
 * Returns the souls to choose from, without types the general wears and those of a general being replaced. Without a
 * general, as in the bag, all souls count as fitting.
 */
export function offered(hero: Hero | undefined): SoulPick[] {
  const { ss_, wearSouls } = App.UserData.hero;
  const isKept = (id: number) => wearSouls[id] && !App.UserData.hero.get(wearSouls[id]);
  const worn = new Set(Object.values(hero?.ps ?? {}).map(id => ss_[id]?.tid));
  return Object.values(ss_).flatMap(soul => {
    const row = rowOf(soul);
    if (!row || worn.has(soul.tid) || isKept(soul.id)) return [];
    return [{ id: soul.id, row, fits: !hero || appliesTo(row.applyhero, hero.tid), wearer: wearSouls[soul.id] }];
  });
}

/** Fitting souls first, then unused ones, then by quality. */
export const OFFER_ORDER: ((pick: SoulPick) => number)[] = [
  ({ fits }) => Number(!fits),
  ({ wearer }) => Number(Boolean(wearer)),
  ({ row }) => -row.quality,
  ({ row }) => row.id,
];

export const colouredName = ({ name, quality }: ItemRow): string =>
  `<font color="${ColorUtils.getHtmlColorByQuality(quality)}">${name}</font>`;
