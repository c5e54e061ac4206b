import { grant, pairs } from '../../../../sandbox/player';
import { ALREADY_CLAIMED } from '../../../../sandbox/refusals';
import { serveActivity } from '../../sandbox';

const reward = pairs('1:200;30101:5;30201:10');

export const answers = serveActivity(10_033, () => ({ take: false, reward }), {
  2167: ({ take }, _, player) => (take ? ALREADY_CLAIMED : { take: true, ob: grant(player, reward) }),
});
