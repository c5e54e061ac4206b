import { type KV, pairs as parse, priceAfter, sum } from '../src/core/kv';
import { DAY_MS, DAY_S, HOUR_S } from '../src/engine/time';
import { avatar_name } from '../src/player/create/tables';
import { avatar_init, avatar_levelup } from '../src/player/tables';
import type { Answers, Commands, Player } from './answers';
import { recruit, roster } from './hero/roster';
import { newTreasure } from './hero/treasures';
import { everyDay, now } from './life';
import { NOT_ENOUGH } from './refusals';

export type Pairs = KV[];

/** Parses "id:count;id:count", the format of tables. */
export const pairs = (text: string): Pairs => parse(text);

export const multiply = (list: Pairs, count: number): Pairs => list.map(({ k, v }) => ({ k, v: v * count }));

/** Returns a random entry. */
export const pickRandom = <T>(list: T[]): T => list[Math.floor(Math.random() * list.length)]!;

/** Returns a random entry. The chance of each is proportional to its weight. */
export function pickWeighted<T extends { weight: number }>(list: T[]): T {
  let threshold = Math.random() * list.reduce((sum, { weight }) => sum + weight, 0);
  for (const one of list) {
    threshold -= one.weight;
    if (threshold < 0) return one;
  }
  return list.at(-1)!;
}

const names = Object.values(avatar_name);
const anyName = (): string =>
  pickRandom(names.map(({ first }) => first).filter(Boolean)) +
  pickRandom(names.map(({ last }) => last).filter(Boolean));

/**
 * Returns the record of a new or a returning player, who has something to show on every screen. `AvatarInfo` of the
 * client explains the fields in detail.
 */
export function startRecord(id: number, isNew: boolean) {
  return {
    id,
    n: isNew ? anyName() : '逐鹿中原',
    l: isNew ? 1 : 62,
    e: isNew ? 0 : 1200,
    // City, number of renames, appearances in use, owned ones with their remaining seconds, and kinds with a red dot.
    ar: 1,
    rn: 0,
    so: { 1: 1001, 2: 2001, 3: 3001, 4: 4001, 5: 5001 } as Record<number, number>,
    aps: (isNew
      ? { 1: { 1001: -1 }, 2: { 2001: -1 }, 3: { 3001: -1 }, 4: { 4001: -1 }, 5: { 5001: -1 } }
      : {
          1: { 1001: -1, 1002: -1, 1003: 3 * DAY_S },
          2: { 2001: -1, 2002: -1 },
          3: { 3001: -1, 3002: -1 },
          4: { 4001: -1, 4002: 7 * DAY_S },
          5: { 5001: -1, 5002: HOUR_S },
        }) as Record<number, Record<number, number>>,
    redAps: isNew ? [] : [4, 5],
    // Settings, combat power, paid money, purchases by product, and currencies.
    stt: { 1: 6, 2: 4, 3: 1, 7: 1 } as Record<number, number>,
    s: isNew ? 800 : 1_286_400,
    // In yuan. The returning player has not paid anything today.
    r: isNew ? 0 : 2000,
    rs: {},
    rl: [] as { i: number; c: number }[],
    // Time of creation, days since the server opened, first login of the day, server, new player, open panel, time, and
    // world level.
    ct: now() - 30 * DAY_MS,
    od: 30,
    fl: 0,
    sid: 12,
    cr: Number(isNew),
    pc: 0,
    time: now(),
    wlv: 60,
  };
}

/** Currencies. All other items are in the `startingItems` of their modules. */
export const startingItems =
  '1:28600;2:8642000;4:1954300;5:420;6:12;7:800;9:420;10:240;11:5200;14:8800;20:45;22:310;23:640';

// ---- items -----------------------------------------------------------------------------------------------------------

/** A kind of items, and the range of their ids. */
interface Kind {
  from: number;
  to: number;
  /** Field of the push that sends changes of these items. */
  member: string;
  /** Creates the record of a single item. Only items with ids of their own have one. */
  record?: (uid: number, tid: number, player: Player) => object;
}

/**
 * In this order: currencies, generals, bag items, equipment, weapons, artifacts, books, war souls, state treasures, their
 * fragments, talismans, and their fragments.
 */
const KINDS: Kind[] = [
  { from: 0, to: 999, member: 'ur' },
  {
    from: 20_001,
    to: 29_999,
    member: 'uh',
    record: (uid, tid, player) => recruit(uid, tid, player),
  },
  { from: 30_001, to: 39_998, member: 'ui' },
  { from: 40_001, to: 44_999, member: 'ue' },
  { from: 45_001, to: 46_998, member: 'htl', record: (uid, tid) => ({ uid, tid, slv: 0, plv: 0 }) },
  { from: 50_001, to: 54_999, member: 'uaf', record: (id, tid) => ({ id, tid, slv: 0 }) },
  { from: 55_001, to: 59_999, member: 'ub', record: (bid, tid) => ({ bid, tid, lv: 0, exp: 0 }) },
  { from: 60_001, to: 69_999, member: 'us', record: (id, tid) => ({ id, tid }) },
  { from: 70_001, to: 71_999, member: 'uw', record: (id, tid) => newTreasure(id, tid) },
  { from: 72_001, to: 73_999, member: 'uwf' },
  { from: 75_001, to: 76_999, member: 'usb', record: (id, tid) => ({ id, tid, lv: 1, star: 0, step: 0 }) },
  { from: 77_001, to: 78_999, member: 'usf' },
];

