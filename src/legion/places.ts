import type { Scope } from '../core/scope';
import type { Group } from '../engine';
import { type IconData, showCells } from '../ui';

/** Places that wait for somebody come so many at a time. */
const FREE = 10;

/** What a place on a board brings. */
export const showAwards = (scope: Scope, group: Group, awards: IconData[], gap = 8): void =>
  void showCells(scope, group, awards, { gap, arrowScale: 0.6 });

/** Behind the last who has a place come those that are free; answers whether there were more. */
export function addFree<T>(places: T[], most: number, free: (index: number) => T): boolean {
  const count = Math.min(FREE, most - places.length);
  for (let added = 0; added < count; added++) places.push(free(places.length + 1));
  return count > 0;
}
