import { App } from '../core/App';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { equipmentOf } from './contributions';
import type { Hero, Worn } from './Hero';
import { HeroConfig } from './HeroConfig';
import { HeroFateConfig } from './HeroFateConfig';

/** What counts of a piece when it is compared: copies with the same values are the same to whoever looks for a better one. */
export interface Piece {
  tid: number;
  rank: number;
  /** The one place it fits; none means any. */
  slot?: number;
}

/** A kind of gear: what generals wear by slot, and may change for something better. */
export interface GearKind {
  /** The general's field that says what he wears of it. */
  worn: 'pe' | 'pt' | 'ps' | 'pb' | 'psy' | 'pfy';
  slots: number;
  system?: number;
  /** Numbers of the pieces that nobody wears. */
  free: () => number[];
  /** A piece by its number; nothing when the tables don't know it. */
  piece: (id: number) => Piece | undefined;
  /** How far a piece has come, as its cell tells it. */
  extra?: (id: number) => { slv?: number; plv?: number } | undefined;
  /** Whether the slot is his to fill. */
  open?: (hero: Hero, slot: number) => boolean;
  /** Whether the piece suits him; whether it is better is found out by the rank. */
  suits?: (piece: Piece, hero: Hero, slot: number) => boolean;
  /** What counts as worn there, if not what he wears. */
  held?: (hero: Hero, slot: number) => number | undefined;
  /** Whether a piece can be raised now: by a level, and by its star or practice. */
  upgrades?: (id: number) => boolean;
  refines?: (id: number) => boolean;
  /** Whether something of the kind waits for the player, whoever wears it. */
  waits?: () => boolean;
}

const FATES = 59;
const BEST_SOULS = 42;
const BEST_SOUL = 7;

const EVERYBODY = '-1';

/** Whether a list of generals in a table names one; "-1" is everybody. */
export const appliesTo = (list: string | number, tid: number): boolean =>
  String(list) === EVERYBODY || String(list).split(/\D+/).includes(String(tid));

export const loose = (ids: Iterable<string | number>, worn: Worn): number[] =>
  [...ids].map(Number).filter(id => !worn[id]);

const hero = () => App.UserData.hero;

const equipment: GearKind = {
  worn: 'pe',
  slots: 4,
  free: () =>
    Object.values(hero().es_)
      .filter(({ c }) => c > 0)
      .map(({ i }) => i),
  piece(id) {
    const row = GameData.config['equip_base']?.[id];
    return row && { tid: id, rank: Number(row.score), slot: row.position };
  },
  held: (hero, slot) => equipmentOf(hero).worn[slot],
};

const souls: GearKind = {
  worn: 'ps',
  slots: 10,
  free: () => loose(Object.keys(hero().ss_), hero().wearSouls),
  piece(id) {
    const tid = hero().ss_[id]?.tid ?? 0;
    const row = HeroConfig.soul_base[tid];
    return row && { tid, rank: Number(row.strength) };
  },
  open: ({ sr }, slot) => sr >= HeroConfig.soulStar && App.UserData.avatar.level >= (HeroConfig.soulUnlock[slot] ?? 0),
  suits({ tid }, { tid: wearer, ps = {} }) {
    const { quality, applyhero } = HeroConfig.soul_base[tid]!;
    return (
      appliesTo(applyhero, wearer) &&
      (quality !== BEST_SOUL || GameUtils.systemCanOpen(BEST_SOULS, false)) &&
      !Object.values(ps).some(soul => hero().ss_[soul]?.tid === tid)
    );
  },
};

const fates: GearKind = {
  worn: 'pfy',
  slots: 3,
  system: FATES,
  free: () => loose(hero().fs, hero().wearFates),
  piece(id) {
    const row = HeroFateConfig.base[id];
    return row && { tid: id, rank: Number(row.strength) };
  },
  open: ({ sr }, slot) => sr >= (HeroFateConfig.getLockS()[slot] ?? 0),
  suits: ({ tid }, { tid: wearer }) => appliesTo(HeroFateConfig.base[tid]!.applyhero, wearer),
};

/** The kinds that generals keep themselves; other modules hand in theirs as `gear`. */
export const GEAR = { equipment, souls, fates };
