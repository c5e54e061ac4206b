import { contributions } from '../core/contributions';
import type { KV } from '../core/kv';
import type { GearKind } from './gearKinds';
import type { Hero, LineUp, Worn } from './Hero';

/** The player's saved line-ups. */
export interface SavedLineUps {
  /** The one that others see, and that counts for the generals' power. */
  shown: () => LineUp;
  /** Everybody who stands in any of them, each once. */
  heroes: () => number[];
  /** Whether somebody stands in one of them alone, and in which. */
  alone: (hero: number) => boolean;
  aloneIn: (hero: number) => number | undefined;
  /** Takes somebody out of all of them, and unlocks him. */
  release: (hero: number) => void;
  /** What the countries of a line-up bring it. */
  formation: (lineUp: LineUp) => KV[];
}

/** What a level that several generals share does for them. */
export interface SharedLevel {
  /** While it holds, nobody has a level of his own. */
  active: () => boolean;
  /** Degree that all awakened generals share with those who bear it. */
  degree: () => number;
  /** Levels beyond the highest. */
  added: () => number;
  includes: (hero: number) => boolean;
  /** Equipment lent to who wears none, by place. */
  equips: () => Worn | undefined;
  /** Level that every artifact has at least. */
  artifact: () => number;
}

declare module '../core/contributions' {
  interface Contributions {
    lineUps?: SavedLineUps;
    sharedLevel?: SharedLevel;
    /** Kinds of gear that other modules keep. */
    gear?: GearKind[];
    /** The general who is about to be replaced: what he wears is spoken for. */
    replacedHero?: () => Hero | undefined;
  }
}

const NOBODY: SavedLineUps = {
  shown: () => ({}),
  heroes: () => [],
  alone: () => false,
  aloneIn: () => undefined,
  release: () => {},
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
/** What a general has on; who wears nothing of his own may be lent it. */
export function equipmentOf(hero?: Pick<Hero, 'pe'>): { worn: Worn; lent: boolean } {
  const own = hero?.pe ?? {};
  const lent = !Object.keys(own).length;
  return { worn: lent ? (sharedLevel().equips() ?? {}) : own, lent };
}

export const replacedHero = (): Hero | undefined => contributions.all('replacedHero')[0]?.();
