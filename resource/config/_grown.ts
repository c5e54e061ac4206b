import { rounded } from './_rows';

/** Strength of players at each level, measured with players who pay nothing, and with those of several years. */

/** Number of generals in a line-up. */
const PLACES = 6;

interface GeneralStrength {
  /** Level, and number of stars. */
  lv: number;
  sr: number;
  /** Factor for the strength, compared with others of the same level and stars. */
  might?: number;
}

/** Returns the typical general in one of the six places. All have the same level, and gain their stars in turn. */
export const generalAt = (level: number, place: number): GeneralStrength => ({
  lv: Math.max(1, Math.round(level * Math.min(2.5, level / 6))),
  sr: Math.max(1, Math.floor(Math.min(0.3 * level, 2.8 + level / 20) + (place - 0.5) / PLACES)),
});

/** Returns the combat power of such a general, with the usual rank and gear. */
export const combatPowerOf = ({ lv, sr, might = 1 }: GeneralStrength): number =>
  might * 1900 * (sr + 7) * (1 + (lv / 70) ** 1.75);

/** Returns the combat power of an enemy. Those with fewer than four stars lack the usual rank and gear. */
export const enemyPowerOf = (enemy: GeneralStrength): number =>
  combatPowerOf(enemy) * Math.min(1, (2.75 * enemy.sr) / (enemy.sr + 7));

/** Returns the typical combat power of players at a level. */
export const typicalPower = (level: number): number =>
  rounded(
    Array.from({ length: PLACES }, (_, index) => combatPowerOf(generalAt(level, index + 1))).reduce((a, b) => a + b),
  );

const HIGHEST_LEVEL = 200;

/** Returns the level at which players typically have this combat power. */
export const levelWith = (power: number): number => {
  let level = 1;
  while (level < HIGHEST_LEVEL && typicalPower(level + 1) <= power) level++;
  return level;
};
