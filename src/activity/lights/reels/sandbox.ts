import type { Answers } from '../../../../sandbox/answers';
import { grant, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { serveActivity } from '../../sandbox';
import { othersWin, randomName } from '../sandbox';

const GOLD = 1;
/** Required rank, cost, and lowest and highest return. */
const INVESTMENTS = [
  [0, 100, 110, 200],
  [0, 300, 330, 500],
  [1, 500, 550, 800],
  [2, 1000, 1100, 1500],
  [3, 2000, 2200, 2900],
  [5, 5000, 5500, 7000],
  [8, 10_000, 11_000, 13_500],
] as const;
const rich = INVESTMENTS.map(([vip, cost, from, to], index) => `${index + 1},${vip},${cost},${from}-${to}`).join('|');

const MAX_RECORDS = 30;

/** Records a player's return. The newest comes first. */
function addRecord({ r }: { [field: string]: any }, k: string, v: number): object {
  r.unshift({ k, v });
  r.splice(MAX_RECORDS);
  return { sr: { k, v } };
}

const between = (from: number, to: number): number => from + Math.floor(Math.random() * (to - from + 1));
const randomReturn = () => between(110, 2900);

othersWin(10_125, activity => addRecord(activity, randomName(), randomReturn()));

export const answers: Answers = serveActivity(
  10_125,
  () => ({
    vo: { rich },
    // Number of investments made, how many records are kept, and the records.
    n: 0,
    mr: MAX_RECORDS,
    r: Array.from({ length: 12 }, () => ({ k: randomName(), v: randomReturn() })),
  }),
  {
    6141(activity, _, player) {
      const { n } = activity;
      const investment = INVESTMENTS[n];
      if (!investment || (player.state['vip']?.vip ?? 0) < investment[0]) return CONDITION_NOT_MET;
      const [, cost, from, to] = investment;
      if (!take(player, [{ k: GOLD, v: cost }])) return NOT_ENOUGH;
      const v = between(from, to);
      return { n: n + 1, ob: grant(player, [{ k: GOLD, v }]), news: addRecord(activity, player.record.n, v) };
    },
  },
);
