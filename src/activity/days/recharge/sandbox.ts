import { numbered } from '../../../../resource/config/_rows';
import { isNew, pairs } from '../../../../sandbox/player';
import { giveOnce, onPayment, runsFor, serveActivity, unclaimedRewards, unclaimedUpTo } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_035;
const REWARDS = ['1:60;30201:10', '30101:3', '1:120;30204:2', '30102:2', '1:200;2:180000'];
const FINAL = pairs('30203:2;1:888;30102:2');

/** A day counts once, when enough has been recharged. */
onPayment(ID, ({ money, condition, stDay }, price) => ({
  money: money + price,
  stDay: stDay + Number(money < condition && money + price >= condition),
}));

unclaimedRewards(ID, activity_base, ({ drawDays, stDay, needDay, register }) => [
  ...unclaimedUpTo(stDay, register, drawDays),
  ...(stDay >= needDay && !drawDays.includes(0) ? FINAL : []),
]);

export const answers = serveActivity(
  ID,
  player => ({
    ...(isNew(player) ? { drawDays: [], stDay: 0 } : { drawDays: [1], stDay: 2 }),
    money: 0,
    needDay: REWARDS.length,
    condition: 30,
    reward: FINAL,
    ...runsFor(REWARDS.length),
    register: numbered(REWARDS.map(pairs)),
  }),
  {
    2156: (days, { target }, player) =>
      giveOnce(days, 'drawDays', target, target > 0 && target <= days.stDay && days.register[target], player),
    2157: (days, _, player) => giveOnce(days, 'drawDays', 0, days.stDay >= days.needDay && FINAL, player),
  },
  () => ({ money: 0 }),
);
