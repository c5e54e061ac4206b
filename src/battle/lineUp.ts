import type { LineUp } from '../hero/Hero';

export type { LineUp };

/** The kinds of line-ups that the server keeps. Other players see `SHOW`. */
export const SaveArrayType = { SHOW: 1, ARENA: 2, CONTEST: 3, LEGION_WAR: 4, MATCH: 5 } as const;
export const SAVED_KINDS = Object.values(SaveArrayType);

export const PLACES = [1, 2, 3, 4, 5, 6] as const;

/** Returns a copy with all six places. Empty places are 0. The ids become numbers, because servers may send text. */
export const wholeLineUp = (lineUp: LineUp = {}): LineUp =>
  Object.fromEntries(PLACES.map(place => [place, Number(lineUp[place]) || 0]));

export const membersOf = (lineUp: LineUp = {}): number[] => PLACES.flatMap(place => Number(lineUp[place]) || []);

/** Returns the line-up as text for requests: six ids joined by ";". */
export const lineUpText = (lineUp: LineUp): string => PLACES.map(place => lineUp[place] || 0).join(';');

/** Parses a line-up: six ids joined by ";". */
export const readLineUp = (text: string): LineUp =>
  wholeLineUp(Object.fromEntries(text.split(';').map((id, index) => [index + 1, Number(id)])));
