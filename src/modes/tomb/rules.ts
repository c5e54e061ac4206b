/** The rules of the tombs: whom one may meet, who can go on, and what the squares hold. They know no screens. */

/** Kinds of supplies, and of squares. */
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

/** One of the player's generals down there. */
export interface RunHero {
  id: number;
  /** His place among them, from 1 on. */
  pos: number;
  /** Health that earlier fights have left him, from 0 to 1. */
  hpp: number;
  tid: number;
  lv: number;
  sr: number;
  /** Combat power. */
  sc: number;
}

/** Who keeps a stage: four guards in the places 1 to 4, and their master in the fifth. */
export interface Monster {
  id: number;
  tid: number;
  n: string;
  lv: number;
  sc: number;
  /** Hit points left, and all of them. */
  hp: number;
  thp: number;
}

/** Something to be found: its kind, and its row in the table of that kind. */
export interface Square {
  k: number;
  v: number;
}

/** Goods by their own numbers, each with its row in the shop. */
export type Goods = Record<string, number>;

export const BOSS = 5;

const stands = ({ hp }: Monster): boolean => hp > 0;
export const canFight = ({ hpp }: RunHero): boolean => hpp > 0;

/** Who can be met now: the guards first, and their master once all of them have fallen. */
export function withinReach(monsters: Record<string, Monster>): Monster[] {
  const standing = Object.values(monsters).filter(stands);
  const guards = standing.filter(({ id }) => id !== BOSS);
  return guards.length ? guards : standing;
}

export const isCleared = (monsters: Record<string, Monster>): boolean => !withinReach(monsters).length;

/** Whoever was chosen fights on as long as he can; then it is the first who still can. */
export function nextFighter(heroes: Record<string, RunHero>, chosen: number): RunHero | undefined {
  const able = Object.values(heroes).filter(canFight);
  return able.find(({ id }) => id === chosen) ?? able.sort((a, b) => a.pos - b.pos)[0];
}

/** How often a supply can still be used; one without a limit always can. */
export const usesLeft = (limit: number, used = 0): number =>
  limit > 0 ? Math.max(0, limit - used) : Number.POSITIVE_INFINITY;

/** What a merchant has offered and nobody has bought. */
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

/** The answers that a question has, numbered in their order. */
export const optionsOf = ({ answera, answerb, answerc, answerd }: Question): { option: number; text: string }[] =>
  [answera, answerb, answerc, answerd].filter(Boolean).map((text, index) => ({ option: index + 1, text }));
