import type { Player } from '../../../../sandbox/answers';
import { grant, isNew, itemChangeListeners, multiply, type Pairs, pairs, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sells } from '../../../account/recharge/sandbox';
import { activityOf, pushChange, pushProgress, runsFor, serveActivity, unclaimedRewards } from '../../sandbox';
import { allStatesOf, trackGoals } from '../../tasks/sandbox';
import { activity_base, command_init, command_level, command_monthly, command_weekly } from './tables';

const ID = 10_032;
/** Item that counts as experience. */
const EXP = 54;
const WEEK = 7;
const SEASON = 4 * WEEK;
/** Values of `type` in the requests, for the free track and for the weekly tasks. */
const [FREE, WEEKLY] = [1, 1];

type Rows = typeof command_weekly;
/** Tasks by id: `f` is 1 when completed, `r` when claimed, and `p` is the progress. */
type Tasks = Record<number, { id: number; f: number; r: number; p: number }>;

const LEVELS = Object.values(command_level);

/** Experience that each level needs, added up from the start of the season. */
const TOTAL_EXP = LEVELS.map((_, index) =>
  LEVELS.slice(0, index + 1).reduce((sum, { exp }) => sum + Number(exp.split(':')[1]), 0),
);

/** Returns the tasks' states. `progress` is between 0 and 1 for each task, by default 0. */
const taskStates = (rows: Rows, progress: number[] = []): Tasks =>
  Object.fromEntries(
    Object.values(rows).map(({ id, value }, index) => {
      const p = Math.floor(value * (progress[index] ?? 0));
      return [id, { id, p, f: Number(p >= value), r: 0 }];
    }),
  );

const start = (player: Player) => ({
  /** Day of the season. */
  day: 1,
  pid: command_init['pid']!.value,
  /** 1 after the purchase of the paid track, and the highest level whose paid reward has been claimed. */
  up: 0,
  urd: 0,
  ...runsFor(SEASON),
  ...(isNew(player)
    ? {
        lv: 0,
        exp: 0,
        /** Highest level whose free reward has been claimed, and the weekly and monthly tasks. */
        rd: 0,
        tk: countWeeklyLogin!(taskStates(command_weekly)),
        utk: countMonthlyLogin!(taskStates(command_monthly)),
      }
    : {
        lv: 6,
        exp: TOTAL_EXP[5]! + 40,
        rd: 3,
        tk: taskStates(command_weekly, [0.2, 1, 0.4]),
        utk: taskStates(command_monthly, [0.1, 0.3]),
      }),
});

/** Functions that count the login of a new day in the weekly and in the monthly tasks. */
const [countWeeklyLogin, countMonthlyLogin] = [['tk', command_weekly] as const, ['utk', command_monthly] as const].map(
  ([field, rows]) =>
    trackGoals(
      ID,
      Object.values(rows).map(({ id, type: kind, value }) => ({ id, kind, value })),
      allStatesOf(field),
      field,
    ),
);

const levelAt = (exp: number): number => TOTAL_EXP.filter(needed => needed <= exp).length;

itemChangeListeners.push((player, changed) => {
  const gained = changed.reduce((sum, { k, v }) => (k === EXP && v > 0 ? sum + v : sum), 0);
  if (gained)
    pushProgress(player, ID, ({ exp, lv }) => ({ exp: exp + gained, lv: Math.max(lv, levelAt(exp + gained)) }));
});

const product = command_init['pid']!.value;
sells(product, {
  n: '进阶战令',
  p: 68,
  during: ID,
  may: player => activityOf(player, ID)?.['up'] === 0,
  paid(player) {
    pushChange(player, ID, () => ({ up: 1 }));
    return pairs(command_init['show']!.value);
  },
});

/** Returns all free or all paid rewards between two levels. */
const between = (column: 'reward' | 'added', from: number, to: number): Pairs =>
  LEVELS.slice(from, to).flatMap(row => pairs(row[column]));

unclaimedRewards(ID, activity_base, ({ lv, rd, urd, up }) => [
  ...between('reward', rd, lv),
  ...(up ? between('added', urd, lv) : []),
]);

function takeTask(player: Player, tasks: Tasks, rows: Rows, id: number) {
  const task = tasks[id];
  if (!task?.f || task.r) return undefined;
  const ms = { ...task, r: 1 };
  return { ms, tasks: { ...tasks, [id]: ms }, give: () => grant(player, pairs(rows[id]!.reward)) };
}

export const answers = serveActivity(
  ID,
  start,
  {
    2160(activity, { taskId, type }, player) {
      const [field, rows] = type === WEEKLY ? (['tk', command_weekly] as const) : (['utk', command_monthly] as const);
      const taken = takeTask(player, activity[field], rows, taskId);
      if (!taken) return CONDITION_NOT_MET;
      activity[field] = taken.tasks;
      return { news: { ms: taken.ms }, ob: taken.give() };
    },
    2161({ lv, rd, urd, up }, { type }, player) {
      const [column, from] = type === FREE ? (['reward', rd] as const) : (['added', urd] as const);
      if (lv <= from || (type !== FREE && !up)) return CONDITION_NOT_MET;
      const ob = grant(player, between(column, from, lv));
      return type === FREE ? { rd: lv, ob } : { urd: lv, ob };
    },
    2162({ lv, exp }, { num }, player) {
      const next = lv + num;
      const price = multiply(pairs(command_init['spend']!.value), num);
      if (!(num > 0) || next > LEVELS.length || !take(player, price)) return NOT_ENOUGH;
      // The experience follows in a push of its own.
      queueMicrotask(() => pushChange(player, ID, () => ({ exp: Math.max(exp, TOTAL_EXP[next - 1]!) })));
      return { lv: next };
    },
  },
  activity => {
    const day = activity['day'] + 1;
    const week = day % WEEK === 1 ? taskStates(command_weekly) : activity['tk'];
    return { day, tk: countWeeklyLogin!(week), utk: countMonthlyLogin!(activity['utk']) };
  },
);
