import { numbered } from '../../../../resource/config/_rows';
import type { Player } from '../../../../sandbox/answers';
import { untilMidnight } from '../../../../sandbox/life';
import { isNew, pairs, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { DAY_MS } from '../../../engine/time';
import { giveOnce, runsFor, serveActivity } from '../../sandbox';

const REWARDS = ['1:60;30201:10', '30101:3;2:100000', '1:200;30202:5'];
const REMEDY = pairs('1:80');

const byDay = <T>(value: (index: number) => T) => numbered(REWARDS.map((_, index) => value(index)));

const start = (player: Player) => ({
  day: isNew(player) ? 1 : 2,
  // Claimed days, and whether the activity is shown.
  r: [],
  gy: 1,
  ...runsFor(REWARDS.length),
  get cd(): number {
    return Math.max(0, REWARDS.length - this.day) * DAY_MS + untilMidnight();
  },
  vo: { reward: byDay(index => pairs(REWARDS[index]!)), remedy: byDay(() => REMEDY) },
});

export const answers = serveActivity(
  10_072,
  start,
  {
    2228(activity, { rd }, player) {
      const { day, r, vo } = activity as typeof activity & { day: number; r: number[]; vo: any };
      const reward = rd <= day && vo.reward[rd];
      if (reward && !r.includes(rd) && rd < day && !take(player, vo.remedy[rd])) return NOT_ENOUGH;
      return giveOnce(activity, 'r', rd, reward, player);
    },
  },
  ({ day }) => ({ day: day + 1, gy: Number(day < REWARDS.length) }),
);
