import { numbered } from '../../../../resource/config/_rows';
import { grant, isNew, pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { onPayment, runsFor, serveActivity, unclaimedRewards } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_037;
/** Current day of a returning player. */
const TODAY = 3;
/** Yuan that must be paid on a day. */
const CONDITION = 6;

const REWARDS = [
  '1:100;2:50000',
  '30101:5;30201:10',
  '1:200;2:300000',
  '30102:1;30204:5',
  '30203:1;2:200000',
  '30207:3;1:500',
  '50004:1;30205:100',
];

const register = numbered(REWARDS.map(pairs));
const vo = { register, show: pairs('50004:1;30205:1;30207:1;30203:1'), condition: CONDITION };

onPayment(ID, ({ take, days }, price) => (price >= CONDITION ? { take: { [days]: 0, ...take } } : {}));

unclaimedRewards(ID, activity_base, ({ take }) =>
  Object.entries(take).flatMap(([day, state]) => (state ? [] : (register[Number(day)] ?? []))),
);

export const answers = serveActivity(
  ID,
  player => ({
    // 0 marks a reward that can be claimed, and 1 a claimed one.
    ...(isNew(player) ? { take: {}, days: 1 } : { take: { 1: 1, 2: 0 }, days: TODAY }),
    vo,
    ...runsFor(REWARDS.length),
  }),
  {
    2169({ take }, { target }, player) {
      if (take[target] !== 0) return CONDITION_NOT_MET;
      return { take: { ...take, [target]: 1 }, ob: grant(player, register[target]!) };
    },
  },
  ({ days }) => ({ days: days + 1 }),
);
