import type { Player } from '../../../sandbox/answers';
import { until, untilMidnight } from '../../../sandbox/life';
import { isNew } from '../../../sandbox/player';
import { GOAL } from '../../../sandbox/progress';
import { activityOf } from '../sandbox';
import { changedStatesOf, trackGoals } from '../tasks/sandbox';

interface Mission {
  id: number;
  tabs: number;
  value: number;
}

const DAILY = 1;

/**
 * Returns the initial states of a game's missions: daily ones, and ones for the whole activity. `kinds` contains what
 * each of them counts, and `field` names the activity's field with their states.
 */
export function missionsOf(
  activity: number,
  table: Record<string, Mission>,
  kinds: Record<number, number>,
  field: string,
  { isTimed = false } = {},
) {
  const rows = Object.values(table);
  trackGoals(
    activity,
    rows.map(({ id, value }) => ({ id, kind: kinds[id]!, value })),
    changedStatesOf('sm'),
    field,
  );
  const loginProgress = ({ id }: Mission): number => Number(kinds[id] === GOAL.LOGIN);
  const newState = (player: Player, { id, tabs, value }: Mission, p: number) => {
    // `p`: progress, `f`: 1 when completed, `r`: 1 when claimed.
    const state = { id, p, f: Number(p >= value), r: 0 };
    const left = () => (tabs === DAILY ? untilMidnight() : until(activityOf(player, activity)?.until ?? 0));
    return isTimed ? Object.defineProperty(state, 'cd', { enumerable: true, get: left }) : state;
  };
  const byId = (states: ReturnType<typeof newState>[]) => Object.fromEntries(states.map(state => [state.id, state]));
  return {
    /** Returning players have completed some missions, and started others. */
    begin: (player: Player) =>
      byId(
        rows.map((row, index) => {
          const done = index % 3 ? Math.floor(row.value / 2) : row.value;
          return newState(player, row, isNew(player) ? loginProgress(row) : done);
        }),
      ),
    /** Resets the daily missions. Logging in completes some of them. */
    nextDay: (player: Player) =>
      byId(rows.filter(({ tabs }) => tabs === DAILY).map(row => newState(player, row, loginProgress(row)))),
  };
}
