import { App } from '../core/App';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { equipmentOf } from './contributions';
import type { Hero } from './Hero';
import { HeroConfig } from './HeroConfig';
import { HeroFateConfig } from './HeroFateConfig';

/** Values by which pieces are compared. Copies with equal values are interchangeable. */
export interface Piece {
  tid: number;
  rank: number;
  /** The only slot that the piece fits; any slot by default. */
  slot?: number;
}

/** A gear type that generals wear in slots. */
export interface GearKind {
  /** Field of the general's record with the worn pieces. */
  worn: 'pe' | 'pt' | 'ps' | 'pb' | 'psy' | 'pfy';
  slots: number;
  system?: number;
  /** Returns the ids of all unused pieces. */
  unusedIds: () => number[];
  /** Returns a piece by id, or `undefined` if the tables lack it. */
  piece: (id: number) => Piece | undefined;
  /** Returns the levels that the icon of a piece shows. */
  extra?: (id: number) => { slv?: number; plv?: number } | undefined;
  /** Whether the general has unlocked the slot. */
  isSlotOpen?: (hero: Hero, slot: number) => boolean;
  /** Whether the general may wear the piece. Ranks are compared elsewhere. */
  fits?: (piece: Piece, hero: Hero, slot: number) => boolean;
  /** Returns the id of the worn piece. By default, it is read from the general's record, which lacks lent gear. */
  wornPiece?: (hero: Hero, slot: number) => number | undefined;
  /** Whether a piece can be improved now: its level (`canUpgrade`), or its star or refinement (`canRefine`). */
  canUpgrade?: (id: number) => boolean;
  canRefine?: (id: number) => boolean;
  /** Whether the type has a red dot of its own, for any general. */
  hasRedDot?: () => boolean;
}

const FATES_SYSTEM = 59;
const BEST_SOULS_SYSTEM = 42;
const BEST_SOUL_QUALITY = 7;

const EVERYBODY = '-1';

/** Whether a table's list of generals contains one; "-1" means all. */
export const appliesTo = (list: string | number, tid: number): boolean =>
  String(list) === EVERYBODY || String(list).split(/\D+/).includes(String(tid));

/** Returns the ids of the pieces that nobody wears. `wearers` has the wearers by piece id. */
export const unworn = (ids: Iterable<string | number>, wearers: Record<number, number>): number[] =>
  [...ids].map(Number).filter(id => !wearers[id]);

const hero = () => App.UserData.hero;

const equipment: GearKind = {
  worn: 'pe',
  slots: 4,
  unusedIds: () =>
    Object.values(hero().es_)
      .filter(({ c }) => c > 0)
      .map(({ i }) => i),
  piece(id) {
    const row = GameData.config['equip_base']?.[id];
    return row && { tid: id, rank: Number(row.score), slot: row.position };
  },
  wornPiece: (hero, slot) => equipmentOf(hero).worn[slot],
};

const souls: GearKind = {
  worn: 'ps',
  slots: 10,
  unusedIds: () => unworn(Object.keys(hero().ss_), hero().wearSouls),
  piece(id) {
    const tid = hero().ss_[id]?.tid ?? 0;
    const row = HeroConfig.soul_base[tid];
    return row && { tid, rank: Number(row.strength) };
  },
  isSlotOpen: ({ sr }, slot) =>
    sr >= HeroConfig.soulStar && App.UserData.avatar.level >= (HeroConfig.soulUnlock[slot] ?? 0),
  fits({ tid }, { tid: wearer, ps = {} }) {
    const { quality, applyhero } = HeroConfig.soul_base[tid]!;
    return (
      appliesTo(applyhero, wearer) &&
      (quality !== BEST_SOUL_QUALITY || GameUtils.systemCanOpen(BEST_SOULS_SYSTEM, false)) &&
      !Object.values(ps).some(soul => hero().ss_[soul]?.tid === tid)
    );
  },
};

const fates: GearKind = {
  worn: 'pfy',
  slots: 3,
  system: FATES_SYSTEM,
  unusedIds: () => unworn(hero().fs, hero().wearFates),
  piece(id) {
    const row = HeroFateConfig.base[id];
    return row && { tid: id, rank: Number(row.strength) };
  },
  isSlotOpen: ({ sr }, slot) => sr >= (HeroFateConfig.getLockS()[slot] ?? 0),
  fits: ({ tid }, { tid: wearer }) => appliesTo(HeroFateConfig.base[tid]!.applyhero, wearer),
};

/** Gear types of this module. Other modules contribute theirs as `gear`. */
export const GEAR = { equipment, souls, fates };
