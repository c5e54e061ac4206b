import type { RowOf, Tables } from '../core/GameData';
import { type KV, pairs } from '../core/kv';

// Calculates the growth of generals from table rows. The game and the mock server share it, so it imports neither.

type HeroColumns = 'crtincrto' | 'becure' | 'initenergy' | 'startalent' | 'awakenstar' | 'ranktalent' | 'awakenrank';

interface GrowthTables
  extends Required<Pick<Tables, 'hero_star' | 'hero_rank' | 'hero_level' | 'hero_talent' | 'hero_init'>> {
  hero_base: Record<string, Pick<RowOf<'hero_base'>, HeroColumns>>;
}
type TablesOf<Name extends keyof GrowthTables> = Pick<GrowthTables, Name>;

/** Type and progress of a general. */
export interface HeroProgress {
  tid: number;
  star: number;
  level: number;
  rank: number;
}

/** Marks a talent that affects the general himself. */
const SELF = '0';

const upTo = (from: number, to: number): number[] =>
  Array.from({ length: Math.max(0, to - from + 1) }, (_, step) => from + step);

/** Returns the base values of the four main attributes. */
const mainAttributes = (attack: number, hp: number, phydef: number, magdef: number): KV[] => [
  { k: 101, v: attack },
  { k: 201, v: hp },
  { k: 301, v: phydef },
  { k: 401, v: magdef },
];

interface Growth {
  addattack: number;
  addhp: number;
  addphydef: number;
  addmagdef: number;
}

const added = (row: Growth | undefined): KV[] =>
  row ? mainAttributes(row.addattack, row.addhp, row.addphydef, row.addmagdef) : [];

/** Returns the attributes of all ranks up to this one. */
export const ofRanks = ({ hero_rank }: TablesOf<'hero_rank'>, rank: number): KV[] =>
  upTo(0, rank).flatMap(each => added(hero_rank[each]));

/** Returns a general's basic attributes: initial values, and those of his star, levels and ranks. */
export function baseAttributesOf(
  tables: TablesOf<'hero_base' | 'hero_star' | 'hero_rank' | 'hero_level'>,
  { tid, star, level, rank }: HeroProgress,
): KV[] {
  const row = tables.hero_base[tid];
  const stars = star > 0 ? tables.hero_star[star] : undefined;
  return [
    // Critical damage, received healing, and initial anger.
    { k: 600, v: Number(row?.crtincrto) || 0 },
    { k: 601, v: Number(row?.becure) || 0 },
    { k: 602, v: Number(row?.initenergy) || 0 },
    ...upTo(1, level).flatMap(each => added(tables.hero_level[each])),
    ...(stars ? mainAttributes(stars.baseattack, stars.basehp, stars.basephydef, stars.basemagdef) : []),
    ...ofRanks(tables, rank),
  ];
}

/** Returns the attributes of the talents that star and rank have unlocked. Awakened generals have other talents. */
export function talentsOf(
  { hero_base, hero_talent, hero_init }: TablesOf<'hero_base' | 'hero_talent' | 'hero_init'>,
  { tid, star, rank }: Omit<HeroProgress, 'level'>,
): KV[] {
  const row = hero_base[tid];
  if (!row) return [];
  const isAwake = star >= (Number(hero_init.wakeStar?.value) || 0);
  const reached = (plain: string, awake: string, current: number) =>
    current > 0 ? pairs(plain && isAwake && awake ? awake : plain).filter(({ k: need }) => current >= need) : [];
  return [...reached(row.startalent, row.awakenstar, star), ...reached(row.ranktalent, row.awakenrank, rank)]
    .flatMap(({ v: talent }) => hero_talent[talent] ?? [])
    .filter(({ target }) => String(target) === SELF)
    .flatMap(({ attribute }) => pairs(attribute));
}

/** Returns the attributes of an artifact at a level. */
export const ofArtifact = (
  { artifact_base, artifact_level }: Required<Pick<Tables, 'artifact_base' | 'artifact_level'>>,
  { tid, slv }: { tid: number; slv: number },
): KV[] => [
  ...pairs(artifact_base[tid]?.attribute),
  ...upTo(1, slv).flatMap(level => pairs(artifact_level[level]?.attributeadd)),
];
