import type { Player, SandboxModule } from '../../../sandbox/answers';
import { sharedBonuses, updateSharedAttributes, vocationBonuses } from '../../../sandbox/hero/roster';
import { everyDay, now } from '../../../sandbox/life';
import { grant, multiply, type Pairs, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { sum } from '../../core/kv';
import { exact } from '../../core/values';
import { MINUTE_MS } from '../../engine/time';
import { mailLetter } from '../../social/mail/sandbox';
import { ACTION_EXP, forMembers, giveBack, legionOf, memberActions, membersOf, parts, pushLegion } from '../sandbox';
import {
  legion_active,
  legion_bless,
  legion_blesslv,
  legion_contribute,
  legion_init,
  legion_support,
  legion_task,
} from '../tables';
import { BiHuType, type HelpRecord, type HelpRequest } from '../types';
import { timesRaised } from './blessings';

const USED_UP = { state: 1681 };
const REQUEST_OVER = { state: 1682 };
const NOT_REACHED = { state: 1683 };

const HELP_REWARD = '8:30';
const COMPLETE = -1;

const setting = (name: string): string => legion_init[name]!.value;
const limit = (name: string): number => Number(setting(name));

/**
 * From the start, other members have requests and have helped each other. The record contains requests of the player
 * (`mds`) and of others (`ads`), gifts that concern the player (`msr`) or only others (`asr`), and the number of today's
 * helps (`fpt`).
 */
parts['sar'] = player => {
  const [first, second, third, fourth] = membersOf(player);
  const requests = [first, second, third, fourth].flatMap((member, index) =>
    member ? [{ aid: member.aid, sd: index + 1, num: index, grt: 0, name: member.avo.n }] : [],
  );
  const gift = (minutesAgo: number, sd: number): HelpRecord => ({
    st: now() - minutesAgo * MINUTE_MS,
    gs: first!.avo.n,
    gsi: second!.avo.n,
    in: legion_support[sd]!.item,
    im: 1,
  });
  const asr = second ? [gift(12, 1), gift(47, 3)] : [];
  return { ...legionOf(player).sar, ads: requests, msr: [], asr };
};

const isFull = ({ sd, num }: HelpRequest): boolean => num >= legion_support[sd]!.number;

/** Resets requests and helps. Gifts that the player has not collected arrive by mail. */
everyDay(player => {
  const { mds, box } = legionOf(player).sar as { mds: HelpRequest[]; box: number };
  const uncollected = mds.filter(({ num, grt }) => num > grt);
  const gifts = uncollected.map(({ sd, num, grt }) => ({ k: legion_support[sd]!.item, v: num - grt }));
  if (mds.length && mds.every(isFull) && !box) gifts.push(...pairs(setting('helpReward')));
  if (gifts.length) mailLetter(player, '军团互助', '昨日盟友相助，尚有物资未取，特此送达。', gifts);
  pushLegion(player, { sar: { mds: [], box: 0, fpt: 0 } });
});

/** Counts an action for a task. The legion gains experience; the player gains points once the task is complete. */
function countTask(player: Player, task: number): void {
  const { leg, act } = legionOf(player);
  if (!leg) return;
  const { limit: most, point } = legion_task[task]!;
  const done = (act.taskFinish[task] ?? 0) + 1;
  if (done > most) return;
  const gained = done === most ? point : 0;
  pushLegion(player, {
    act: {
      dayAct: act.dayAct + gained,
      weekAct: act.weekAct + gained,
      nowAct: act.nowAct + gained,
      taskFinish: { [task]: done },
    },
    leg: { e: leg.e + ACTION_EXP },
  });
}

/** Ids of the legion's tasks. */
const [DONATES, HELPS, DUNGEON, BOSS, IDLE_REWARDS] = [1, 2, 3, 4, 5];
const TASK_BY_MESSAGE = { 5370: DONATES, 5375: HELPS, 5401: DUNGEON, 5402: DUNGEON, 5411: BOSS, 5204: IDLE_REWARDS };

export const afterReply: SandboxModule['afterReply'] = Object.fromEntries(
  Object.entries(TASK_BY_MESSAGE).map(([message, task]) => [message, (player: Player) => countTask(player, task)]),
);

/** A member sends the player a requested item. */
memberActions['gives'] = (player, member) => {
  const { mds } = legionOf(player).sar as { mds: HelpRequest[] };
  const openRequest = mds.find(request => !isFull(request));
  if (!openRequest) return;
  const record = { st: now(), gs: member.avo.n, gsi: '', in: legion_support[openRequest.sd]!.item, im: 1 };
  pushLegion(player, {
    sar: { mds: mds.map(each => (each === openRequest ? { ...each, num: each.num + 1 } : each)), msr: [record] },
  });
};

/** A member helps another one. */
memberActions['helps'] = (player, member) => {
  const { sar } = legionOf(player);
  const request: HelpRequest | undefined = sar.ads.find(({ aid }: HelpRequest) => aid !== member.aid);
  if (!request) return;
  const srr = { st: now(), gs: member.avo.n, gsi: request.name!, in: legion_support[request.sd]!.item, im: 1 };
  sar.asr.unshift(srr);
  player.push(5382, { spr: addGift(sar, request), srr });
};

/** Adds a gift to a request. A complete request is removed. */
function addGift(sar: { ads: HelpRequest[] }, request: HelpRequest): HelpRequest {
  request.num++;
  if (request.num < legion_support[request.sd]!.number) return request;
  sar.ads = sar.ads.filter(each => each !== request);
  return { ...request, num: COMPLETE };
}

/** Id of the attribute source for the legion's activity, which all generals share. */
const SOURCE = 23;
sharedBonuses[SOURCE] = player => {
  const { leg, act } = legionOf(player);
  return leg ? pairs(legion_active[act.actLv]?.attribute ?? '') : [];
};

/** Blessings by vocation of a general: infantry, cavalry, archers, advisers, healers. */
const BLESSINGS = [BiHuType.DEFENSE, BiHuType.ATTACK, BiHuType.ATTACK, BiHuType.MANANGE, BiHuType.HELP];
vocationBonuses.push((player, heroVocation) => {
  const blessing = BLESSINGS[heroVocation - 1]!;
  const level = legionOf(player).leg ? (legionOf(player).blr[blessing] ?? 0) : 0;
  return Object.values(legion_bless)
    .filter(({ vocation }) => vocation === blessing)
    .map(({ attribute, value }, index) => ({ k: attribute, v: exact(value * timesRaised(level, index)) }))
    .filter(({ v }) => v);
});

/** Returns the refund for a vocation's levels. Of some items, only a share is refunded. */
function refundOf(level: number): Pairs {
  const rates = new Map(pairs(setting('blessReturn')).map(({ k, v }) => [k, v]));
  const spent = Array.from({ length: level }, (_, index) => pairs(legion_blesslv[index + 1]!.cost));
  return sum(...spent).map(({ k, v }) => ({ k, v: Math.floor(exact(v * (rates.get(k) ?? 1))) }));
}

export const answers = forMembers({
  5369: (_, player) => {
    const { act } = legionOf(player);
    const next = legion_active[act.actLv + 1];
    if (!next || act.nowAct < next.exp) return NOT_REACHED;
    Object.assign(act, { actLv: act.actLv + 1, nowAct: act.nowAct - next.exp });
    updateSharedAttributes(player);
    return { actLv: act.actLv, nowAct: act.nowAct, ob: grant(player, pairs(next.reward)) };
  },

  5370: ({ grade }, player) => {
    const { dtv, leg } = legionOf(player);
    const { cost, score, reward } = legion_contribute[grade]!;
    if (dtv.hadDon >= limit('contributeTime')) return USED_UP;
    if (!take(player, pairs(cost))) return NOT_ENOUGH;
    Object.assign(dtv, { hadDon: dtv.hadDon + 1, hadContri: [...new Set([...dtv.hadContri, grade])] });
    const dvo = { time: now(), grade, name: player.record.n };
    leg.drl.unshift(dvo);
    leg.ald += score;
    return { ...dtv, ald: leg.ald, dvo, ob: grant(player, pairs(reward)) };
  },
  5371: ({ num }, player) => {
    const { dtv, leg } = legionOf(player);
    const chest = setting('dailyTask')
      .split('|')
      .find(entry => Number(entry.split(',')[0]) === num);
    if (!chest || leg.ald < num || dtv.hadRew.includes(num)) return NOT_REACHED;
    dtv.hadRew = [...dtv.hadRew, num];
    return { hadRew: dtv.hadRew, ob: grant(player, pairs(chest.split(',')[1]!)) };
  },

  5372: ({ supIds }, player) => {
    const { sar } = legionOf(player);
    const wanted = String(supIds).split(',').map(Number);
    if (sar.mds.length || wanted.length !== limit('seekHelp')) return REQUEST_OVER;
    Object.assign(sar, { mds: wanted.map(sd => ({ aid: player.record.id, sd, num: 0, grt: 0 })), box: 0 });
    return { mds: sar.mds, box: 0 };
  },
  5373: ({ supId }, player) => {
    const { sar } = legionOf(player);
    const request: HelpRequest | undefined = sar.mds.find(({ sd }: HelpRequest) => sd === supId);
    const waiting = request ? request.num - request.grt : 0;
    if (!request || waiting <= 0) return NOT_REACHED;
    request.grt = request.num;
    return { mds: sar.mds, ob: grant(player, [{ k: legion_support[supId]!.item, v: waiting }]) };
  },
  5374: (_, player) => {
    const { sar } = legionOf(player);
    if (!sar.mds.length || !sar.mds.every(isFull) || sar.box) return NOT_REACHED;
    sar.box = 1;
    return { box: 1, ob: grant(player, pairs(setting('helpReward'))) };
  },
  5375: ({ supId, gainAid }, player) => {
    const { sar } = legionOf(player);
    const request: HelpRequest | undefined = sar.ads.find(
      ({ aid, sd }: HelpRequest) => aid === gainAid && sd === supId,
    );
    if (!request) return REQUEST_OVER;
    if (sar.fpt >= limit('freeHelp') + limit('paymentHelp')) return USED_UP;
    if (sar.fpt >= limit('freeHelp') && !take(player, pairs(legion_support[supId]!.spend))) return NOT_ENOUGH;
    sar.fpt++;
    addGift(sar, request);
    const record = { st: now(), gs: '', gsi: request.name!, in: legion_support[supId]!.item, im: 1 };
    sar.msr.unshift(record);
    return { ads: sar.ads, fpt: sar.fpt, msr: [record], ob: grant(player, pairs(HELP_REWARD)) };
  },
  /** Calls the members, two of whom help immediately. */
  5380: (_, player) => {
    for (const member of membersOf(player).slice(0, 2)) memberActions['gives']!(player, member);
    return {};
  },

  5378: ({ type }, player) => {
    const { blr } = legionOf(player);
    const next = legion_blesslv[(blr[type] ?? 0) + 1];
    if (!next || Object.values<number>(blr).some(level => level < next.limit)) return NOT_REACHED;
    if (!take(player, pairs(next.cost))) return NOT_ENOUGH;
    blr[type] = next.id;
    updateSharedAttributes(player);
    return { bls: { [type]: next.id } };
  },
  5379: ({ type }, player) => {
    const record = legionOf(player);
    const level = record.blr[type] ?? 0;
    const price = record.br ? multiply(pairs(setting('blessReset')), level) : pairs(setting('firstReset'));
    if (!level) return NOT_REACHED;
    if (!take(player, price)) return NOT_ENOUGH;
    record.blr[type] = 0;
    updateSharedAttributes(player);
    record.br = 1;
    return { bls: { [type]: 0 }, br: 1, ob: giveBack(player, refundOf(level)) };
  },
});
