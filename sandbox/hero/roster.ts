import { equip_base } from '../../resource/config/equip';
import { hero_base, hero_rank, hero_star } from '../../resource/config/hero';
import { heroes, VOCATIONS } from '../../resource/config/heroes';
import { sum } from '../../src/core/kv';
import { book_base } from '../../src/growth/books/tables';
import type { Tool } from '../../src/growth/heroTools/HeroToolConfig';
import { equip_tool } from '../../src/growth/heroTools/tables';
import type { Hero, SharedHero, Sources, Worn } from '../../src/hero/Hero';
import type { Player } from '../answers';
import { formationOf } from '../fight/formation';
import { addCount, discard, itemCounts, owned, type Pairs, pairs } from '../player';
import { START, STARTING_FATES } from './start';
import { artifactOf, equipmentOf, score, strengthen } from './strength';
import { treasureBonuses } from './treasures';

/** Number of the state treasures among the sources of attributes. */
const TREASURE_SOURCE = 2;
/** Key of bonuses for the generals of all countries. */
const ALL_COUNTRIES = 0;
/** How many of the first generals are in the line-up. */
const LINE_UP_SIZE = 6;
/** Highest rank. At this rank, only the stars limit a general's level. */
const HIGHEST_RANK = 6;

/** Raises a general's level. Each level gives him a point (`po`) for trainings of his potential. */
export const raiseLevel = (hero: Hero, lv: number): Hero =>
  Object.assign(hero, { lv, ppv: { ...hero.ppv, po: (hero.ppv?.po ?? 0) + lv - hero.lv } });

/** Whether all generals share a level, because the player has activated the boundary. */
export const sharesLevel = ({ state }: Player): boolean => Boolean(state['boundary']?.a);

/** Raises a general to the shared level, if there is one. His rank rises too, because players cannot raise it any more. */
export const shareLevel = (player: Player, hero: Hero): Hero =>
  sharesLevel(player)
    ? Object.assign(raiseLevel(hero, Math.max(hero.lv, player.state['boundary'].lv)), { sg: HIGHEST_RANK })
    : hero;

/** Returns a new general. */
export function recruit(id: number, tid: number, player: Player): Hero {
  const ppv = { po: 0, pv: {}, pt: {} };
  const hero = { id, tid, lv: 1, sg: 0, sr: hero_base[tid]!.star, lc: 0, pe: {}, pt: {}, ppv };
  return strengthen(player, shareLevel(player, hero));
}

/** Returns the player's generals. The first call trains those with which a returning player starts. */
export function roster(player: Player): Hero[] {
  const heroes = owned<Hero>(player, 'uh');
  if (player.state['trained']) return player.state['uh'];
  player.state['trained'] = true;
  for (const { tid, star } of START) {
    const hero = heroes.find(each => each.tid === tid && each.lv === 1);
    if (hero) strengthen(player, train(hero, star));
  }
  const lineUp = START.slice(0, LINE_UP_SIZE).flatMap(({ tid }) => heroes.find(each => each.tid === tid) ?? []);
  player.state['first'] = lineUp.map(({ id }) => id);
  if (lineUp[0]) equipWeapons(player, lineUp[0]);
  if (lineUp[1]) wearFirstPieces(player, lineUp[1]);
  for (const hero of lineUp) strengthen(player, equipBest(player, hero));
  if (lineUp.length) player.record.s = power(player);
  return heroes;
}

export const find = (player: Player, id: number): Hero | undefined =>
  roster(player).find(hero => hero.id === Number(id));

/** Raises a general to nearly the maximum level of the given stars. */
function train(hero: Hero, star: number): Hero {
  const sg = Math.min(HIGHEST_RANK, Math.max(0, star - 4));
  const lv = Math.min(hero_rank[sg]!.levelmax, hero_star[star]!.levelmax) - (hero.id % 7) - 3;
  const ppv = { ...hero.ppv, po: star * 8, pv: { 1101: star * 3, 1102: star * 2, 1103: star } };
  return Object.assign(hero, { sr: star, sg, lv: Math.max(1, lv), ppv });
}

/** Returns a general as others see it. Gear is included in full, because its ids are valid only for its owner. */
export function asSeen(player: Player, hero: Hero): SharedHero {
  const { tid, lv, sr, sg, pfy } = hero;
  const piecesOf = (worn: Worn = {}, member: string, idField = 'id') => {
    const all = owned(player, member);
    const pieces = Object.entries(worn).map(
      ([slot, pieceId]) => [slot, all.find(each => each[idField] === pieceId)] as const,
    );
    return Object.fromEntries(pieces.filter(([, piece]) => piece));
  };
  return {
    tid,
    lv,
    sr,
    sg,
    pe: equipmentOf(player, hero),
    pf: pfy,
    sc: powerIn(player, hero),
    attr: { ats: attributesOf(hero, player) },
    paf: artifactOf(player, hero),
    pt: piecesOf(hero.pt, 'htl', 'uid'),
    ps: piecesOf(hero.ps, 'us'),
    pb: piecesOf(hero.pb, 'ub', 'bid'),
    sy: piecesOf(hero.psy, 'usb'),
  };
}

