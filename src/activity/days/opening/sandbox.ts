import { numbered } from '../../../../resource/config/_rows';
import { isNew, pairs } from '../../../../sandbox/player';
import { sells } from '../../../account/recharge/sandbox';
import { activityOf, giveOnce, onPayment, pushChange, runsFor, serveActivity, unclaimedRewards } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_086;
const REWARDS = ['1:60;30201:10', '30101:3;2:90000', '1:120;2:240000', '30102:2;4:30000', '1:200;2:480000'];
const FINAL = pairs('30101:16;1:888;30102:2');
/** Amount that must be recharged on a day. */
const CONDITION = 30;

const firstMissed = ({ day, fd }: any): number =>
  REWARDS.map((_, index) => index + 1).find(one => one < day && !fd.includes(one)) ?? 0;

/** Product that completes the first missed day. */
const pid = 'r941';
sells(pid, {
  n: '补领礼包',
  p: CONDITION,
  during: ID,
  may: player => firstMissed(activityOf(player, ID) ?? { fd: [], day: 0 }) > 0,
  paid(player) {
    // A second payment may follow before the bank has confirmed the first one. Then no day may be left.
    pushChange(player, ID, record => {
      const missed = firstMissed(record);
      return missed ? { fd: [...record['fd'], missed] } : {};
    });
    return pairs('1:300');
  },
});

onPayment(ID, ({ day, ms, fd }, price) => {
  const total = (ms[day] ?? 0) + price;
  return { ms: { ...ms, [day]: total }, fd: fd.includes(day) || total < CONDITION ? fd : [...fd, day] };
});

unclaimedRewards(ID, activity_base, ({ fd, dr }) => [
  ...REWARDS.flatMap((reward, index) => (fd.includes(index + 1) && !dr.includes(index + 1) ? pairs(reward) : [])),
  ...(fd.length >= REWARDS.length && !dr.includes(0) ? FINAL : []),
]);

export const answers = serveActivity(
  ID,
  player => ({
    // Current day, days with enough recharged, and the amount recharged on each day.
    ...(isNew(player) ? { day: 1, fd: [], ms: {} } : { day: 3, fd: [1], ms: { 1: CONDITION } }),
    // Days whose rewards have been claimed.
    dr: [],
    red: 1,
    ...runsFor(REWARDS.length),
    vo: {
      day: REWARDS.length,
      condition: CONDITION,
      reward: FINAL,
      pid,
      linked: 1000,
      register: numbered(REWARDS.map(pairs)),
    },
  }),
  {
    2251(activity, { day }, player) {
      const { fd } = activity as any;
      const reward = day ? fd.includes(day) && pairs(REWARDS[day - 1]!) : fd.length >= REWARDS.length && FINAL;
      return giveOnce(activity, 'dr', day, reward, player);
    },
    2254: () => ({ red: 0 }),
  },
  ({ day }) => ({ day: day + 1 }),
);
