import { grant, pairs, take } from '../../../../sandbox/player';
import { SHORT, UNMET } from '../../../../sandbox/refusals';
import { sells } from '../../../account/recharge/sandbox';
import { heldBy, host, pushChange } from '../../sandbox';

const ID = 10_105;

type Line = [name: string, price: string | number, reward: string];

/** A price is money where it is a number. */
const STAGES: Line[][] = [
  [
    ['军粮心愿', '1:100', '30201:20;2:100000'],
    ['经验心愿', '1:100', '30101:10;2:50000'],
    ['兵甲心愿', '1:100', '30202:3;30004:5'],
  ],
  [
    ['突破心愿', 6, '30204:3;1:60'],
    ['招募心愿', 6, '30102:3;1:60'],
    ['神器心愿', 6, '30203:1;1:60'],
  ],
  [
    ['将魂心愿', '1:600', '30202:10;30004:10'],
    ['兵书心愿', '1:600', '30204:6;30101:20'],
  ],
  [
    ['名将心愿', 30, '30104:1;1:300'],
    ['宝库心愿', 30, '30203:3;1:300'],
    ['富甲心愿', 30, '2:2000000;1:300'],
  ],
];

const packs = STAGES.flatMap((lines, index) =>
  lines.map(([name, cost, reward], place) => {
    const [stage, taskId] = [index + 1, (index + 1) * 100 + place + 1];
    if (typeof cost === 'string') return { taskId, stage, name, price: cost, reward };
    const pid = `r${870 + index * 3 + place}`;
    sells(pid, {
      ...{ n: name, p: cost, during: ID },
      may: player => !heldBy(player, ID)?.['b'][stage],
      paid(player) {
        pushChange(player, ID, ({ b }) => ({ b: { ...b, [stage]: taskId } }));
        return pairs(reward);
      },
    });
    return { taskId, stage, name, pid, reward };
  }),
);
const packOf = (id: number) => packs.find(({ taskId }) => taskId === id);

export const answers = host(
  ID,
  () => ({ vo: Object.fromEntries(packs.map(pack => [pack.taskId, pack])), c: {}, b: {} }),
  {
    6095: (_, { tids }) => ({
      c: Object.fromEntries(
        String(tids)
          .split(':')
          .map(id => [packOf(Number(id))?.stage, Number(id)]),
      ),
    }),
    6096({ b, c }, { tid }, player) {
      const pack = packOf(tid);
      if (!pack?.price || c[pack.stage] !== tid || b[pack.stage]) return UNMET;
      if (!take(player, pairs(pack.price))) return SHORT;
      return { b: { ...b, [pack.stage]: tid }, ob: grant(player, pairs(pack.reward)) };
    },
  },
);
