import type { Answers, Player } from '../../../../sandbox/answers';
import { placeOn, rankByCount } from '../../../../sandbox/board';
import { grant, isNew, multiply, type Pairs, pairs, pickRandom, take } from '../../../../sandbox/player';
import { GOAL, progressByGoal, recordAction } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { mailLetter } from '../../../social/mail/sandbox';
import { activityOf, giveOnce, mailRankRewards, onActivityEnd, serveActivity } from '../../sandbox';
import { missionsOf } from '../sandbox';
import { activity_base, richman_base, richman_mission } from './tables';

const ID = 10_092;
const [CONTROLLED, ORDINARY] = [44, 45];
const CELLS = 38;
const base = richman_base[1]!;
const [GOLD_PRICE] = pairs(base.price);

const cellsOf = (type: number): number[] => base.lattice.split('|')[type - 1]!.slice(2).split(';').map(Number);
const PRIZES = pairs('2:20000;30201:5;30205:5;30004:3;30101:1;30006:1;2:50000;30201:10;1:10;30006:2');
const RARE_PRIZES = pairs('1:100;30006:7;30101:4;5:90;30006:7');

const prizesByCell = Object.fromEntries([
  ...cellsOf(2).map((cell, index) => [cell, [PRIZES[index % PRIZES.length]!]]),
  ...cellsOf(3).map((cell, index) => [cell, [RARE_PRIZES[index]!]]),
]) as Record<string, Pairs>;
const multipliersByCell = Object.fromEntries(cellsOf(4).map((cell, index) => [cell, [2, 3, 2, 5][index]!]));

/** Goals that only this activity has. */
const [LAPS, DICE] = [ID * 10, ID * 10 + 1];
progressByGoal[LAPS] = player => activityOf(player, ID)?.['c'] ?? 0;

const missions = missionsOf(
  ID,
  richman_mission,
  {
    1: GOAL.LOGIN,
    2: GOAL.QUICK_CAMPAIGN,
    3: GOAL.DRAW,
    4: GOAL.ERRAND,
    5: GOAL.LEVEL,
    11: LAPS,
    12: LAPS,
    13: DICE,
    14: GOAL.SPENDING,
  },
  'ms',
);

/** Moves the player. Each roll wins the prize of its last cell. A multiplier counts for the next prize. */
function roll(activity: any, faces: number[], player: Player) {
  let { p, c, f, rate = 1 } = activity;
  // Changed tasks are pushed after the reply.
  queueMicrotask(() => recordAction(player, DICE, faces.length));
  const ob: Pairs = [];
  for (const face of faces) {
    const next = p + face;
    if (next > CELLS) {
      c++;
      f = [];
    }
    p = ((next - 1) % CELLS) + 1;
    if (f.includes(p)) continue;
    if (multipliersByCell[p]) rate = multipliersByCell[p]!;
    else if (prizesByCell[p]) {
      ob.push(...multiply(prizesByCell[p]!, rate));
      rate = 1;
    } else continue;
    f = [...f, p];
  }
  return { p, c, f, rate, nb: faces, ob: grant(player, ob) };
}

const FACES = [1, 2, 3, 4, 5, 6];
const die = () => pickRandom(FACES);

export const startingItems = { [CONTROLLED]: 3, [ORDINARY]: 26 };

const RANKING = 40;
/** Laps needed for the first place. */
const TOP_LAPS = 66;
rankByCount(RANKING, 'p', TOP_LAPS, progressByGoal[LAPS]);
mailRankRewards(ID, activity_base, base.rank, RANKING);
/** Additional rewards at the end: for a place with enough laps, and for everyone with at least one lap. */
onActivityEnd(ID, ({ c }, player) => {
  const place = placeOn(player, RANKING);
  const band = base.rank.split('|').findIndex(prizes => place <= Number(prizes.split(/[-,]/)[1]));
  const [, laps, extra] = base.award.split('|')[band]?.split(',') ?? [];
  if (extra && c >= Number(laps))
    mailLetter(player, '行军棋达标奖励', `主公已走满${laps}圈，特奉上奖励。`, pairs(extra));
  if (c) mailLetter(player, '行军棋完赛奖励', '主公走完了棋盘，特奉上奖励。', pairs(base.reward));
});

export const answers: Answers = serveActivity(
  ID,
  /** `c`: completed laps, `cr`: those already rewarded, `f`: emptied cells, `mf` and `mt`: prizes and multipliers. */
  player => ({
    p: 1,
    nb: [],
    c: isNew(player) ? 0 : 4,
    cr: [],
    f: [],
    mf: prizesByCell,
    mt: multipliersByCell,
    ms: missions.begin(player),
  }),
  {
    2277(activity, { ty }, player) {
      const missing = Math.max(0, ty - (player.holdings.get(ORDINARY) ?? 0));
      const price = [
        { k: ORDINARY, v: ty - missing },
        { k: GOLD_PRICE!.k, v: GOLD_PRICE!.v * missing },
      ];
      return take(player, price) ? roll(activity, Array.from({ length: ty }, die), player) : NOT_ENOUGH;
    },
    2278: (activity, { target }, player) =>
      FACES.includes(target) && take(player, [{ k: CONTROLLED, v: 1 }]) ? roll(activity, [target], player) : NOT_ENOUGH,
    2279(activity, { target }, player) {
      const reward = base.extreward.split(';').find(entry => entry.startsWith(`${target},`));
      const earned = activity['c'] >= target && pairs(reward?.split(',')[1] ?? '');
      const { ob, ...given } = giveOnce(activity, 'cr', target, earned, player);
      return { ...given, gy: ob };
    },
    2280(activity, { target }, player) {
      const task = activity['ms'][target];
      if (!task?.f || task.r) return CONDITION_NOT_MET;
      const done = { [target]: { ...task, r: 1 } };
      activity['ms'] = { ...activity['ms'], ...done };
      return { gy: grant(player, pairs(richman_mission[target]!.reward)), news: { sm: done } };
    },
    2281: ({ p }) => ({ p }),
  },
  ({ ms }, player) => ({ ms: { ...ms, ...missions.nextDay(player) } }),
);
