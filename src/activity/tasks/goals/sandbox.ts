import type { Answers, Player } from '../../../../sandbox/answers';
import { grant, isNew, type Pairs, pairs, take } from '../../../../sandbox/player';
import { GOAL } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import {
  BATTLEFIELD_JUMP,
  DAILY_TASKS_JUMP,
  GENERALS_JUMP,
  RECRUITING_JUMP,
  SIGN_IN_JUMP,
  SWEEP_JUMP,
  WORKSHOP_JUMP,
} from '../../../ui/jumps';
import { priced } from '../../packs/sandbox';
import { activityOf, giveOnce, runsFor, serveActivity } from '../../sandbox';
import { allStatesOf, trackGoals } from '../sandbox';

const ID = 10_012;
const DAYS = 7;
/** Ids of the tabs' texts, and links of the goals. */
const [WELFARE, GROWTH, FIGHTS, OFFERS] = [3794, 3795, 3796, 3797];
/** A goal, or an offer with its price in tenths of the reward's value. */
type GoalRow = [tab: number, desc: string, kind: number, target: number, reward: string, link: number, tenths?: number];

/** Offers have no condition except their price. */
const NO_CONDITION = 0;

/** Goals and offers of the first day. The other days have the same ones, with higher targets. */
const FIRST_DAY: GoalRow[] = [
  [WELFARE, '累计登录{0}天', GOAL.DAYS, 1, '1:50;2:20000', SIGN_IN_JUMP],
  [WELFARE, '活跃度达到{0}', GOAL.POINTS, 20, '30101:1;1:30', DAILY_TASKS_JUMP],
  [GROWTH, '武将升级{0}次', GOAL.LEVEL, 10, '30202:2;3:20000', GENERALS_JUMP],
  [GROWTH, '招募武将{0}次', GOAL.DRAW, 3, '30101:2', RECRUITING_JUMP],
  [GROWTH, '合成装备{0}件', GOAL.MERGE, 1, '30201:10', WORKSHOP_JUMP],
  [FIGHTS, '快速征战{0}次', GOAL.QUICK_CAMPAIGN, 5, '30204:2;2:30000', SWEEP_JUMP],
  [FIGHTS, '通关征战第{0}关', GOAL.CLEARED, 6, '30201:15;1:40', BATTLEFIELD_JUMP],
  [OFFERS, '今日免费礼包', NO_CONDITION, 0, '2:30000;30201:5', 0, 0],
  [OFFERS, '招募特惠', NO_CONDITION, 0, '30101:5', 0, 5],
  [OFFERS, '名将特惠', NO_CONDITION, 0, '30101:8;30102:1', 0, 4],
];

const TASKS = Array.from({ length: DAYS }, (_, day) =>
  FIRST_DAY.map(([n, desc, , target, reward, lk, tenths], index) => {
    const v = target * (day + 1);
    return {
      // Id, day, position and text of the tab, target, description, reward, link, old and new price.
      tid: (day + 1) * 100 + index + 1,
      d: day + 1,
      tb: n - WELFARE + 1,
      n,
      v,
      dc: desc.replace('{0}', String(v)),
      rw: pairs(reward),
      lk,
      ...(tenths !== undefined && { op: priced(reward), dp: priced(reward, tenths) }),
    };
  }),
).flat();

const CHESTS: Record<number, Pairs> = {
  5: pairs('1:200;30201:20'),
  15: pairs('30101:10;1:300'),
  30: pairs('30203:2;1:500'),
  45: pairs('30207:5;30102:5'),
  60: pairs('50004:1;1:1000'),
};

type Goal = (typeof TASKS)[number];

/** Free offers can be claimed at once. */
const initialState = ({ tid, dp }: Goal) => ({ id: tid, f: Number(dp?.v === 0), r: 0, p: 0, t: 0 });

/** State on a past day: the player has reached all goals except the seventh, and claimed the first four rewards. */
const pastState = (goal: Goal) => {
  const { f, ...state } = initialState(goal);
  const number = goal.tid % 100;
  const isReached = goal.v > 0 && number !== 7;
  return { ...state, f: Number(f || isReached), r: Number(isReached && number < 5), p: isReached ? goal.v : 0 };
};

/** Goals of future days have no state yet. */
const statesOn = (today: number) =>
  Object.fromEntries(
    TASKS.filter(({ d }) => d <= today).map(goal => [goal.tid, goal.d < today ? pastState(goal) : initialState(goal)]),
  );

/** Opens a chest. The reply contains only this one, while the activity keeps all. */
function openChest({ target }: { target: number }, player: Player): object {
  const activity = activityOf(player, ID);
  if (!activity) return CONDITION_NOT_MET;
  const done = Object.values<{ r: number }>(activity['ms']).filter(({ r }) => r).length;
  const reply = giveOnce(activity, 'cg', target, done >= target && CHESTS[target]!, player);
  if ('state' in reply) return reply;
  activity['cg'] = [...activity['cg'], target];
  return { ...reply, cg: [target] };
}

trackGoals(
  ID,
  TASKS.map(({ tid, v: value }) => ({ id: tid, kind: FIRST_DAY[(tid % 100) - 1]![2], value })),
  allStatesOf('ms'),
);

export const answers: Answers = {
  ...serveActivity(
    ID,
    player => {
      const d = isNew(player) ? 1 : 3;
      // Goals and their states, chests, opened chests, and the current day.
      return { ts: TASKS, ms: statesOn(d), cr: CHESTS, cg: [], d, ...runsFor(DAYS) };
    },
    {
      2121(activity, { tid }, player) {
        const state = activity['ms'][tid];
        const { v, dp, rw } = TASKS.find(task => task.tid === tid)!;
        if (!state || state.r || (v && !state.f)) return CONDITION_NOT_MET;
        if (dp?.v && !take(player, [dp])) return NOT_ENOUGH;
        const um = { ...state, f: 1, r: 1 };
        activity['ms'] = { ...activity['ms'], [tid]: um };
        return { um, ob: grant(player, rw) };
      },
    },
    ({ d, ms }) => (d < DAYS ? { d: d + 1, ms: { ...statesOn(d + 1), ...ms } } : {}),
  ),
  2122: openChest,
};
