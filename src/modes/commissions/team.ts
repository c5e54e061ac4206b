import { App } from '../../core/App';
import type { Hero } from '../../hero/Hero';
import { HeroConfig } from '../../hero/HeroConfig';
import { by } from '../../ui';
import { type Commission, gradeOf, heroesAway } from './mode';

const COUNTRIES = [1, 2, 3, 4];
const EVERYWHERE = 0;

const countryOf = ({ tid }: Hero): number => HeroConfig.hero_base[tid]?.country ?? 0;

/** Returns the available generals. Those with exactly the required star come first, to keep better ones free. */
export function candidates(task: Commission, country = EVERYWHERE, star = gradeOf(task).needstar): Hero[] {
  const away = heroesAway();
  const fitness = (hero: Hero): number =>
    Math.max(0, hero.sr - star) + (hero.sr === star ? 10 : 0) + Number(task.country.includes(countryOf(hero)));
  return App.UserData.hero
    .filterHeroList(undefined, undefined, country ? [country] : undefined)
    .filter(({ id, tid }) => !away.has(Number(id)) && HeroConfig.hero_base[tid])
    .sort(
      by(
        hero => -fitness(hero),
        ({ tid }) => tid,
        ({ id }) => Number(id),
      ),
    );
}

/** Returns the conditions of a task, and whether the team meets them. */
export function conditions(task: Commission, team: readonly Hero[]): { country?: number; met: boolean }[] {
  const isStrong = ({ sr }: Hero) => sr >= gradeOf(task).needstar;
  const countries = task.country.map(country => ({ country, met: team.some(hero => countryOf(hero) === country) }));
  return [{ met: team.some(isStrong) }, ...countries];
}

/** Returns the best choice: a general from each required country, and at least one with the required star. */
export function quickTeam(task: Commission): Hero[] {
  const { needstar, number: places } = gradeOf(task);
  const team: Hero[] = [];
  const hasStrong = () => team.some(({ sr }) => sr >= needstar);
  const available = (country: number) =>
    candidates(task, country, hasStrong() ? 1 : needstar).filter(hero => !team.includes(hero));
  const strong = (country: number) => available(country).find(({ sr }) => sr >= needstar);
  const add = (hero?: Hero) => hero && team.length < places && team.push(hero);
  for (const country of task.country) add((!hasStrong() && strong(country)) || available(country)[0]);
  if (!hasStrong())
    add(COUNTRIES.filter(country => !task.country.includes(country)).flatMap(country => strong(country) ?? [])[0]);
  return team;
}
