import { grant, pairs } from '../../../../sandbox/player';
import { ALREADY_CLAIMED } from '../../../../sandbox/refusals';
import { serveActivity } from '../../sandbox';

/** Activities with their claims and rewards. */
const REWARDS: [id: number, claim: number, reward: string][] = [
  [10_051, 2192, '1:200;30101:5;30201:10'],
  [10_115, 6120, '1:200;30102:3;2:50000'],
  [10_116, 6121, '1:300;30202:5;2:80000;30201:20'],
];

export const answers = Object.assign(
  {},
  ...REWARDS.map(([id, claim, items]) => {
    const reward = pairs(items);
    return serveActivity(id, () => ({ take: false, reward }), {
      [claim]: ({ take }, _, player) => (take ? ALREADY_CLAIMED : { take: true, ob: grant(player, reward) }),
    });
  }),
);
