import { numbered } from '../../../../resource/config/_rows';
import { now, until } from '../../../../sandbox/life';
import { grant, isNew, pairs } from '../../../../sandbox/player';
import { GOAL } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { DAY_MS } from '../../../engine/time';
import { GENERALS_JUMP, RECRUITING_JUMP, SWEEP_JUMP, WORKSHOP_JUMP } from '../../../ui/jumps';
import { giveOnce, serveActivity } from '../../sandbox';
import { changedStatesOf, trackGoals } from '../sandbox';
import { activity_base } from './tables';

const ID = 10_113;

/** Tasks, with the progress of a returning player. */
const TASKS: [desc: string, kind: number, value: number, progress: number, reward: string, linked: number][] = [
  ['快速征战{1}次（{0}/{1}）', GOAL.QUICK_CAMPAIGN, 10, 10, '30201:20;2:50000', SWEEP_JUMP],
  ['招募武将{1}次（{0}/{1}）', GOAL.DRAW, 10, 10, '30101:3;1:200', RECRUITING_JUMP],
  ['武将升级{1}次（{0}/{1}）', GOAL.LEVEL, 30, 12, '30202:5;3:40000', GENERALS_JUMP],
  ['合成装备{1}次（{0}/{1}）', GOAL.MERGE, 20, 6, '30204:5;1:300', WORKSHOP_JUMP],
];
/** Points for each task. */
const POINTS = 100;

const vo = numbered(TASKS.map(([desc, , value, , reward, linked]) => ({ desc, value, reward: pairs(reward), linked })));
const chests = new Map(
  String(Object.values(activity_base)[0]!.otherparam)
    .replace('#', '')
    .split('|')
    .map(entry => entry.split(','))
    .map(([at, items]) => [Number(at), pairs(items!)]),
);

const tasksOf = (isReturning: boolean) =>
  Object.fromEntries(
    TASKS.map(([, , value, progress], index) => {
      const [id, p] = [index + 1, isReturning ? progress : 0];
      const end = now() + DAY_MS * id;
      return [
        id,
        {
          id,
          p,
          f: Number(p >= value),
          r: 0,
          get cd() {
            return until(end);
          },
        },
      ];
    }),
  );

trackGoals(
  ID,
  TASKS.map(([, kind, value], index) => ({ id: index + 1, kind, value })),
  changedStatesOf('sm'),
  'm',
);

export const answers = serveActivity(
  ID,
  // States of the tasks, points, and opened chests.
  player => ({ vo, m: tasksOf(!isNew(player)), a: isNew(player) ? 0 : 420, re: isNew(player) ? [] : [150] }),
  {
    6118(activity, { taskId }, player) {
      const state = activity['m'][taskId];
      if (!state?.f || state.r) return CONDITION_NOT_MET;
      activity['m'] = { ...activity['m'], [taskId]: { ...state, r: 1 } };
      return { sm: { [taskId]: { r: 1 } }, a: activity['a'] + POINTS, ob: grant(player, vo[taskId]!.reward) };
    },
    6119(activity, { ty }, player) {
      const { ob: gy, ...reply } = giveOnce(activity, 're', ty, activity['a'] >= ty && chests.get(ty)!, player);
      return { ...reply, gy };
    },
  },
);

export const viewArgs = { 50602: '350' };
