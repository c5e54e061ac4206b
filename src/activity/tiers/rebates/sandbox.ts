import type { Answers } from '../../../../sandbox/answers';
import { pairs } from '../../../../sandbox/player';
import { countsPayments, giveOnce, host } from '../../sandbox';

/** Jump to where the amounts can be reached. */
const RECHARGE = 1000;

/** Amounts to recharge and what each brings; any that was reached is claimed once. */
function rebate(
  id: number,
  claim: number,
  recharge: number,
  tiers: Record<number, string>,
  ar: number[] = [],
): Answers {
  const register = Object.fromEntries(Object.entries(tiers).map(([amount, items]) => [amount, pairs(items)]));
  countsPayments(id);
  return host(id, () => ({ recharge, ar, vo: { register, linked: RECHARGE } }), {
    [claim](activity, { target }, player) {
      return giveOnce(activity, 'ar', target, activity.recharge >= target && activity.vo.register[target], player);
    },
  });
}

export const answers: Answers = {
  ...rebate(
    10_040,
    2172,
    680,
    {
      60: '1:300;30201:20',
      300: '1:1500;30202:10;30004:20',
      680: '1:3400;30203:2;30302:5',
      1280: '30208:10;30102:8;2:500000',
      3280: '50004:1;30205:200;1:8000',
      6480: '20204:1;30204:60;1:20000',
    },
    [60],
  ),
  ...rebate(10_075, 2229, 98, {
    6: '2:100000',
    98: '1:500;30301:10',
    198: '30302:6;30101:20',
    648: '31303:50;1:3000',
  }),
  ...rebate(10_096, 2285, 0, { 30: '14:500;2:80000', 128: '30205:60;1:600', 328: '72004:20;1:1600' }),
  ...rebate(10_128, 6150, 2000, {
    500: '5:60',
    1000: '5:150;30207:10',
    2000: '5:400;30207:30',
    5000: '60004:1;5:1200',
  }),
};