// ---- equipment -------------------------------------------------------------------------------------------------------

/** Returns all generals who use gear. One whose replacement is pending still uses his. */
function wearers(player: Player): Hero[] {
  const replaced: Hero | undefined = player.state['replacement']?.oh;
  return [...owned<Hero>(player, 'uh'), ...(replaced ? [replaced] : [])];
}

/** Returns how many pieces of each equipment are unused. */
export function freeEquips(player: Player): Map<number, number> {
  const free = new Map(itemCounts(player, 'ue').map(({ i, c }) => [i, c]));
  for (const { pe = {} } of wearers(player)) {
    for (const id of Object.values(pe)) free.set(id, (free.get(id) ?? 0) - 1);
  }
  return free;
}

/** Fields of a general that contain ids of pieces. */
type PieceField = 'pt' | 'ps' | 'pb' | 'psy' | 'paf';
const wornBy = (hero: Hero, field: PieceField): number[] =>
  typeof hero[field] === 'number' ? [hero[field]] : Object.values(hero[field] ?? {});

/** Returns the ids of the pieces that generals use, by the field with these pieces. */
export const wornPieces = (player: Player, field: PieceField): Set<number> =>
  new Set(wearers(player).flatMap(hero => wornBy(hero, field)));

/** Equips a general with the best unused equipment, unless the equipment that the boundary lends him is better. */
export function equipBest(player: Player, hero: Hero): Hero {
  const free = [...freeEquips(player)].filter(([, count]) => count > 0).map(([id]) => equip_base[id]!);
  const pe = { ...hero.pe };
  for (const row of free.sort((a, b) => b.score - a.score)) {
    if (row.score > (equip_base[pe[row.position] ?? 0]?.score ?? 0)) pe[row.position] = row.id;
  }
  const scoreOf = (worn: Worn) => Object.values(worn).reduce((total, id) => total + equip_base[id]!.score, 0);
  return scoreOf(pe) > scoreOf(equipmentOf(player, hero)) ? Object.assign(hero, { pe }) : hero;
}

/** Equips a general with the best unused weapons of his country. */
export function equipWeapons(player: Player, hero: Hero): Hero {
  const tools = owned<Tool>(player, 'htl');
  const used = wornPieces(player, 'pt');
  const rowOf = (pieceId?: number) => equip_tool[tools.find(({ uid }) => uid === pieceId)?.tid ?? 0];
  for (const { uid, tid } of tools) {
    const { country, position, quality } = equip_tool[tid]!;
    if (used.has(uid) || country !== hero_base[hero.tid]!.country) continue;
    if (quality > (rowOf(hero.pt?.[position])?.quality ?? 0)) hero.pt = { ...hero.pt, [position]: uid };
  }
  return hero;
}

/** Gives a general his artifact, and the first soul, book and fate of a returning player. */
function wearFirstPieces(player: Player, hero: Hero): void {
  const [soul] = owned(player, 'us');
  const [book] = owned(player, 'ub');
  if (soul) hero.ps = { 1: soul.id };
  if (book) hero.pb = { [book_base[book.tid]!.position]: book.bid };
  hero.pfy = { 1: STARTING_FATES[0]! };
  hero.paf = owned(player, 'uaf').find(({ tid }) => tid === Number(hero_base[hero.tid]!.artifact))?.id;
}

// ---- power -----------------------------------------------------------------------------------------------------------

/** Returns the generals of the line-up that other players see. */
export const lineUpHeroes = (player: Player): Hero[] => {
  const ids: number[] = Object.values(player.state['lineUps']?.[1] ?? player.state['first'] ?? {});
  return owned<Hero>(player, 'uh').filter(({ id }) => ids.includes(id));
};

/** Bonuses of modes and collections for all generals, by source of attributes. */
export const sharedBonuses: Record<number, (player: Player) => Pairs> = { [TREASURE_SOURCE]: treasureBonuses };
/**
 * Fixed combat power that such a bonus adds to each general, by the same source. The attributes of these sources count
 * in fights only: the client ignores them in the combat power too.
 */
export const sharedPower: Record<number, (player: Player) => number> = {};
/** Bonuses of modes for the generals of one vocation. */
export const vocationBonuses: ((player: Player, vocation: number) => Pairs)[] = [];