export const kindOf = (id: number): Kind | undefined => KINDS.find(({ from, to }) => id >= from && id <= to);

const countOf = (player: Player, id: number): number => player.holdings.get(id) ?? 0;

/** Changes the count of an item, but neither its records nor what the client knows. */
export const addCount = (player: Player, id: number, count: number): void =>
  void player.holdings.set(id, countOf(player, id) + count);

/** Returns the counts of all items of one kind, in the format of the replies to login requests. */
export function itemCounts(player: Player, member: string): { i: number; c: number }[] {
  return [...player.holdings].filter(([i, c]) => c > 0 && kindOf(i)?.member === member).map(([i, c]) => ({ i, c }));
}

/** Returns the records of one kind. Those of the starting items are created at the first call. */
export function owned<T = any>(player: Player, member: string): T[] {
  player.state[member] ??= [...player.holdings]
    .filter(([id]) => kindOf(id)?.member === member)
    .flatMap(([id, count]) => records(player, id, count));
  return player.state[member];
}

function records(player: Player, id: number, count: number): object[] {
  return Array.from({ length: count }, () => {
    player.state['lastUid'] = (player.state['lastUid'] ?? 1000) + 1;
    return kindOf(id)!.record!(player.state['lastUid'], id, player);
  });
}

/** Adds experience, raises the level if possible, and returns the rewards of each level. */
function gainExp(player: Player, gained: number): Pairs {
  const { record } = player;
  record.e += gained;
  const reward: Pairs = [];
  while (avatar_levelup[record.l + 1] && record.e >= avatar_levelup[record.l]!.exp) {
    record.e -= avatar_levelup[record.l]!.exp;
    record.l++;
    reward.push(...pairs(avatar_levelup[record.l]!.reward));
  }
  return reward;
}

/** Item id of experience. */
const EXP = 3;

/** Bonuses on experience, as shares, from the modules that give them. */
export const expShares: ((player: Player) => number)[] = [];

export { isNew } from './world';

/** Called after each change of items, for modules that count them. `isNewLevel` tells whether it raised the level. */
export const itemChangeListeners: ((player: Player, changed: Pairs, isNewLevel: boolean) => void)[] = [];

/** Changes the player's items, and pushes the change to the client. All changes go through this function. */
function change(player: Player, changed: Pairs): void {
  const body: Record<string, object> = {};
  const factor = expShares.reduce((sum, more) => sum + more(player), 1);
  const exp = Math.round(factor * changed.filter(({ k }) => k === EXP).reduce((sum, { v }) => sum + v, 0));
  const level = player.record.l;
  const reward = exp ? gainExp(player, exp) : [];
  for (const { k, v } of [...changed.filter(({ k }) => k !== EXP), ...reward]) {
    const kind = kindOf(k);
    if (!kind) continue;
    const sent = (body[kind.member] as object[]) ?? [];
    body[kind.member] = [...sent, ...applyChange(player, kind, k, v)];
  }
  const isNewLevel = player.record.l > level;
  if (exp) body['ua'] = { e: player.record.e, ...(isNewLevel && { l: player.record.l }) };
  if (Object.keys(body).length) player.push(2300, body);
  for (const listener of itemChangeListeners) listener(player, changed, isNewLevel);
}

/** Applies a change. Returns the new records, or the new total. */
function applyChange(player: Player, kind: Kind, id: number, count: number): object[] {
  const all = kind.record && owned(player, kind.member);
  addCount(player, id, count);
  if (!all) return [{ i: id, c: countOf(player, id) }];
  const made = records(player, id, count);
  all.push(...made);
  return made;
}

/** Adds items that the player has never had, for example if a module's `startingItems` grow while the server runs. */
export function addMissingItems(player: Player, items: Record<number, number>): void {
  for (const { k, v } of Object.entries(items).map(([id, v]) => ({ k: Number(id), v }))) {
    const kind = kindOf(k);
    if (kind && !player.holdings.has(k)) applyChange(player, kind, k, v);
  }
}

export function grant(player: Player, gained: Pairs): Pairs {
  change(player, gained);
  return gained;
}

