import { byId, each, rounded, texts } from '../../../resource/config/_rows';

// ---- potential and practice ------------------------------------------------------------------------------------------

/** Potentials: what a point adds, and the pellet that gives twenty points. */
const POTENTIALS: [name: string, change: string, pellet: number][] = [
  ['武力', '103:12', 30_211],
  ['体魄', '203:140', 30_212],
  ['谋略', '303:4;403:4', 30_213],
];

export const hero_potential = byId(
  POTENTIALS.map(([name, change, pellet], index) => ({ id: 1101 + index, name, change, pellet: `${pellet}:20` })),
);

/**
 * Rows in a stage of practice: six steps, and a breakthrough with three prices to choose from. The second price gains
 * twice the progress of the first one, and the third price three times as much, for as many times the value.
 */
const ROWS_PER_STAGE = 7;
const STAGES = 6;
/** Attribute that each step of a stage raises, and its gain in the first stage. Later stages multiply the gain. */
const STEP_ATTRIBUTES = ['103:', '203:', '303:', '403:', '103:', '203:'];
const STEP_GAINS = [90, 1100, 36, 36, 120, 1500];

/** Returns the number of drill orders for a step of this stage. */
const ordersFor = (stage: number): number => 2 + stage * 2;
/** Returns the progress that a stage's breakthrough requires. */
const progressOf = (stage: number): number => 100 * (stage + 1);
/** Progress that the cheapest attempt at a breakthrough gains. */
const ATTEMPT_PROGRESS = 15;

/** Returns the drill orders that the breakthroughs of all earlier stages cost with the cheapest attempts. */
const breakthroughOrdersBefore = (stage: number): number =>
  Array.from(
    { length: stage },
    (_, past) => Math.ceil(progressOf(past) / ATTEMPT_PROGRESS) * 2 * ordersFor(past),
  ).reduce((sum, orders) => sum + orders, 0);

export const hero_practice = each(1, ROWS_PER_STAGE * STAGES, row => {
  const stage = Math.floor((row - 1) / ROWS_PER_STAGE);
  const step = (row - 1) % ROWS_PER_STAGE;
  const price = ordersFor(stage);
  const isBreakthrough = step === ROWS_PER_STAGE - 1;
  return {
    id: row,
    item: isBreakthrough
      ? `30216:${price * 2}|30216:${price * 3};2:${price * 60_000}|1:${price * 90}`
      : `30216:${price};2:${rounded(20_000 * (stage + 1))}`,
    attr: isBreakthrough ? `102:${0.01 * (stage + 1)}` : `${STEP_ATTRIBUTES[step]}${STEP_GAINS[step]! * (stage + 1)}`,
    // The last row also serves generals who have finished all stages.
    recovery: `30216:${breakthroughOrdersBefore(isBreakthrough ? stage + 1 : stage)}`,
    openlimit: stage * 60,
    breaklimit: progressOf(stage),
  };
});

// ---- fates -----------------------------------------------------------------------------------------------------------

/** Names of the fates by quality, each with the word in the name of its picture. */
const FATES: [quality: number, names: string][] = [
  [4, '青鸾:swan 白泽:lion 玄龟:turtle 赤狐:fox 金蟾:frog 灵鹿:deer'],
  [5, '朱雀:phoenix 白虎:tiger 玄武:tortoise 青龙:dragon'],
  [6, '麒麟:unicorn 应龙:wyvern'],
];

export const fate_base = byId(
  FATES.flatMap(([quality, names]) => names.split(' ').map(entry => [quality, ...entry.split(':')] as const)).map(
    ([quality, name, word], index) => ({
      id: 101 + index,
      name: `${name}命`,
      icon: `item_${word}_png`,
      iconunlock: `item_${word}_png`,
      quality,
      strength: 2000 * (quality - 3) + index * 100,
      applyhero: '-1',
      desc: `${name}入命，佩戴者战力大增。`,
    }),
  ),
);

const fatesOf = (quality: number): string =>
  Object.values(fate_base)
    .filter(fate => fate.quality === quality)
    .map(({ id }) => `${id}:1`)
    .join(';');

/** Pools of fates. `cost` and `number` list price and required count (`HeroStore.getHaveData`) of each draw. */
export const fate_manage = byId(
  (
    [
      ['观星', 1, '10,20,30,40,50', '0,1,2,3', '1:9'],
      ['问天', 1, '30,40,50,60', '1,2,3', '1:10'],
      ['逆命', 0, '80,100', '10,20', '0:0'],
    ] as const
  ).map(([name, open, cost, number, condition], index) => ({
    id: index + 1,
    name,
    open,
    item: 30_214,
    cost,
    number,
    condition,
    depot: fatesOf(4 + index),
  })),
);

export const fate_resonance = byId([
  { id: 1, name: '鸾凤和鸣', treasure: '101;107', attribute: '102:0.03' },
  { id: 2, name: '龟蛇同寿', treasure: '103;109', attribute: '202:0.04' },
  { id: 3, name: '龙虎相争', treasure: '108;110', attribute: '102:0.04;202:0.04' },
]);

/** Levels of the fates, which all generals share. */
export const hero_advanced = each(1, 30, level => {
  const advance = level % 5 === 0;
  return {
    degree: Math.floor(level / 5),
    icon: 'item_star_png',
    type: advance ? 2 : 1,
    attr: ['101:80', '201:900', '301:30', '401:30', '102:0.01'][(level - 1) % 5],
    consume: `30215:${advance ? level * 2 : level}`,
    condition: `30214:${level * 5}`,
  };
});

/** Price of a reincarnation by star: items, more items for another country, and copies (`order`) of the new general. */
export const hero_reincarnation = each(5, 10, star => ({
  id: star,
  consume: `30203:${star - 4}`,
  extra: `5:${star * 10}`,
  order: `5:${Math.max(1, star - 6)}`,
}));

export const i18n_local = texts(`
1502 武将位已扩充
1509 已穿戴最佳装备
1510 已卸下全部装备
2358 装备已穿戴
2359 装备已卸下
7900 神兵已佩戴
10302 全部
10303 魏国
10304 蜀国
10305 吴国
10306 群雄
7901 神兵已卸下
7907 战魂已卸下
7908 战魂已佩戴
7921 没有可穿戴的装备
17268 战符已卸下
17269 战符已佩戴
17515 命格已卸下
17516 命格已佩戴
17517 <font color="{0}">获得命格：{1}</font>
19116 命格升阶成功
`);
