import { heard } from '../../../../sandbox/player';
import { pushChange } from '../../sandbox';
import { tierList } from '../sandbox';

const ID = 10_082;
const GOLD = 1;
const SHOP = 1000;

heard.push((player, changed) => {
  const spent = changed.filter(({ k, v }) => k === GOLD && v < 0).reduce((sum, { v }) => sum - v, 0);
  if (spent) pushChange(player, ID, ({ pr }) => ({ pr: pr + spent }));
});

export const answers = tierList(ID, {
  ...{ claim: [2250, 'num'], reached: 1200, taken: [200], paid: false, names: ['pr', 'alGift', 'reward'] },
  tiers: {
    200: '2:50000;30201:10',
    1000: '30102:3;2:120000',
    3000: '30203:1;30204:10',
    6000: '30302:4;30205:40',
    12000: '30208:6;30102:10;2:800000',
    30000: '50004:1;30205:200',
  },
  more: { linked: SHOP },
});
