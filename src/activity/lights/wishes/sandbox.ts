import type { Answers } from '../../../../sandbox/answers';
import { grant, type Pairs, pairs, pickRandom, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { giveOnce, serveActivity, shuffled } from '../../sandbox';
import { desire_jackpot, desire_init as init } from './tables';

const jackpot = desire_jackpot[1]!;
const LISTS = [jackpot.regiona, jackpot.regionb, jackpot.regionc, jackpot.regiond];
const choices = (region: number): Pairs => pairs(LISTS[region - 1]!.replaceAll(',', ':'));
const PRICES = init.consume.value.split(',').map(entry => Number(entry.split(':')[1]));
const BOARD_SIZE = 12;
/** The four lamps can show none to four lit ones. */
const LAMP_STATES = 5;

const boardOf = (chosen: Record<string, number[]>): Pairs =>
  Object.entries(chosen).flatMap(([region, indexes]) => indexes.map(index => choices(Number(region))[index]!));

const reward = (draws: string) =>
  pairs(
    jackpot.frequency
      .split(';')
      .find(entry => entry.startsWith(`${draws},`))
      ?.split(',')[1] ?? '',
  );

export const answers: Answers = serveActivity(
  10_121,
  // Version, indexes of chosen prizes by region, the board, won prizes, number of draws, and claimed rewards for draws.
  () => ({ ver: 1, c: {}, f: [], h: [], t: 0, tr: [] }),
  {
    6130: ({ c }, { type, orders }) => ({ c: { ...c, [type]: orders.split(',').map(Number) } }),
    6131({ c }) {
      const board = boardOf(c);
      return board.length === BOARD_SIZE ? { f: shuffled(board) } : CONDITION_NOT_MET;
    },
    6132({ f, h, t }, _, player) {
      const price = PRICES[t];
      if (price === undefined || !f.length) return CONDITION_NOT_MET;
      if (price && !take(player, [{ k: Number(init.coupon.value), v: price }])) return NOT_ENOUGH;
      const left: Pairs = [...f];
      for (const { k, v } of h)
        left.splice(
          left.findIndex(prize => prize.k === k && prize.v === v),
          1,
        );
      const won = pickRandom(left);
      return { h: [...h, won], t: t + 1, ob: grant(player, [won]), news: { jj: [won], yp: (t + 1) % LAMP_STATES } };
    },
    6133: (activity, { target }, player) =>
      giveOnce(activity, 'tr', target, activity['t'] >= Number(target) && reward(target), player),
  },
);
