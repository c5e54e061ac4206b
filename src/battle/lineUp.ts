import type { LineUp } from '../hero/Hero';

export type { LineUp };

/** The kinds of line-ups that the server keeps. */
export const SaveArrayType = { SHOW: 1, ARENA: 2, CONTEST: 3, LEGION_WAR: 4, MATCH: 5 } as const;
export const SAVED_KINDS = Object.values(SaveArrayType);

export const PLACES = [1, 2, 3, 4, 5, 6] as const;

/** A copy with all six places; nobody is 0. */
export const wholeLineUp = (lineUp: LineUp = {}): LineUp =>
  Object.fromEntries(PLACES.map(place => [place, lineUp[place] || 0]));

export const membersOf = (lineUp: LineUp = {}): number[] => PLACES.flatMap(place => lineUp[place] || []);

/** As requests carry it. */
export const lineUpText = (lineUp: LineUp): string => PLACES.map(place => lineUp[place] || 0).join(';');
