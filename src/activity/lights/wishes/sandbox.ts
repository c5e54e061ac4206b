import type { Answers } from '../../../../sandbox/answers';
import { any, grant, type Pairs, pairs, take } from '../../../../sandbox/player';
import { SHORT, UNMET, WRONG } from '../../../../sandbox/refusals';
import { giveOnce, host, mixed } from '../../sandbox';
import { desire_jackpot, desire_init as init } from './tables';

const jackpot = desire_jackpot[1]!;
const LISTS = [jackpot.regiona, jackpot.regionb, jackpot.regionc, jackpot.regiond];
const choices = (region: number): Pairs => pairs(LISTS[region - 1]!.replaceAll(',', ':'));
const PRICES = init.consume.value.split(',').map(entry => Number(entry.split(':')[1]));
const LAMPS = 5;

const reward = (draws: string) =>
  pairs(
    jackpot.frequency
      .split(';')
      .find(entry => entry.startsWith(`${draws},`))
      ?.split(',')[1] ?? '',
  );

export const answers: Answers = host(10_121, () => ({ ver: 1, c: { 1: [0, 1, 4] }, f: [], h: [], t: 0, tr: [] }), {
  6130: ({ c }, { type, orders }) => ({ c: { ...c, [type]: orders.split(',').map(Number) } }),
  6131({ c }) {
    const picked = [1, 2, 3, 4].flatMap(region => (c[region] ?? []).map((index: number) => choices(region)[index]!));
    return picked.length === 12 ? { f: mixed(picked) } : WRONG;
  },
  6132({ f, h, t }, _, player) {
    const price = PRICES[t];
    if (price === undefined || !f.length) return UNMET;
    if (price && !take(player, [{ k: Number(init.coupon.value), v: price }])) return SHORT;
    const left: Pairs = [...f];
    for (const { k, v } of h)
      left.splice(
        left.findIndex(prize => prize.k === k && prize.v === v),
        1,
      );
    const won = any(left);
    return { h: [...h, won], t: t + 1, ob: grant(player, [won]), news: { jj: [won], yp: (t + 1) % LAMPS } };
  },
  6133: (activity, { target }, player) =>
    giveOnce(activity, 'tr', target, activity['t'] >= Number(target) && reward(target), player),
});
