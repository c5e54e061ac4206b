import { grant, pairs, take } from '../../../../sandbox/player';
import { SHORT, UNMET } from '../../../../sandbox/refusals';
import { host } from '../../sandbox';

const PACKS: [level: number, full: number, price: number, reward: string][] = [
  [10, 200, 0, '1:50;30201:10;2:50000'],
  [20, 400, 60, '30101:10;30201:20;2:100000'],
  [30, 800, 120, '30202:5;30102:3;2:200000'],
  [40, 1200, 180, '30204:5;30101:20;30004:10'],
  [50, 2000, 300, '30203:1;30102:8;2:500000'],
  [60, 3000, 450, '30203:2;30204:8;30104:1'],
  [70, 4000, 600, '30203:3;30104:2;2:1000000'],
  [80, 6000, 900, '30203:5;30104:4;30102:20'],
];

const vo = Object.fromEntries(
  PACKS.map(([level, full, price, reward], index) => {
    const cost = (v: number) => [{ k: 1, v }];
    const pack = { taskId: index + 1, level, orgPrice: cost(full), disPrice: cost(price), reward: pairs(reward) };
    return [pack.taskId, pack];
  }),
);

export const answers = host(10_048, () => ({ vo, al: [], red: 1 }), {
  2186({ vo, al }, { taskId }, player) {
    const pack = vo[taskId];
    if (!pack || pack.level > player.record.l || al.includes(taskId)) return UNMET;
    if (!take(player, pack.disPrice)) return SHORT;
    return { al: [...al, taskId], ob: grant(player, pack.reward) };
  },
  2260: () => ({ red: 0 }),
});
