import { pairs } from '../../../../sandbox/player';
import { giveOnce, host } from '../../sandbox';

const REWARDS = ['1:60;30201:10', '30101:3', '1:120;30204:2', '30102:2', '30202:3;1:200'];
const FINAL = pairs('30203:2;1:888;30102:5');

/** `activity change 10035 money=30 stDay=3` on the console is a day's recharge. */
export const answers = host(
  10_035,
  () => ({
    ...{ drawDays: [1], stDay: 2, needDay: REWARDS.length, money: 12, condition: 30, reward: FINAL },
    register: Object.fromEntries(REWARDS.map((items, index) => [index + 1, pairs(items)])),
  }),
  {
    2156: (days, { target }, player) =>
      giveOnce(days, 'drawDays', target, target > 0 && target <= days.stDay && days.register[target], player),
    2157: (days, _, player) => giveOnce(days, 'drawDays', 0, days.stDay >= days.needDay && FINAL, player),
  },
);
