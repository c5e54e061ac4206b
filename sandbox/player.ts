import { type Answers, kinds, type Player } from './answers';

type Pairs = { k: number; v: number }[];

const DAY = 86_400_000;

/** A player who has come some way, so that every screen has something to show. */
export function startRecord(id: number, isNew: boolean) {
  return {
    id,
    n: isNew ? '' : '逐鹿中原',
    l: isNew ? 1 : 62,
    e: 1200,
    ar: 1,
    rn: 0,
    so: { 1: 1001, 2: 2001, 3: 3001, 4: 4001, 5: 5001 },
    aps: {
      1: { 1001: -1, 1002: -1, 1003: 86_400 * 3 },
      2: { 2001: -1 },
      3: { 3001: -1 },
      4: { 4001: -1 },
      5: { 5001: -1 },
    },
    redAps: [],
    stt: { 1: 6, 2: 4, 3: 1, 7: 1 },
    s: isNew ? 800 : 1_286_400,
    r: 0,
    rs: {},
    rl: [] as { i: number; c: number }[],
    ct: Date.now() - 30 * DAY,
    od: 30,
    fl: 0,
    sid: 12,
    cr: 0,
    pc: 0,
    time: Date.now(),
    wlv: 60,
  };
}

/** What a player starts with: resources below 1000, bag items above. */
export const STOCK: Record<number, number> = {
  1: 28_600,
  2: 8_642_000,
  3: 1200,
  4: 1_954_300,
  5: 420,
  6: 3600,
  7: 800,
  8: 1500,
  9: 960,
  10: 240,
  11: 5200,
  12: 66,
  31501: 2,
  31502: 5,
  31503: 12,
  31504: 30,
  31505: 80,
};

export function resources(player: Player) {
  return [...player.holdings].filter(([i]) => i < 1000).map(([i, c]) => ({ i, c }));
}

/** The one road by which holdings change: the ledger, and the push that tells the client. */
export function settle(player: Player, changed: Iterable<number>): void {
  const body: Record<string, { i: number; c: number }[]> = {};
  for (const i of new Set(changed)) {
    const member = kinds.find(({ from, to }) => i >= from && i <= to)?.member;
    if (member) (body[member] ??= []).push({ i, c: player.holdings.get(i) ?? 0 });
  }
  if (Object.keys(body).length) player.push(2300, body);
}

export function grant(player: Player, pairs: Pairs): Pairs {
  for (const { k, v } of pairs) player.holdings.set(k, (player.holdings.get(k) ?? 0) + v);
  settle(
    player,
    pairs.map(({ k }) => k),
  );
  return pairs;
}

/** Takes what something costs, all of it or nothing. */
export function take(player: Player, pairs: Pairs): boolean {
  if (pairs.some(({ k, v }) => (player.holdings.get(k) ?? 0) < v)) return false;
  for (const { k, v } of pairs) player.holdings.set(k, player.holdings.get(k)! - v);
  settle(
    player,
    pairs.map(({ k }) => k),
  );
  return true;
}

const NAMES = ['卧龙岗', '白马银枪', '江东虎', '铁骑踏雪', '长坂英魂', '赤壁风'];

export const answers: Answers = {
  2001: (_, player) => ({ ...player.record, rl: resources(player), time: Date.now() }),
  2003: ({ newName }, player) => {
    if (!take(player, [{ k: 1, v: player.record.rn ? 500 : 0 }])) return { state: 1102 };
    Object.assign(player.record, { n: newName, rn: player.record.rn + 1 });
    return { n: newName, rn: player.record.rn };
  },
  2004: ({ area }, player) => ({ ar: (player.record.ar = area) }),
  2005: ({ type, target }, player) => {
    (player.record.stt as Record<number, number>)[type] = target;
    return { ty: type, tg: target };
  },
  2006: ({ cdkey }, player) => (cdkey === 'SANGUO666' ? { ob: grant(player, [{ k: 1, v: 888 }]) } : { state: 1201 }),
  2007: ({ opts }, player) => {
    for (const entry of String(opts).split(';')) {
      const [kind, id] = entry.split(':').map(Number);
      if (kind && id) (player.record.so as Record<number, number>)[kind] = id;
    }
    return { so: player.record.so };
  },
  2009: (_, player) => ({ aps: player.record.aps, so: player.record.so, redAps: [] }),
  2010: () => ({ n: NAMES[Math.floor(Math.random() * NAMES.length)] }),
  2013: () => ({ gift: {}, cd: 3600 }),
  2015: () => ({ redAps: [] }),
};
