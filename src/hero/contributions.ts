import { contributions } from '../core/contributions';
import type { KV } from '../core/kv';
import type { GearKind } from './gearKinds';
import type { Hero, LineUp, Worn } from './Hero';

/** The player's saved line-ups. */
export interface SavedLineUps {
  /** The line-up that other players see, and that counts for the generals' combat power. */
  shown: () => LineUp;
  /** Ids of all generals in any line-up, without duplicates. */
  heroes: () => number[];
  /** Whether a general is the only member of a line-up, and the type of that line-up. */
  alone: (hero: number) => boolean;
  aloneIn: (hero: number) => number | undefined;
  /** Removes a general from all line-ups, and unlocks him. Resolves with `undefined` if that failed. */
  release: (hero: number) => Promise<unknown>;
  /** Returns the bonus for the countries in a line-up. */
  formation: (lineUp: LineUp) => KV[];
}

/** Effects of the boundary, a level that several generals share. */
export interface SharedLevel {
  /** Whether the shared level is active. Then no general has a level of his own. */
  active: () => boolean;
  /** Minimum degree of all awakened generals while the level is shared. */
  degree: () => number;
  /** Levels above the normal maximum. */
  added: () => number;
  /** Whether a general is one of the six whose stars determine the shared level. */
  includes: (hero: number) => boolean;
  /** Equipment lent to generals who wear none, by position. */
  equips: () => Worn | undefined;
  /** Minimum level of all artifacts. */
  artifact: () => number;
}

declare module '../core/contributions' {
  interface Contributions {
    lineUps?: SavedLineUps;
    sharedLevel?: SharedLevel;
    /** Gear types of other modules. */
    gear?: GearKind[];
    /** Returns the general whose replacement has begun. His gear counts as worn until it ends. */
    replacedHero?: () => Hero | undefined;
  }
}

const NOBODY: SavedLineUps = {
  shown: () => ({}),
  heroes: () => [],
  alone: () => false,
  aloneIn: () => undefined,
  release: async () => undefined,
  formation: () => [],
};
const NOTHING: SharedLevel = {
  active: () => false,
  degree: () => 0,
  added: () => 0,
  includes: () => false,
  equips: () => undefined,
  artifact: () => 0,
};

export const lineUps = (): SavedLineUps => contributions.all('lineUps')[0] ?? NOBODY;
export const sharedLevel = (): SharedLevel => contributions.all('sharedLevel')[0] ?? NOTHING;
/** Returns a general's equipment. A general who wears none may get lent equipment. */
export function equipmentOf(hero?: Pick<Hero, 'pe'>): { worn: Worn; lent: boolean } {
  const own = hero?.pe ?? {};
  const lent = !Object.keys(own).length;
  return { worn: lent ? (sharedLevel().equips() ?? {}) : own, lent };
}

export const replacedHero = (): Hero | undefined => contributions.all('replacedHero')[0]?.();