/** Pays a price, completely or not at all. Refuses prices of requests with an invalid count: negative ones and `NaN`. */
export function take(player: Player, price: Pairs): boolean {
  if (!sum(price).every(({ k, v }) => v >= 0 && v <= countOf(player, k))) return false;
  change(
    player,
    price.map(({ k, v }) => ({ k, v: -v })),
  );
  return true;
}

/** Removes items with records of their own, such as artifacts, by the ids of these records. Returns the ids. */
export function discard(player: Player, member: string, ids: number[]): number[] {
  const isGone = ({ id, uid = id, bid = uid }: Record<string, number>) => ids.includes(bid!);
  const all = owned(player, member);
  for (const { tid } of all.filter(isGone)) addCount(player, tid, -1);
  player.state[member] = all.filter(one => !isGone(one));
  return ids;
}

// ---- answers ---------------------------------------------------------------------------------------------------------

/** Appearance of every player at the start, by kind. */
const DEFAULT_LOOKS = [0, 1001, 2001, 3001, 4001, 5001];

/** Updates the player's appearance items: expired ones are removed, and no longer used. */
export function updateLooks({ record, state }: Player) {
  const { aps, so, redAps } = record;
  state['looksAt'] ??= now();
  const passedSeconds = Math.floor((now() - state['looksAt']) / 1000);
  state['looksAt'] += passedSeconds * 1000;
  for (const [kind, owned] of Object.entries(aps).map(([kind, owned]) => [Number(kind), owned] as const))
    for (const [id, left] of Object.entries(owned).map(([id, left]) => [Number(id), left] as const)) {
      if (left < 0) continue;
      owned[id] = left - passedSeconds;
      if (left > passedSeconds) continue;
      delete owned[id];
      if (so[kind] === id) so[kind] = DEFAULT_LOOKS[kind]!;
    }
  return { aps, so, redAps };
}

export const commands: Commands = {
  give: {
    help: 'ID:COUNT;…  add items, or remove them with a negative count',
    run(player, ...words) {
      const gifts = pairs(words.join(':'));
      const wrong = gifts.find(({ k, v }) => !kindOf(k) || !Number.isInteger(v));
      if (wrong || !gifts.length) throw new Error('give ID:COUNT, with the id of an existing item');
      grant(player, gifts);
    },
  },
  appearance: {
    help: 'KIND ID [SECONDS]  add an appearance item, permanently or for this time',
    run(player, kind = '4', id = '4003', seconds = '-1') {
      const { aps, redAps } = updateLooks(player);
      aps[Number(kind)]![Number(id)] = Number(seconds);
      player.record.redAps = [...new Set([...redAps, Number(kind)])];
      player.push(2002, { aps, redAps: player.record.redAps });
    },
  },
};

/** Each player can use each code once. */
const GIFT_CODES: Record<string, string> = { SANGUO666: '1:888;30102:5', LEVELUP: '3:4000000' };

/** Counts the days since the server opened. */
everyDay(player => {
  player.record.od++;
  player.push(2002, { od: player.record.od });
});

export const answers: Answers = {
  2001: (_, player) => {
    roster(player);
    const cr = player.state['hasLoggedIn'] ? 0 : player.record.cr;
    player.state['hasLoggedIn'] = true;
    return { ...player.record, ...updateLooks(player), cr, rl: itemCounts(player, 'ur'), time: now() };
  },
  2003: ({ newName }, player) => {
    const price = priceAfter(pairs(avatar_init['nameChange']!.value), player.record.rn);
    if (price.v && !take(player, [price])) return NOT_ENOUGH;
    Object.assign(player.record, { n: newName, rn: player.record.rn + 1 });
    return { n: newName, rn: player.record.rn };
  },
  2004: ({ area }, player) => {
    player.record.ar = area;
    return { ar: area };
  },
  2005: ({ type, target }, player) => {
    player.record.stt[type] = target;
    return { ty: type, tg: target };
  },
  2006: ({ cdkey }, player) => {
    const code = String(cdkey).toUpperCase();
    player.state['usedCodes'] ??= new Set();
    const used: Set<string> = player.state['usedCodes'];
    if (!GIFT_CODES[code] || used.has(code)) return { state: 1201 };
    used.add(code);
    return { ob: grant(player, pairs(GIFT_CODES[code])) };
  },
  2007: ({ opts }, player) => {
    const { aps, so } = updateLooks(player);
    const chosen = pairs(String(opts));
    if (chosen.some(({ k, v }) => !aps[k]?.[v])) return { state: 1303 };
    for (const { k, v } of chosen) so[k] = v;
    return { so };
  },
  // Reports to the support (2008), and visits to another player's profile (5324), need no data in the reply.
  2008: () => ({}),
  5324: () => ({}),
  2009: (_, player) => updateLooks(player),
  2010: () => ({ n: anyName() }),
  2015: ({ apType }, player) => {
    player.record.redAps = player.record.redAps.filter(kind => kind !== apType);
    return { redAps: player.record.redAps };
  },
};
