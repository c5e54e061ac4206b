import { untilMidnight } from '../../../../sandbox/life';
import { grant, multiply, pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { RECHARGE_JUMP } from '../../../ui/jumps';
import { onPayment, serveActivity, unclaimedRewards } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_118;

const TIERS: [amount: number, reward: string, limit: number][] = [
  [6, '1:60;2:30000', 3],
  [30, '1:200;30201:10', 3],
  [68, '30101:5;1:400;2:180000', 2],
  [128, '30203:1;30102:3;1:700', 2],
  [328, '30207:3;30204:10;1:1800', 1],
  [648, '30208:5;30102:5;1:3600', -1],
];

const reward = TIERS.map(([amount, items, limit], index) => [index + 1, amount, items, limit].join()).join('|');

onPayment(ID, ({ mf }, price) => {
  const id = TIERS.findIndex(([amount]) => amount === price) + 1;
  const [, , limit = 0] = TIERS[id - 1] ?? [];
  const times = mf[id] ?? 0;
  return id && (limit < 0 || times < limit) ? { mf: { ...mf, [id]: times + 1 } } : {};
});

unclaimedRewards(
  ID,
  activity_base,
  ({ mf, mr }) =>
    TIERS.flatMap(([, items], index) => multiply(pairs(items), (mf[index + 1] ?? 0) - (mr[index + 1] ?? 0))),
  { daily: true },
);

export const answers = serveActivity(
  ID,
  () => ({
    // Payments that count, and claimed rewards, by tier.
    mf: {},
    mr: {},
    red: 0,
    get cd() {
      return untilMidnight();
    },
    vo: { reward, linked: RECHARGE_JUMP },
  }),
  {
    6124({ mf, mr }, { id }, player) {
      const claimed = mr[id] ?? 0;
      if (claimed >= (mf[id] ?? 0)) return CONDITION_NOT_MET;
      return { mr: { ...mr, [id]: claimed + 1 }, ob: grant(player, pairs(TIERS[id - 1]![1])) };
    },
    6125: () => ({ red: 0 }),
  },
  () => ({ mf: {}, mr: {} }),
);
