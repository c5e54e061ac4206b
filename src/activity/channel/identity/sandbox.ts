import { pairs } from '../../../../sandbox/player';
import { giveOnce, serveActivity } from '../../sandbox';
import { activity_base } from './tables';

/** Rewards in the first version of activity 10042. */
const REWARDS = activity_base[1_004_201]!.otherparam.split('|').map(pairs);

export const answers = serveActivity(10_042, () => ({ take: [] }), {
  2175: (activity, { target }, player) => giveOnce(activity, 'take', target, REWARDS[target] ?? false, player),
});
