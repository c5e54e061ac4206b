import { simulate } from '../../../sandbox/life';
import { pickRandom } from '../../../sandbox/player';
import { people } from '../../../sandbox/world';
import { activityOf } from '../sandbox';

type Activity = NonNullable<ReturnType<typeof activityOf>>;

/** Message type of changes to an activity. */
const ACTIVITY_CHANGED = 2107;
const RUNNING = 1;
const INTERVAL_MS = 60_000;
const MAX_ENTRIES = 30;

export const randomName = (): string => pickRandom(people).name;

/** Adds to a list that keeps only the newest entries. */
export function remember<T>(list: T[], ...news: T[]): void {
  list.push(...news);
  list.splice(0, list.length - MAX_ENTRIES);
}

/** Functions that create other players' prizes, by activity. */
const WINS = new Map<number, (activity: Activity) => object>();

/** Lets other players win prizes in an activity too. `win` records a prize and returns the changes to push. */
export const othersWin = (id: number, win: (activity: Activity) => object): void => void WINS.set(id, win);

simulate('prizes of other players', INTERVAL_MS, player => {
  const [id, win] = pickRandom([...WINS]);
  const activity = activityOf(player, id);
  if (activity?.actState === RUNNING) player.push(ACTIVITY_CHANGED, { id, ...win(activity) });
});
