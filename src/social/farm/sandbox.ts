import { guards } from '../../../resource/config/dragon';
import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { place } from '../../../sandbox/board';
import { everyDay, now } from '../../../sandbox/life';
import { any, grant, isNew, pairs, take } from '../../../sandbox/player';
import { SHORT } from '../../../sandbox/refusals';
import { fightOf, foes } from '../../battle/sandbox';
import { farm_farm, farm_init } from './tables';

/** Time runs so many times faster here, so that a crop ripens while somebody watches. */
const FASTER = 60;
const MINUTE = 60_000;

const [EMPTY, GROWING, PESTS, DROUGHT] = [-1, 0, 1, 2];
const ROAD_MS = 5 * MINUTE;
const ON_ROAD = 5;
const FIRST_CONVOY = 900;
const FIELDS = 10;
const ON_PAGE = 4;

const setting = (key: keyof typeof farm_init) => farm_init[key]!.value;
const seeds = Object.values(farm_farm);
const offer = () => Array.from({ length: 3 }, () => any(seeds).id);

interface Convoy {
  id: number;
  c: number;
  num: number;
  end: number;
  f: number;
  rn: number;
  r: number;
  n: string;
  sa: string;
  sc: number;
}

function convoy(index: number, grain = 41 + (index % 3), num = 1500 + index * 400): Convoy {
  const { n, sn: sa } = place(3 + index * 3);
  const sc = 940_000 - index * 12_000;
  const end = now() + ROAD_MS - index * 20_000;
  return { id: FIRST_CONVOY + index, c: grain, num, end, f: Number(index === 4), rn: index % 3, r: 0, n, sa, sc };
}

/** Where one has arrived, somebody else sends his. */
const nextAfter = ({ id }: Convoy): Convoy => convoy((id - FIRST_CONVOY + ON_ROAD) % (2 * ON_ROAD));

const start = () => ({
  st: EMPTY,
  cid: 0,
  ripe: 0,
  af: 0,
  sl: offer(),
  fns: {} as Record<string, number>,
  kt: 0,
  steward: 0,
  ln: 5,
  hn: 10,
  iv: [] as number[],
  fields: Array.from({ length: FIELDS }, (_, index) => ({
    fid: 700 + index,
    n: place(index + 2).n,
    cid: seeds[index % seeds.length]!.id,
    st: [PESTS, GROWING, DROUGHT][index % 3]!,
  })),
  cs: Array.from({ length: ON_ROAD }, (_, index) => convoy(index)),
  my: undefined as Convoy | undefined,
  summary: undefined as object | undefined,
  /** Robberies that the player has not read of yet. */
  rr: 1,
});

type Farm = ReturnType<typeof start>;

function farm(player: Player): Farm {
  player.state['farm'] ??= { ...start(), rr: Number(!isNew(player)) };
  return player.state['farm'];
}

/** So often a day friends may be helped, and others robbed. */
everyDay(player => {
  const own = farm(player);
  const { ln, hn, iv, fields } = start();
  Object.assign(own, { ln, hn, iv, fields });
  player.push(6038, { ln, hn, iv, hr: 1 });
});

const left = (end: number): number => Math.max(0, end - now());
const sent = ({ end, ...rest }: Convoy) => ({ ...rest, cd: left(end) });

const field = ({ st, cid, ripe, fns, kt, steward }: Farm) => ({
  ...{ st, cid, fns, cd: left(ripe), kt: left(steward) ? kt : 0, kcd: left(steward) },
});

function road(own: Farm) {
  own.cs = own.cs.map(each => (left(each.end) ? each : nextAfter(each)));
  return { cs: own.cs.map(sent), my: own.my ? sent(own.my) : {}, ln: own.ln };
}

/** The first field that needs help. */
const waiting = ({ fields }: Farm): number => fields.findIndex(({ st }) => st > GROWING);

const all = (own: Farm) => ({
  ...{ ...field(own), ...road(own), af: own.af, sl: own.sl, hn: own.hn, iv: own.iv },
  ...{ hr: Number(waiting(own) >= 0), free: 1, tr: 0, rr: own.rr },
});

