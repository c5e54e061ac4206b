import type { Player } from '../../../sandbox/answers';
import type { boards } from '../../../sandbox/board';
import { activityOf } from '../sandbox';

type Ranking = (typeof boards)[number];

interface Ranked {
  /** Place, name, value and look. */
  r: number;
  n: string;
  p: number;
  as: { as: number };
}

/** State of an activity that is over but still shown. */
const OVER = 2;

const lastRankingsOf = (player: Player): Record<number, ReturnType<Ranking>> => (player.state['last rankings'] ??= {});

/** Returns a ranking that no longer changes after the end of an activity, so that it matches the mailed prizes. */
export const untilEndOf =
  (id: number, ranking: Ranking): Ranking =>
  player => {
    const lastRankings = lastRankingsOf(player);
    if (activityOf(player, id)?.actState !== OVER || !lastRankings[id]) lastRankings[id] = ranking(player);
    return lastRankings[id];
  };

/** Returns the leaders as a showcase needs them, all rows of the ranking (`as`), and the player's own row. */
export function rankingOf(player: Player, ranking: Ranking) {
  const { as, me } = ranking(player) as { as: Ranked[]; me: Ranked };
  // Names and values of the first three, and the look of the first.
  const [fr, sr, tr] = as.map(({ n: k, p: v }) => ({ k, v }));
  return { leaders: { fr, sr, tr, gy: as[0]!.as }, as, me };
}