/** Returns the attributes that all generals share, by source. */
export const sharedAttributes = (player: Player): Sources => ({
  ...Object.fromEntries(
    Object.entries(sharedBonuses).map(([source, bonusesFor]) => [source, { ats: bonusesFor(player) }]),
  ),
  ...player.state['tav'],
});

const bonusesOfVocation = (player: Player, vocation: number): Pairs =>
  sum(...vocationBonuses.map(bonusesFor => bonusesFor(player, vocation)));

/** Returns the attributes that all generals of a vocation share, by vocation. */
export const attributesByVocation = (player: Player): Sources =>
  Object.fromEntries([...VOCATIONS].map((_, index) => [index + 1, { ats: bonusesOfVocation(player, index + 1) }]));

/** Returns the combat power that all generals share, in addition to that of their attributes. */
export const sharedPowerOf = (player: Player): number =>
  Object.values(sharedPower).reduce((total, powerFor) => total + powerFor(player), 0);

/**
 * Returns all attributes of a general in a fight: his own, those from his team, and the shared ones. The client adds them
 * up in the same order. Otherwise the last digit of the combat power would differ.
 */
export function attributesOf({ id, tid, tav = {} }: Hero, player: Player, shared = sharedAttributes(player)): Pairs {
  const { country, vocation } = hero_base[tid]!;
  const members = lineUpHeroes(player);
  const fromTeam = members.some(member => member.id === id) ? teamBonuses(members, country) : [];
  const [own, ofAll] = [tav, shared].map(sources => Object.values(sources).map(({ ats }) => ats)) as [Pairs[], Pairs[]];
  return sum(...own, ...fromTeam, ...ofAll, bonusesOfVocation(player, vocation));
}

/** Returns the bonuses of a team for its members from one country: for all countries, for this one, and the formation's. */
function teamBonuses(members: Hero[], country: number): Pairs[] {
  const byCountry = [ALL_COUNTRIES, country].map(each => sum(...members.map(({ cav = {} }) => cav[each]?.ats ?? [])));
  return [...byCountry, pairs(formationOf(members.map(member => member.tid))?.attribute ?? '')];
}

/** Returns a general's combat power within the team. */
export function powerIn(player: Player, hero: Hero): number {
  const counted = Object.entries(sharedAttributes(player)).filter(([source]) => !(source in sharedPower));
  return score(attributesOf(hero, player, Object.fromEntries(counted))) + (hero.s ?? 0) + sharedPowerOf(player);
}

/** Returns the combat power of the line-up that other players see, as in the top bar. */
export const power = (player: Player): number =>
  lineUpHeroes(player).reduce((total, hero) => total + powerIn(player, hero), 0);

/** Recalculates some generals, and sends the changes and the player's power to the client. */
export function updateHeroes(player: Player, ...changed: (Hero | undefined)[]): void {
  const heroes = changed.filter(hero => hero !== undefined);
  const ul = heroes.map(hero => {
    const { id, tav, cav, s } = strengthen(player, hero);
    return { id, tav, cav, s };
  });
  player.push(2527, { ul });
  updatePower(player);
}

/** Recalculates the player's combat power, and sends it if it has changed. */
export function updatePower(player: Player): void {
  const total = power(player);
  if (total === player.record.s) return;
  player.record.s = total;
  player.push(2002, { s: total });
}

/** Sends the attributes and the combat power that all generals share, after a change. */
export function updateSharedAttributes(player: Player): void {
  const vav = attributesByVocation(player);
  player.push(2527, { tav: sharedAttributes(player), vav, s: sharedPowerOf(player) });
  updatePower(player);
}

/** Updates the general who wears a piece of gear, after a change of this piece. `field` is the one in his record. */
export function updateWearer(player: Player, field: PieceField, piece: number): void {
  const wearer = roster(player).find(hero => wornBy(hero, field).includes(piece));
  if (wearer) updateHeroes(player, wearer);
}

/** Removes generals from the roster, which frees their gear. */
export function dismiss(player: Player, ids: number[]): void {
  discard(player, 'uh', ids);
  updatePower(player);
}

/** Adds equipped generals until the player has `count` of them. */
export function fillRoster(player: Player, count: number): Hero[] {
  const more = Array.from(
    { length: Math.max(0, count - roster(player).length) },
    (_, index) => heroes[index % heroes.length]!,
  );
  return more.map(({ id, star }, index) => {
    player.state['lastUid']++;
    addCount(player, id, 1);
    const hero = train(recruit(player.state['lastUid'], id, player), star + (index % 6));
    // The best equipment for each of the four slots.
    const pe = Object.fromEntries([0, 1, 2, 3].map(slot => [slot + 1, 40_703 + slot * 1000]));
    for (const piece of Object.values(pe)) addCount(player, piece, 1);
    player.state['uh'].push(strengthen(player, Object.assign(hero, { pe })));
    return hero;
  });
}