/** The crop goes into the store when its time has come. */
function ripen(player: Player): void {
  const own = farm(player);
  const crop = farm_farm[own.cid];
  if (own.st === EMPTY || left(own.ripe) || !crop) return;
  const [{ k, v } = { k: 41, v: 0 }] = pairs(crop.produce);
  const lost = own.st === GROWING ? 0 : Math.floor(v * Number(setting(own.st === PESTS ? 'pests' : 'drought')));
  own.st = EMPTY;
  own.summary = { id: k, ob: v - lost, lo: lost, hp: { 1: Number(!lost) }, hd: {} };
  player.push(6034, { st: EMPTY, cd: 0, ob: grant(player, [{ k, v: v - lost }]) });
}

/** A convoy that arrives is traded, and tells whom it has met. */
function arrive(player: Player): object | undefined {
  const own = farm(player);
  if (!own.my || left(own.my.end)) return undefined;
  const { c, num } = own.my;
  const [k = 1, rate = 1] = setting((['riceExchange', 'soybeanExchange', 'sorghumExchange'] as const)[c - 41]!)
    .split(';')
    .map(Number);
  const base = { k, v: Math.floor(num / rate) };
  own.my = undefined;
  grant(player, [base]);
  const rps = [
    { ty: 1, args: [place(7).n], coachId: FIRST + 7 },
    { ty: 2, args: [place(9).n, '120'], coachId: FIRST + 9 },
  ];
  return { c, base, tax: { k, v: Math.floor(base.v / 10) }, extra: { k, v: 0 }, rps };
}

const paid = (player: Player, price: string): boolean => take(player, pairs(price));

/** Whoever stands at a place goes by its number. */
const FIRST = 5000;

const robbery = (t: number, index: number) => {
  const r = 4 + index;
  const args = [place(r).n, '大豆*120', '大豆'];
  return { ti: now() - index * 40 * MINUTE, t, args, fid: 1000 + index, ty: 1, target: FIRST + r };
};

/** Who guards carts and fields has not come as far as the player. */
const BEHIND = 3;
const escort = ({ record: { l } }: Player) => foes(guards(l - BEHIND, l));

