import { hero_base, hero_star } from '../../resource/config/hero';
import type { Hero } from '../../src/hero/Hero';
import type { Player } from '../answers';
import { roster } from './roster';

const [SELF, COUNTRYMAN] = [1, 2];
/** Generals that are not kept gain stars only up to this number, because they are material for others. */
const MAX_STARS_OF_MATERIAL = 5;

/** Whether `other` can be given up for a star of `hero`. `type` requires the same general, a countryman, or any. */
const fits = (hero: Hero, other: Hero, type: number): boolean => {
  if (type === SELF) return other.tid === hero.tid;
  return type !== COUNTRYMAN || hero_base[other.tid]!.country === hero_base[hero.tid]!.country;
};

/** Returns the ids of the generals to give up for the next star, in the request's format. Spares the `kept` ones. */
function materialFor(player: Player, hero: Hero, kept: Hero[]): string | undefined {
  const free = roster(player).filter(each => each !== hero && !each.lc && !kept.includes(each));
  const groups = hero_star[hero.sr]!.material.split(';').map(need => {
    const [type = 0, star, count] = need.split(',').map(Number);
    const found = free.filter(each => each.sr === star && fits(hero, each, type)).slice(0, count);
    for (const each of found) free.splice(free.indexOf(each), 1);
    return found.length === count && found.map(({ id }) => id).join();
  });
  return groups.every(Boolean) ? groups.join(';') : undefined;
}

/**
 * Raises the stars of the `kept` generals as far as possible, and those of others, which can then be their material.
 * `raise` sends the request, and returns whether it succeeded.
 */
export function raiseStars(
  player: Player,
  kept: () => Hero[],
  raise: (hid: number, material: string) => boolean,
): void {
  const raiseIfPossible = (hero: Hero): boolean => {
    const material = materialFor(player, hero, kept());
    return material !== undefined && raise(hero.id, material);
  };
  const others = () => roster(player).filter(each => each.sr < MAX_STARS_OF_MATERIAL && !kept().includes(each));
  while (kept().some(raiseIfPossible) || others().some(raiseIfPossible));
}
