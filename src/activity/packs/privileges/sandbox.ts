import { grant, pairs, take } from '../../../../sandbox/player';
import { SHORT, UNMET } from '../../../../sandbox/refusals';
import { sells } from '../../../account/recharge/sandbox';
import { SWEEP_PRIVILEGE, tellCampaign } from '../../../idle/sandbox';
import { heldBy, host, pushChange } from '../../sandbox';

const ID = 10_003;
const DAY = 86_400;
const MONTH = 30 * DAY;
const FOR_EVER = -1;

type Cost = { pr: { k: number; v: number } } | { p: number };

const PRIVILEGES: [name: string, words: string, picture: string, cost: Cost, reward: string, time: number][] = [
  ['征战特权', '每日多两次免费征战', 'boots', { p: 30 }, '1:300;30201:20', MONTH],
  ['至尊特权', '征战收益永久提升一成', 'crown', { p: 98 }, '1:980;30203:1', FOR_EVER],
  ['行商特权', '商店每日多刷新两次', 'coins', { pr: { k: 1, v: 300 } }, '2:300000;30101:5', 7 * DAY],
  ['藏书特权', '兵书研读加快一成', 'book', { pr: { k: 1, v: 1200 } }, '30204:5;30102:5', FOR_EVER],
];

const bought = (id: number) => (activity: { [own: string]: any }) => ({
  gift: { ...activity['gift'], [id]: PRIVILEGES[id - 101]![5] },
});

const vo = Object.fromEntries(
  PRIVILEGES.map(([n, de, picture, cost, reward], index) => {
    const id = 101 + index;
    const re = pairs(reward);
    const pid = `r${851 + index}`;
    if ('p' in cost)
      sells(pid, {
        ...{ n, p: cost.p },
        may: player => !heldBy(player, ID)?.['gift'][id],
        paid(player) {
          pushChange(player, ID, bought(id));
          if (id === SWEEP_PRIVILEGE) tellCampaign(player);
          return re;
        },
      });
    return [id, { n, de, bt: `item_${picture}_png`, la: '', lv: 1, re, ...('p' in cost ? { pid } : cost) }];
  }),
);

export const answers = host(
  ID,
  () => ({ vo, gift: {}, red: 1 }),
  {
    2110(activity, { target }, player) {
      const pack = vo[target];
      if (!pack || !('pr' in pack) || activity['gift'][target]) return UNMET;
      if (!take(player, [pack.pr!])) return SHORT;
      return { ...bought(target)(activity), ob: grant(player, pack.re) };
    },
    2275: () => ({ red: 0 }),
  },
  ({ gift }) => ({
    gift: Object.fromEntries(
      Object.entries<number>(gift)
        .map(([id, time]) => [id, time === FOR_EVER ? time : time - DAY] as const)
        .filter(([, time]) => time === FOR_EVER || time > 0),
    ),
  }),
);