export const answers: Answers = {
  6021: (_, player) => all(farm(player)),
  6022: () => ({
    reps: Array.from({ length: 9 }, (_, index) => ({
      ...{ t: now() - index * 300 * MINUTE, ht: index % 2, ho: Math.floor(index / 2) % 2, n: place(index + 2).n },
    })),
  }),
  6023: ({ cid }, player) => {
    const own = farm(player);
    const crop = farm_farm[cid];
    if (own.st !== EMPTY || !crop || !own.sl.includes(cid)) return { state: 404 };
    const grows = (crop.time * MINUTE) / FASTER;
    Object.assign(own, { st: GROWING, cid, ripe: now() + grows, fns: {}, sl: offer(), af: 0 });
    setTimeout(() => {
      if (own.st !== GROWING || left(own.steward)) return;
      own.st = any([PESTS, DROUGHT]);
      player.push(6034, { st: own.st });
    }, grows / 3).unref();
    setTimeout(() => ripen(player), grows + 200).unref();
    return { ...field(own), sl: own.sl, af: 0 };
  },
  6024: (_, player) => {
    const own = farm(player);
    const free = own.af < Number(setting('free'));
    if (!free && !paid(player, setting('refreshProp')) && !paid(player, setting('refresh'))) return SHORT;
    Object.assign(own, { af: own.af + 1, sl: offer() });
    return { af: own.af, sl: own.sl };
  },
  6025: ({ target }, player) => {
    farm(player).iv.push(target);
    return { iv: farm(player).iv };
  },
  6026: ({ cp }, player) => {
    const { fields, hn } = farm(player);
    const fs = fields.slice((cp - 1) * ON_PAGE, cp * ON_PAGE);
    return { fs, cp, tp: Math.ceil(fields.length / ON_PAGE), hn };
  },
  6027: (_, player) => {
    const sm = arrive(player);
    return { ...road(farm(player)), ...(sm && { sm }) };
  },
  6028: (_, player) => {
    const own = farm(player);
    own.cs = own.cs.map(nextAfter);
    return road(own);
  },
  6029: ({ coachId, hids }, player) => {
    const own = farm(player);
    const robbed = own.cs.find(({ id }) => id === coachId);
    if (!robbed || !own.ln) return { state: 404 };
    own.ln--;
    const fr = fightOf(player, hids, escort(player), { type: 23, name: robbed.n });
    if (fr.w) Object.assign(robbed, { r: 1, rn: robbed.rn + 1 });
    return { fr, ...road(own), ...(fr.w && { ob: grant(player, [{ k: robbed.c, v: Math.floor(robbed.num / 10) }]) }) };
  },
  6030: (_, player) => {
    const { my } = farm(player);
    if (!my || !paid(player, `1:${Math.ceil(left(my.end) / 120_000 + my.num / 200)}`)) return SHORT;
    my.f = 1;
    return { my: sent(my) };
  },
  6031: () => ({
    trs: Array.from({ length: 5 }, (_, index) => ({
      ...{ t: now() - index * 90 * MINUTE, n: place(index + 5).n, c: 41 + (index % 3) },
    })),
  }),
  6032: (_, player) => {
    farm(player).rr = 0;
    const sps = [1, 2, 3, 4].map((t, index) => {
      const row = robbery(t, index);
      return { ...row, args: [row.args[0], place(index + 20).n, '稻米'] };
    });
    return { rr: 0, pps: [1, 2, 3, 5, 8].map(robbery), sps };
  },
  6035: ({ fid }, player) => {
    const own = farm(player);
    const helped = own.fields.find(other => other.fid === fid);
    if (!helped || helped.st <= GROWING || !own.hn) return { state: 404 };
    helped.st = GROWING;
    own.hn--;
    return { fid, fst: GROWING, hn: own.hn, ob: grant(player, pairs('2:5000')) };
  },
  6036: (_, player) => {
    const waits = waiting(farm(player));
    return { cp: waits < 0 ? 0 : Math.floor(waits / ON_PAGE) + 1, hr: Number(waits >= 0) };
  },
  6037: ({ cid, num }, player) => {
    const own = farm(player);
    if (own.my || !take(player, [{ k: cid, v: num }])) return SHORT;
    const { n, s: sc } = player.record;
    own.my = { ...convoy(0, cid, num), id: 899, n, sc, f: 0, rn: 0, end: now() + ROAD_MS };
    setTimeout(() => player.push(6038, { my: {} }), ROAD_MS + 200).unref();
    return { my: sent(own.my) };
  },
  6039: ({ target, hids }, player) => ({
    fr: fightOf(player, hids, escort(player), { type: 23, name: place(target - FIRST).n }),
  }),
  6040: ({ tid }, player) => {
    const own = farm(player);
    const crop = farm_farm[own.cid];
    if (own.st === EMPTY || !crop || !take(player, [{ k: Number(tid), v: 1 }])) return SHORT;
    own.fns[tid] = (own.fns[tid] ?? 0) + 1;
    if (setting('fertilizer2').startsWith(tid)) own.ripe -= (crop.time * MINUTE) / FASTER / 10;
    return field(own);
  },
  6041: ({ ty }, player) => {
    const own = farm(player);
    const [, cost, seconds = 0] = setting((['housekeeper1', 'housekeeper2', 'housekeeper3'] as const)[Number(ty)]!)
      .split(':')
      .map(Number);
    if (!paid(player, `1:${cost}`)) return SHORT;
    own.st = GROWING;
    if (seconds) Object.assign(own, { kt: Number(ty), steward: now() + seconds * 1000 });
    return field(own);
  },
  6042: (_, player) => {
    const { summary: sm } = farm(player);
    farm(player).summary = undefined;
    return sm ? { sm } : {};
  },
};

export const stock = '41:6400;42:2300;43:380;30051:4;30052:2;30053:1';

const SUMMARY = { c: 42, base: { k: 5, v: 30 }, tax: { k: 5, v: 3 }, extra: { k: 5, v: 4 } };

export const openings = {
  48508: 'true',
  48510: JSON.stringify({
    ...SUMMARY,
    rps: [
      { ty: 1, args: ['赵子龙'] },
      { ty: 2, args: ['小霸王孙策', '120'], coachId: 5009 },
    ],
  }),
};

export const commands: Commands = {
  harvest: {
    help: 'ripens the crop on the field',
    run: player => {
      farm(player).ripe = 0;
      ripen(player);
    },
  },
};
