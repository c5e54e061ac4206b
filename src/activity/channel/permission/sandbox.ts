import { grant, pairs } from '../../../../sandbox/player';
import { ALREADY_CLAIMED } from '../../../../sandbox/refusals';
import { serveActivity } from '../../sandbox';
import { activity_base } from './tables';

/** Reward in the first version of activity 10041. */
const REWARD = pairs(activity_base[1_004_101]!.otherparam);

export const answers = serveActivity(10_041, () => ({ take: false }), {
  2173: ({ take }, _, player) => (take ? ALREADY_CLAIMED : { take: true, ob: grant(player, REWARD) }),
});
