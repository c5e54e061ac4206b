import { grant, isNew, multiply, pairs, pickRandom, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { giveOnce, serveActivity } from '../../sandbox';

/** Leaves and fillings: picture, name and price. The cheapest pair is worth as much as a dumpling. */
const LEAVES = [
  ['item_herb_png', '青箬叶', '30201:16'],
  ['item_silk_png', '苇叶', '30202:1'],
  ['item_wood_png', '竹叶', '30205:7'],
] as const;
const FILLINGS = [
  ['item_peach_png', '蜜枣', '30201:16'],
  ['item_soybean_png', '豆沙', '2:60000'],
  ['item_meat_png', '鲜肉', '30206:2'],
  ['item_food_png', '蛋黄', '1:15'],
] as const;
/** Possible rewards for each dumpling, and rewards by the total number of dumplings made. */
const DUMPLING_REWARDS = ['2:50000;4:5000', '30202:2', '1:25', '30101:1', '30204:1;4:8000'].map(pairs);
const TOTAL_REWARDS = { 5: '1:100', 20: '30102:2', 50: '30203:1', 100: '1:888', 200: '30203:5' };

const [leaves, fillings] = [LEAVES, FILLINGS].map((rows, kind) =>
  rows.map(([icon, name, cost], index) => ({ id: 10 * (kind + 1) + index + 1, icon, name, cost: pairs(cost) })),
) as [Ingredients, Ingredients];
type Ingredients = { id: number; icon: string; name: string; cost: ReturnType<typeof pairs> }[];
const all = [...leaves, ...fillings];
const rewards = Object.fromEntries(Object.entries(TOTAL_REWARDS).map(([count, reward]) => [count, pairs(reward)[0]!]));

export const answers = serveActivity(
  10_055,
  player => ({
    /** Number of dumplings made, and the claimed rewards. */
    ...(isNew(player) ? { mn: 0, ag: [] } : { mn: 22, ag: [5] }),
    temp: {
      /** Ingredients of both kinds, their costs, pictures and names, and the rewards. */
      f: leaves.map(({ id }) => id),
      s: fillings.map(({ id }) => id),
      c: Object.fromEntries(all.map(({ id, cost }) => [id, cost])),
      ic: all.map(({ id, icon }) => `${id}:${icon}`).join(';'),
      n: all.map(({ id, name }) => `${id}:${name}`).join(';'),
      r: rewards,
    },
  }),
  {
    2201({ mn, temp }, { t1, t2, num }, player) {
      const cost = multiply([...temp.c[t1], ...temp.c[t2]], num);
      if (!take(player, cost)) return NOT_ENOUGH;
      const made = Array.from({ length: num }, () => pickRandom(DUMPLING_REWARDS)).flat();
      return { mn: mn + num, ob: grant(player, made) };
    },
    2202: (activity, { target }, player) =>
      giveOnce(
        activity,
        'ag',
        target,
        target <= activity['mn'] && (rewards[target] ? [rewards[target]!] : false),
        player,
      ),
  },
);
