import { numbered } from '../../../../resource/config/_rows';
import { grant, pairs, take, times } from '../../../../sandbox/player';
import { SHORT, UNMET } from '../../../../sandbox/refusals';
import { host } from '../../sandbox';

const DAYS = 7;
const COST = { k: 1, v: 50 };
/** One unit of each kind, and how many there are. */
const LOST: [reward: string, units: number][] = [
  ['2:60000;4:8000', 1],
  ['2:120000;4:16000;30201:5', 2],
  ['2:80000;30202:1', 1],
  ['30202:2;30101:1;4:30000', 3],
];

const lostOn = () => numbered(LOST.map(([reward, n]) => ({ p: times(pairs(reward), n), n })));
const lostUntil = (day: number) =>
  Object.fromEntries(Array.from({ length: Math.min(day, DAYS) }, (_, index) => [index + 1, lostOn()]));

export const answers = host(
  10_093,
  () => ({
    ...{ nd: 3, ad: DAYS, st: lostUntil(2) },
    vo: { cost: COST, price: { 2: 0.0005, 4: 0.002, 30201: 8, 30202: 20, 30101: 60 } },
  }),
  {
    2284({ st }, { day, ty }, player) {
      const lost = st[day]?.[ty];
      if (!lost?.n) return UNMET;
      if (ty % 2 === 0 && !take(player, [{ k: COST.k, v: COST.v * lost.n }])) return SHORT;
      return { st: { ...st, [day]: { ...st[day], [ty]: { ...lost, n: 0 } } }, ob: grant(player, lost.p) };
    },
  },
  ({ nd, st }) => ({ nd: nd + 1, st: nd <= DAYS ? { ...st, [nd]: lostOn() } : st }),
);
