import type { Player } from '../../../sandbox/answers';
import { boards } from '../../../sandbox/board';

interface Ranked {
  /** Place, name, value and look. */
  r: number;
  n: string;
  p: number;
  as: object;
}

/** Returns the leaders as a showcase needs them, all rows of the ranking (`as`), and the player's own row. */
export function rankingOf(player: Player, type: number) {
  const { as, me } = boards[type]!(player) as { as: Ranked[]; me: Ranked };
  // Names and values of the first three, and the look of the first.
  const [fr, sr, tr] = as.map(({ n: k, p: v }) => ({ k, v }));
  return { leaders: { fr, sr, tr, gy: as[0]!.as }, as, me };
}
