import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import type { Hero, Sources } from './Hero';
import { HeroConfig } from './HeroConfig';

/** Bonuses that all generals of a player share: attributes by source and by vocation, and additional combat power. */
export interface Shared {
  tav?: Sources;
  vav?: Sources;
  s?: number;
}

/** Bonuses for the members of a line-up: by country (0: all countries), and for the formation. */
export interface LineUpBonus {
  camps: Record<number, KV[]>;
  formation: KV[];
}

export interface Strength {
  /** Final attributes, sorted by id. */
  attribute: KV[];
  /** Final attack, life and both defences. */
  _4v: KV[];
  allPower: number;
}

/** Sources that count in a fight, but not for combat power. */
const OWN_UNCOUNTED = [5, 10, 13];
const SHARED_UNCOUNTED = [3, 12, 13];
/** A shared source, and the general's own source that replaces it. */
const REPLACED = 14;
const REPLACING = 6;

const sum = (lists: (readonly KV[] | undefined)[]): KV[] =>
  GameUtils.mergekvs(
    [],
    lists.flatMap(list => list ?? []),
  );

const sources = (from: Sources = {}, accepts: (type: number) => boolean) =>
  Object.entries(from)
    .filter(([type]) => accepts(Number(type)))
    .map(([, source]) => source?.ats);

/**
 * Calculates a general's attributes and combat power. The terms and their order match the server's: they decide about
 * the last digit.
 */
export function strengthOf(hero: Hero, shared: Shared, lineUp?: LineUpBonus): Strength {
  const { country = -1, vocation = -1 } = HeroConfig.hero_base[hero.tid] ?? {};
  const counted = sum([
    ...sources(hero.tav, type => !OWN_UNCOUNTED.includes(type)),
    ...(lineUp ? [lineUp.camps[0], lineUp.camps[country], lineUp.formation] : []),
    ...sources(
      shared.tav,
      type => !SHARED_UNCOUNTED.includes(type) && !(type === REPLACED && hero.tav && REPLACING in hero.tav),
    ),
    shared.vav?.[vocation]?.ats,
  ]);
  const attribute = sum([
    counted,
    ...sources(hero.tav, type => OWN_UNCOUNTED.includes(type)),
    ...sources(shared.tav, type => SHARED_UNCOUNTED.includes(type)),
  ]);
  return {
    attribute,
    _4v: GameUtils.getAttr4v(attribute),
    allPower: GameUtils.calHeroAttrScore(counted) + (hero.s ?? 0) + (shared.s ?? 0),
  };
}

/** Returns the bonuses that the members of a line-up give each other. */
export function bonusOf(members: readonly Hero[], formation: KV[]): LineUpBonus {
  const camps: LineUpBonus['camps'] = {};
  for (const { cav = {} } of members) {
    for (const [country, { ats }] of Object.entries(cav)) {
      camps[Number(country)] = sum([camps[Number(country)], ats]);
    }
  }
  return { camps, formation };
}

/** Returns the gained attributes, without the base, add and extra parts of the four main ones. */
export function gains(before: Strength, after: Strength): KV[] {
  const values = ({ attribute, _4v }: Strength) => GameUtils.kv2map([...attribute, ..._4v]);
  const old = values(before);
  return Object.entries(values(after))
    .map(([k, v]) => ({ k: Number(k), v: v - (old[Number(k)] ?? 0) }))
    .filter(({ k, v }) => v > 0 && !isPart(k));
}

const isPart = (id: number): boolean => id > 100 && id < 500 && id % 100 >= 1 && id % 100 <= 3;
