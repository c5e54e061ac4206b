import { simulate } from '../../../sandbox/life';
import { pickRandom } from '../../../sandbox/player';
import { people } from '../../../sandbox/world';
import { heldBy } from '../sandbox';

type Activity = NonNullable<ReturnType<typeof heldBy>>;

const RUNNING = 1;
const EVERY_MS = 60_000;
const KEPT = 30;

export const somebody = (): string => pickRandom(people).name;

/** Adds to a list, which keeps the newest. */
export function remember<T>(list: T[], ...news: T[]): void {
  list.push(...news);
  list.splice(0, list.length - KEPT);
}

/** What somebody wins is noted, and told. */
const WINS = new Map<number, (activity: Activity) => object>();

/** Others win something in an activity as well: `win` notes it, and answers what is new. */
export const othersWin = (id: number, win: (activity: Activity) => object): void => void WINS.set(id, win);

simulate('others win', EVERY_MS, player => {
  const [id, win] = pickRandom([...WINS]);
  const activity = heldBy(player, id);
  if (activity?.actState === RUNNING) player.push(2107, { id, ...win(activity) });
});
