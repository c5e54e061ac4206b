/** Rules of the tombs: who can be fought, who can fight, and what squares contain. They do not depend on screens. */

/** Types of supplies, and of squares. */
export const TombConst = {
  HP: 101,
  SOUL: 102,
  SHOP: 103,
  eBox: 1,
  eEvent: 2,
  eAnswer: 3,
  eFingerGuess: 4,
  eTurntable: 5,
  eShop: 6,
  eKey: 7,
} as const;

/** One of the player's generals during a run. */
export interface RunHero {
  id: number;
  /** Place in the team, starting with 1. */
  pos: number;
  /** Remaining health, from 0 to 1. */
  hpp: number;
  tid: number;
  lv: number;
  sr: number;
  /** Combat power. */
  sc: number;
}

/** A keeper of a stage: four guards have the ids 1 to 4, and their master has 5. */
export interface Monster {
  id: number;
  tid: number;
  n: string;
  lv: number;
  sc: number;
  /** Remaining hit points, and all of them. */
  hp: number;
  thp: number;
}

/** Event on a square: its type, and its row in the table of that type. */
export interface Square {
  k: number;
  v: number;
}

/** Items for sale by id, each with its row in the shop. */
export type Goods = Record<string, number>;

export const BOSS = 5;

const isStanding = ({ hp }: Monster): boolean => hp > 0;
export const canFight = ({ hpp }: RunHero): boolean => hpp > 0;

/** Returns the keepers who can be fought now: the guards, and after all of them their master. */
export function withinReach(monsters: Record<string, Monster>): Monster[] {
  const standing = Object.values(monsters).filter(isStanding);
  const guards = standing.filter(({ id }) => id !== BOSS);
  return guards.length ? guards : standing;
}

export const isCleared = (monsters: Record<string, Monster>): boolean => !withinReach(monsters).length;

/** Returns the chosen general as long as he can fight, and then the first one who can. */
export function nextFighter(heroes: Record<string, RunHero>, chosen: number): RunHero | undefined {
  const able = Object.values(heroes).filter(canFight);
  return able.find(({ id }) => id === chosen) ?? able.sort((a, b) => a.pos - b.pos)[0];
}

/** Returns how often a supply can still be used; infinity if it has no limit. */
export const usesLeft = (limit: number, used = 0): number =>
  limit > 0 ? Math.max(0, limit - used) : Number.POSITIVE_INFINITY;

/** Returns the offers of a merchant that are still for sale. */
export const unsold = (offered: Goods, forSale: Goods): [goods: number, row: number][] =>
  Object.entries(offered)
    .filter(([goods]) => goods in forSale)
    .map(([goods, row]) => [Number(goods), row]);

interface Question {
  answera: string;
  answerb: string;
  answerc: string;
  answerd: string;
}

/** Returns the answers to a question, with their numbers. */
export const optionsOf = ({ answera, answerb, answerc, answerd }: Question): { option: number; text: string }[] =>
  [answera, answerb, answerc, answerd].filter(Boolean).map((text, index) => ({ option: index + 1, text }));
