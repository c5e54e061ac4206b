import { each, rounded, settings } from '../../../resource/config/_rows';

/** System 57 is the boundary. */
export const implementedSystems = [57];

const HERO_EXP = 4;
const AWAKENING_STAR = 30_203;

/**
 * First shared level, levels for each star after the awakening, and by how much each bearer raises all limits. The first
 * shared level is the limit of a general with 11 stars, with six bearers.
 */
export const boundary_init = settings({ boundaryLv: 310, added: 2, gradeUp: 5 });

/** Number of levels above the first one. Six generals with all stars cannot get further. */
const LEVELS = 90;

export const boundary_level = each(1, LEVELS, level => ({
  cost: `${HERO_EXP}:${rounded(120_000 * 1.02 ** level)};${AWAKENING_STAR}:${2 + Math.floor(level / 5)}`,
}));
