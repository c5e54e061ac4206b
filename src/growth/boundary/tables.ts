import { each, rounded, settings } from '../../../resource/config/_rows';

/** The boundary has its screen. */
export const implementedSystems = [57];

const HERO_EXP = 4;
const STAR = 30_203;

export const boundary_init = settings({ boundaryLv: 200, added: 5, gradeUp: 5 });

/** Six generals with every star there is raise it by no more. */
const LEVELS = 250;

export const boundary_level = each(1, LEVELS, level => ({
  cost: `${HERO_EXP}:${rounded(120_000 * 1.02 ** level)};${STAR}:${2 + Math.floor(level / 5)}`,
}));
