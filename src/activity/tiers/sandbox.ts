import type { Answers } from '../../../sandbox/answers';
import { pairs } from '../../../sandbox/player';
import { countsPayments, giveOnce, host } from '../sandbox';

const DAY = 86_400;
const RECHARGE = 1000;

/** From which total on each is listed, which one earns it, and what it brings. */
const TOTALS: [show: number, money: number, reward: string][] = [
  [0, 60, '1:300;30201:20'],
  [0, 328, '1:1600;30202:10;30004:20'],
  [0, 648, '1:3200;30203:2'],
  [300, 1280, '30208:10;30102:8;2:500000'],
  [1000, 3280, '50004:1;30205:200'],
];
const AMOUNTS: [price: number, reward: string, emblem: string][] = [
  [100, '30101:10;2:80000', 'hd_icon_libao_png'],
  [500, '30204:5;1:200', 'hd_icon_baoxiang_png'],
  [2000, '30203:1;1:800', 'hd_icon_shouchong_png'],
];

countsPayments(10_119, 'tr');
countsPayments(10_122, 'm');
countsPayments(10_065);

const totals = TOTALS.map(([show, money, reward], index) => [index + 1, { show, money, reward: pairs(reward) }]);
const amounts = AMOUNTS.map(([price, reward, icon2], index) => [
  index + 1,
  { taskId: 501 + index, price, name: '累计充值{0}元', reward, icon1: 'hd_banner_10122_png', icon2 },
]);

export const answers: Answers = {
  ...host(
    10_119,
    () => ({
      temp: { reward: Object.fromEntries(totals), exhibition: 50_004, linked: RECHARGE },
      ...{ alGet: [], tr: 328, cd: 2 * DAY },
    }),
    {
      6126(activity, { target }, player) {
        const tier = activity.temp.reward[target];
        return giveOnce(activity, 'alGet', target, activity.tr >= tier?.money && tier.reward, player);
      },
    },
  ),
  ...host(10_122, () => ({ vo: Object.fromEntries(amounts), hg: [], m: 128, cd: 2 * DAY }), {
    6134(activity, { taskId }, player) {
      const key = taskId - 500;
      const tier = activity.vo[key];
      return giveOnce(activity, 'hg', key, activity.m >= tier?.price && pairs(tier.reward), player);
    },
  }),
  ...host(
    10_065,
    () => ({
      ...{ recharge: 100, ar: [30] },
      vo: { register: { 30: pairs('1:100'), 68: pairs('1:340;30101:6'), 128: pairs('1:640;30204:3;30102:2') } },
    }),
    {
      2220: (activity, { target }, player) =>
        giveOnce(activity, 'ar', target, activity.recharge >= target && activity.vo.register[target], player),
    },
  ),
};
