import { grant, pairs, take } from '../../../../sandbox/player';
import { SHORT, UNMET } from '../../../../sandbox/refusals';
import { host, runsFor } from '../../sandbox';

const PACKS: [total: number, full: number, price: number, reward: string][] = [
  [6, 300, 0, '30101:5;2:50000;30201:10'],
  [30, 600, 100, '30204:2;30101:10;30201:30'],
  [98, 1200, 200, '30202:10;30102:3;2:200000'],
  [198, 2000, 300, '30203:1;30204:4;30004:10'],
  [328, 3000, 450, '30203:2;30104:1;30102:6'],
  [648, 6000, 900, '30203:4;30104:2;2:1000000'],
  [998, 9000, 1200, '30104:4;30203:6;30204:10'],
  [1998, 18_000, 2000, '30104:8;30203:12;30102:20'],
];

const vo = Object.fromEntries(
  PACKS.map(([rc, full, price, reward], index) => {
    const id = index + 1;
    return [id, { id, rc, disPr: { k: 1, v: price }, orgPr: { k: 1, v: full }, re: pairs(reward) }];
  }),
);

export const answers = host(10_001, () => ({ vo, cs: [], reds: { 1: 1, 2: 1 }, ...runsFor() }), {
  2108({ vo, cs }, { target }, player) {
    const pack = vo[target];
    if (!pack || pack.rc > player.record.r || cs.includes(target)) return UNMET;
    if (pack.disPr.v && !take(player, [pack.disPr])) return SHORT;
    return { cs: [...cs, target], ob: grant(player, pack.re) };
  },
  // One at a time.
  2261({ reds }) {
    const [first] = Object.keys(reds).filter(id => reds[id]);
    return { reds: first ? { ...reds, [first]: 0 } : reds };
  },
});
