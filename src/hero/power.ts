import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import type { Hero, Sources } from './Hero';
import { HeroConfig } from './HeroConfig';

/** What all generals of a player share: attributes by source, and by arm, and power that no attribute gives. */
export interface Shared {
  tav?: Sources;
  vav?: Sources;
  s?: number;
}

/** What a line-up brings its members: each by his country, 0 for all, and the formation's bonus. */
export interface LineUpBonus {
  camps: Record<number, KV[]>;
  formation: KV[];
}

export interface Strength {
  /** Final attributes, in order of their ids. */
  attribute: KV[];
  /** Attack, life and both defences, as they count in a fight. */
  _4v: KV[];
  allPower: number;
}

/** Sources that help in a fight but count for nobody's power. */
const OWN_UNCOUNTED = [5, 10, 13];
const SHARED_UNCOUNTED = [3, 12, 13];
/** The shared source that one of a general's own takes the place of. */
const REPLACED = 14;
const REPLACING = 6;

const sum = (lists: (readonly KV[] | undefined)[]): KV[] =>
  GameUtils.mergekvs(
    [],
    lists.flatMap(list => list ?? []),
  );

const sources = (from: Sources = {}, taken: (type: number) => boolean) =>
  Object.entries(from)
    .filter(([type]) => taken(Number(type)))
    .map(([, source]) => source?.ats);

/**
 * A general's attributes and combat power. The server counts the same way: what is summed, and in which order, decides the
 * last digit.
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

/** What the members of a line-up give each other. */
export function bonusOf(members: readonly Hero[], formation: KV[]): LineUpBonus {
  const camps: LineUpBonus['camps'] = {};
  for (const { cav = {} } of members) {
    for (const [country, { ats }] of Object.entries(cav)) {
      camps[Number(country)] = sum([camps[Number(country)], ats]);
    }
  }
  return { camps, formation };
}

/** What somebody gained, beyond the parts that the four fighting values are made of. */
export function gains(before: Strength, after: Strength): KV[] {
  const values = ({ attribute, _4v }: Strength) => GameUtils.kv2map([...attribute, ..._4v]);
  const old = values(before);
  return Object.entries(values(after))
    .map(([k, v]) => ({ k: Number(k), v: v - (old[Number(k)] ?? 0) }))
    .filter(({ k, v }) => v > 0 && !isPart(k));
}

const isPart = (id: number): boolean => id > 100 && id < 500 && id % 100 >= 1 && id % 100 <= 3;
