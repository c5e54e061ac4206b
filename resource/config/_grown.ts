import { rounded } from './_rows';

/** How strong players are at each level: who plays for nothing, in trials from level 6 to 100, and who has played for years. */

const PLACES = 6;

interface Grown {
  lv: number;
  sr: number;
}

/** The general in one of a player's six places. They rise evenly, and gain their stars one after the other. */
export const generalAt = (level: number, place: number): Grown => ({
  lv: Math.max(1, Math.round(level * Math.min(2.5, level / 6))),
  sr: Math.max(1, Math.floor(Math.min(0.3 * level, 2.8 + level / 20) + (place - 0.5) / PLACES)),
});

/** Combat power that such a general has, with the rank and gear that others of his kind wear. */
export const worthOf = ({ lv, sr }: Grown): number => 1900 * (sr + 7) * (1 + (lv / 70) ** 1.75);

/** Combat power of players of that level. */
export const equalPower = (level: number): number =>
  rounded(Array.from({ length: PLACES }, (_, index) => worthOf(generalAt(level, index + 1))).reduce((a, b) => a + b));

const HIGHEST = 200;

/** The level at which players have that much combat power. */
export const levelWith = (power: number): number => {
  let level = 1;
  while (level < HIGHEST && equalPower(level + 1) <= power) level++;
  return level;
};
