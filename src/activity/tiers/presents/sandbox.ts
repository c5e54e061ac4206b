import { grant, pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { onPayment, serveActivity, unclaimedRewards } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_022;
const REWARD = pairs('30101:10;30204:5;30203:1;2:200000');
/** Gold for one yuan. */
const GOLD_PER_YUAN = 10;

onPayment(ID, ({ gold }, price) => ({ gold: gold + price * GOLD_PER_YUAN }));

unclaimedRewards(ID, activity_base, ({ gold, req, take }) => (gold < req || take ? [] : REWARD), { daily: true });

export const answers = serveActivity(
  ID,
  () => ({ gold: 0, req: 300, take: false, reward: REWARD }),
  {
    2143: ({ gold, req, take }, _, player) =>
      gold < req || take ? CONDITION_NOT_MET : { take: true, ob: grant(player, REWARD) },
  },
  () => ({ gold: 0, take: false }),
);
