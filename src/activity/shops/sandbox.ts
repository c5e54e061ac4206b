import { priceOf } from '../../../resource/config/_worth';
import type { Answers } from '../../../sandbox/answers';
import { grant, type Pairs, pairs, pickRandom, take } from '../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../sandbox/refusals';
import { serveActivity } from '../sandbox';

const EXCHANGES: [type: number, cost: string, reward: string, limit: number][] = [
  [1, '2:60000;30201:10', '30101:2', 2],
  [1, '1:150;30204:2', '30102:1', 1],
  [2, '1:200;30204:4', '30101:16', 3],
  [2, '1:50;2:100000', '30103:6', 5],
];
const DAILY = 1;
/** `remain` is 1 if the exchange can light the red dot. */
const exchanges = EXCHANGES.map(([type, cost, reward, limit], index) => {
  return { taskId: index + 1, type, cost: pairs(cost), reward: pairs(reward)[0]!, limit, remain: 1 };
});

const OFFER_SIZE = 4;
const WARES = pairs('30101:5;30102:2;30201:100;30208:3;30205:75;30004:100;2:600000');
/**
 * Costs `c` of the refreshes from `k` to `v`. An upper limit of 0 means no limit, so the last refreshes cost as much as the
 * discounts of an offer save.
 */
const REFRESHES = [
  { r: { k: 1, v: 3 }, c: { k: 1, v: 0 } },
  { r: { k: 4, v: 6 }, c: { k: 1, v: 20 } },
  { r: { k: 7, v: 0 }, c: { k: 1, v: 340 } },
];

/** Returns random goods with random discounts. */
function offer() {
  const from = Math.floor(Math.random() * WARES.length);
  const good = (index: number) => {
    const item = WARES[(from + index) % WARES.length]!;
    return {
      id: index + 1,
      item,
      cost: { k: 1, v: priceOf([item]) },
      dis: pickRandom([0.3, 0.57, 0.8]),
      buy: 0,
      limit: 1,
    };
  };
  return Object.fromEntries(Array.from({ length: OFFER_SIZE }, (_, index) => [index + 1, good(index)]));
}

export const answers: Answers = {
  ...serveActivity(
    10_090,
    // `al` counts how often each exchange has been made.
    () => ({ vo: exchanges, al: {} }),
    {
      2283({ vo, al }, { tid }, player) {
        const row = (vo as typeof exchanges).find(({ taskId }) => taskId === tid);
        if (!row || (al[tid] ?? 0) >= row.limit) return CONDITION_NOT_MET;
        if (!take(player, row.cost)) return NOT_ENOUGH;
        return { al: { ...al, [tid]: (al[tid] ?? 0) + 1 }, ob: grant(player, [row.reward]) };
      },
    },
    ({ al }) => ({
      al: Object.fromEntries(Object.entries(al).filter(([id]) => EXCHANGES[Number(id) - 1]![0] !== DAILY)),
    }),
  ),
  // Goods on offer, costs of refreshes, number of refreshes made, and all goods.
  ...serveActivity(10_114, () => ({ sgs: offer(), rcl: REFRESHES, af: 0, il: WARES }), {
    6116({ sgs }, { gid }, player) {
      const good = sgs[gid];
      if (!good || good.buy >= good.limit) return CONDITION_NOT_MET;
      const price: Pairs = [{ k: good.cost.k, v: Math.floor(Number((good.cost.v * good.dis).toFixed(6))) }];
      if (!take(player, price)) return NOT_ENOUGH;
      good.buy++;
      return { gid, alBuy: good.buy, ob: grant(player, [good.item]) };
    },
    6117({ af }, _, player) {
      const tier = REFRESHES.find(({ r }) => r.k <= af + 1 && (r.v > af || r.v === 0))!;
      return take(player, [tier.c]) ? { sgs: offer(), af: af + 1 } : NOT_ENOUGH;
    },
  }),
};
