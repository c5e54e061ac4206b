import { priceOf } from '../../../resource/config/_worth';
import type { Answers, Player } from '../../../sandbox/answers';
import { sharedBonuses, updateSharedAttributes } from '../../../sandbox/hero/roster';
import { simulate } from '../../../sandbox/life';
import { grant, isNew, pairs, take } from '../../../sandbox/player';
import { ALREADY_CLAIMED, CONDITION_NOT_MET, NOT_ENOUGH } from '../../../sandbox/refusals';
import { vip_base, vip_task } from './tables';

interface VipState {
  vip: number;
  /** Missions whose reward was claimed, and levels whose pack was bought. */
  claimed: number[];
  alBuy: number[];
  red: number;
  /** Total progress of the missions when it was last sent. */
  lastSentSum?: number;
}

/** Returns the player's VIP state. Other modules read its level as `state['vip'].vip`. */
function vipOf(player: Player): VipState {
  player.state['vip'] ??= isNew(player)
    ? { vip: 0, claimed: [], alBuy: [], red: 0 }
    : { vip: 3, claimed: [], alBuy: [1], red: 1 };
  return player.state['vip'];
}

/** Source number of the attributes that the VIP level gives to all generals. */
const SOURCE = 4;
sharedBonuses[SOURCE] = player => pairs(vip_base[vipOf(player).vip]?.attribute ?? '');

/** Progress by the kind of a mission's goal: level, combat power, and days since the server opened. */
const REACHED: Record<number, (player: Player) => number> = {
  1: ({ record }) => record.l,
  2: ({ record }) => record.s,
  3: ({ record }) => record.od,
};

const missionIds = (level: number): number[] => vip_base[level]?.task.split(';').map(Number) ?? [];

function mission(player: Player, id: number) {
  const { target, value } = vip_task[id]!;
  const p = Math.min(value, REACHED[target]!(player));
  return { id, p, f: Number(p >= value), r: Number(vipOf(player).claimed.includes(id)) };
}

const missions = (player: Player) => missionIds(vipOf(player).vip + 1).map(id => mission(player, id));

/** Sends the missions when the player's level, combat power or number of days has advanced them. */
simulate('VIP missions', 1000, player => {
  const vipState = vipOf(player);
  const states = missions(player);
  const sum = states.reduce((all, { p }) => all + p, 0);
  if (sum === vipState.lastSentSum) return;
  vipState.lastSentSum = sum;
  player.push(2953, { u: states });
});

/** Gift packs by level. They cost 30% of their value. */
const giftVos = Object.fromEntries(
  Object.keys(vip_base).map(level => {
    const stage = pairs(`30102:${level};30005:${Number(level) * 5};2:${Number(level) * 80_000}`);
    const price = (tenths?: number) => ({ k: 1, v: priceOf(stage, tenths) });
    return [level, { picture: `gz_fonts_lb${level}_png`, stage, orgPrice: price(), disPrice: price(3) }];
  }),
);

export const answers: Answers = {
  2950(_, player) {
    const { vip, alBuy, red } = vipOf(player);
    return { vip, alBuy, red, giftVos, ms: missions(player) };
  },
  2951({ tid }, player) {
    const { f, r } = mission(player, tid);
    const index = missionIds(vipOf(player).vip + 1).indexOf(tid);
    if (!f || r || index < 0) return r ? ALREADY_CLAIMED : CONDITION_NOT_MET;
    vipOf(player).claimed.push(tid);
    const reward = vip_base[vipOf(player).vip + 1]!.reward.split('|')[index]!.split(',')[1]!;
    return { m: mission(player, tid), ob: grant(player, pairs(reward)) };
  },
  2952(_, player) {
    const next = missions(player);
    if (!next.length || next.some(({ r }) => !r)) return CONDITION_NOT_MET;
    vipOf(player).vip++;
    updateSharedAttributes(player);
    return { vip: vipOf(player).vip, ms: missions(player) };
  },
  2954({ vip }, player) {
    const vipState = vipOf(player);
    const pack = giftVos[vip];
    if (!pack || vip > vipState.vip || vipState.alBuy.includes(vip)) return CONDITION_NOT_MET;
    if (!take(player, [pack.disPrice])) return NOT_ENOUGH;
    vipState.alBuy = [...vipState.alBuy, vip];
    return { alBuy: vipState.alBuy, ob: grant(player, pack.stage) };
  },
  2956(_, player) {
    vipOf(player).red = 0;
    return { red: 0 };
  },
};
