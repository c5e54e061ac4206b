import type { Scope } from '../core/scope';
import type { Group } from '../engine';
import { type IconData, showCells } from '../ui';

/** How many free places are added to a leaderboard at a time. */
const PLACES_AT_A_TIME = 10;

/** Shows the rewards for a place on a leaderboard. */
export const showAwards = (scope: Scope, group: Group, awards: IconData[], gap = 8): void =>
  void showCells(scope, group, awards, { gap, arrowScale: 0.6 });

/** Appends some free places to those of a leaderboard, up to `max` in total. Returns whether any were added. */
export function addFreePlaces<T>(places: T[], max: number, createPlace: (rank: number) => T): boolean {
  const count = Math.min(PLACES_AT_A_TIME, max - places.length);
  for (let added = 0; added < count; added++) places.push(createPlace(places.length + 1));
  return count > 0;
}
