import type { Answers } from '../../../../sandbox/answers';
import { grant, pairs, pickRandom, take } from '../../../../sandbox/player';
import { GOAL, progressByGoal, recordAction } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { activityOf, serveActivity } from '../../sandbox';
import { missionsOf } from '../sandbox';
import { door_information, door_manage, door_mission } from './tables';

const ID = 10_097;
const [ticket = 0] = door_manage[1]!.frequency.split(';').map(Number);
const [pass = '', price = ''] = door_manage[1]!.price.split(',');
const TOP = Object.keys(door_information).length;
/** How many floors an unknown door leads up or down. All entries are equally likely. */
const LEAPS = [1, 1, 2, 2, 3, 1, -1, -1, -2, -1];

/** Goals that only this activity has: the highest floor, and the number of passed doors. */
const [HEIGHT, DOORS] = [ID * 10, ID * 10 + 1];
progressByGoal[HEIGHT] = player => activityOf(player, ID)?.['top'] ?? 0;

const missions = missionsOf(
  ID,
  door_mission,
  { 1: GOAL.LOGIN, 2: GOAL.QUICK_CAMPAIGN, 3: GOAL.DRAW, 4: GOAL.LEVEL, 11: HEIGHT, 12: HEIGHT, 13: DOORS },
  'm',
  { isTimed: true },
);

const arrive = ({ top }: { [field: string]: any }, t: number) => ({ t, top: Math.max(top, t) });

export const startingItems = { [ticket]: 6, [Number(pass)]: 3 };

export const answers: Answers = serveActivity(
  ID,
  player => ({ t: 0, top: 0, m: missions.begin(player) }),
  {
    2288(activity, { target }, player) {
      const floor = door_information[target];
      if (activity['t'] || !floor?.switch) return CONDITION_NOT_MET;
      const [needed] = pairs(floor.admission);
      const missing = Math.max(0, (needed?.v ?? 0) - (player.holdings.get(Number(pass)) ?? 0));
      const cost = [
        { k: ticket, v: 1 },
        ...(needed ? [{ k: needed.k, v: needed.v - missing }] : []),
        ...pairs(price).map(({ k, v }) => ({ k, v: v * missing })),
      ];
      return take(player, cost) ? arrive(activity, target) : NOT_ENOUGH;
    },
    2289(activity, { ty }, player) {
      const { t } = activity as unknown as { t: number };
      if (!t) return CONDITION_NOT_MET;
      // `ty` is 0 for the exit.
      if (ty) {
        // Changed tasks are pushed after the reply.
        queueMicrotask(() => recordAction(player, DOORS));
        return arrive(activity, Math.min(TOP, Math.max(1, t + pickRandom(LEAPS))));
      }
      return { t: 0, ob: grant(player, pairs(door_information[t]!.reward)) };
    },
    2290(activity, { taskId }, player) {
      const task = activity['m'][taskId];
      if (!task?.f || task.r) return CONDITION_NOT_MET;
      task.r = 1;
      return { ob: grant(player, pairs(door_mission[taskId]!.reward)), news: { sm: { [taskId]: task } } };
    },
  },
  ({ m }, player) => ({ m: { ...m, ...missions.nextDay(player) } }),
);
