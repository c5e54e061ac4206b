import type { Filter } from '../../../common/gear';
import { App } from '../../../core/App';
import type { RowOf } from '../../../core/GameData';
import { GameUtils } from '../../../core/GameUtils';
import { ColorUtils, type ItemRow } from '../../../ui';
import { appliesTo } from '../../gearKinds';
import type { Hero, Soul } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';

const BEST_SOULS = 42;
export const BEST = 7;

/** The best are out of sight until they can be made. */
export const bestShown = (): boolean => GameUtils.systemCanOpen(BEST_SOULS, false);

export type SoulRow = RowOf<'soul_base'>;

export const rowOf = ({ tid }: Pick<Soul, 'tid'>): SoulRow | undefined => HeroConfig.soul_base[tid];

/** All, and one button a quality. Only those that the book shows stand under a quality. */
export const filtersBy = <R>(row: (piece: R) => ItemRow): Filter<R>[] => [
  { text: 10500, passes: piece => row(piece).quality !== BEST || bestShown() },
  ...[7, 6, 5, 4].map((quality, index) => ({
    text: 10501 + index,
    passes: (piece: R) => row(piece).quality === quality && Boolean(row(piece)['isshow']),
    ...(quality === BEST && { shown: bestShown }),
  })),
];

/** Shops are a jump of their own. */
export const SOUL_SHOP = [10506, () => 1102] as const;

export interface SoulPick {
  id: number;
  row: SoulRow;
  fits: boolean;
  /** Another general who wears it. */
  wearer?: number;
}

/** What may be offered to a general: he wears no two of a kind, and who is about to be replaced keeps his. */
export function offered(hero: Hero | undefined): SoulPick[] {
  if (!hero) return [];
  const { ss_, wearSouls } = App.UserData.hero;
  const isKept = (id: number) => wearSouls[id] && !App.UserData.hero.get(wearSouls[id]);
  const worn = new Set(Object.values(hero.ps ?? {}).map(id => ss_[id]?.tid));
  return Object.values(ss_).flatMap(soul => {
    const row = rowOf(soul);
    if (!row || worn.has(soul.tid) || isKept(soul.id)) return [];
    return [{ id: soul.id, row, fits: appliesTo(row.applyhero, hero.tid), wearer: wearSouls[soul.id] }];
  });
}

/** Those that fit first, then those that nobody wears, the best first. */
export const OFFER_ORDER: ((pick: SoulPick) => number)[] = [
  ({ fits }) => Number(!fits),
  ({ wearer }) => Number(Boolean(wearer)),
  ({ row }) => -row.quality,
  ({ row }) => row.id,
];

export const named = ({ name, quality }: ItemRow): string =>
  `<font color="${ColorUtils.getHtmlColorByQuality(quality)}">${name}</font>`;
