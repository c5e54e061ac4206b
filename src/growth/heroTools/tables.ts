import type { ItemWord } from '../../../resource/art/items';
import { byId, COUNTRIES, each, rounded, settings, texts } from '../../../resource/config/_rows';
import { sourcesOf } from '../../../resource/config/_sources';

/** System 35 is the generals' own weapons. */
export const implementedSystems = [35];

/** Two tools for each country, each in five qualities. */
const TOOLS: [country: number, name: string, word: ItemWord][] = [
  [1, '青铜樽', 'cauldron'],
  [1, '白玉璧', 'whitebi'],
  [2, '木牛', 'held_ox'],
  [2, '诸葛连弩', 'arms_crossbow'],
  [3, '楼船', 'ship'],
  [3, '玉如意', 'ruyi'],
  [4, '貂裘', 'fur'],
  [4, '金错刀', 'saber'],
];

const MAX_STRENGTHEN_LEVEL = 10;
const MAX_PRACTICE_LEVEL = 5;

/** Attribute that each slot strengthens: attack or life. Practice adds two defences in both slots. */
const ATTRIBUTE_IDS = ['101', '201'];
const BASE_VALUES = [60, 480];

export const equip_tool = byId(
  TOOLS.flatMap(([country, name, word], index) =>
    [2, 3, 4, 5, 6].map(quality => {
      const id = 45_000 + (index + 1) * 10 + quality;
      const place = index % 2;
      return {
        id,
        name,
        icon: `item_${word}_png`,
        type: 9,
        country,
        position: place + 1,
        quality,
        light: 0,
        strengthen: MAX_STRENGTHEN_LEVEL,
        practice: MAX_PRACTICE_LEVEL,
        strengthenattr: `${ATTRIBUTE_IDS[place]}:${BASE_VALUES[place]! * quality ** 2}`,
        practiceattr: `301:${20 * quality ** 2};401:${20 * quality ** 2}`,
        decompose: `30205:${4 * 3 ** (quality - 2)}`,
        synthetise: quality > 2 ? `${id - 1}:3` : '-1',
        coin: 5000 * quality,
        sequence: index + 1,
        ...sourcesOf(quality > 2 ? ['铁匠铺合成', 804 + country] : ['阵营试炼', 4101]),
        desc: `${name}，${COUNTRIES[country]}武将均可佩戴。`,
      };
    }),
  ),
);

export const equip_strengthenlv = each(1, MAX_STRENGTHEN_LEVEL, level => ({
  consume: `30205:${level * 6};2:${rounded(12_000 * level ** 1.5)}`,
  position1: `101:${50 + level * 30}`,
  position2: `201:${400 + level * 240}`,
}));

/** The first level costs only materials, the others also consume tools. */
export const equip_practicelv = each(1, MAX_PRACTICE_LEVEL, level => ({
  consume: `30206:${level * 8}`,
  part: level > 1 ? `2,${Math.ceil(level / 2)}` : '',
  position1: `301:${30 * level};401:${30 * level}`,
  position2: `301:${30 * level};401:${30 * level}`,
}));

/** Creates the bonuses that a general gets when both of his tools reach a level. */
const steps = (levels: number[], attribute: (step: number) => string) =>
  byId(levels.map((activation, index) => ({ id: index + 1, activation, attribute: attribute(index + 1) })));

export const equip_strengthen = steps([3, 5, 8, 10], step => `101:${step * 80};201:${step * 640}`);
export const equip_practice = steps([1, 3, 5], step => `301:${step * 60};401:${step * 60}`);

export const equip_init = settings({ ratio: '101:6;201:0.5;301:4;401:4', decNumber: 10 });

export const i18n_local = texts(`
2370 强化共鸣
2371 历练属性
2376 强化
2377 历练
2378 卸下
2384 消耗材料
2393 更换
7903 强化成功
7905 历练成功
10400 暂无可选的神兵
10401 前往获取
10402 选择神兵
10404 全部
10405 魏国
10406 蜀国
10407 吴国
10408 群雄
10412 强化等级
10413 历练等级
10414 战力 {0}
10415 强化属性
10416 历练共鸣
10417 战力 {0}
10418 {0}阶
10419 两件神兵均强化至{1}级，激活{0}阶共鸣
10420 两件神兵均历练至{1}级，激活{0}阶共鸣
10421 {0} +{1}
10422 共鸣已达最高阶
10423 神兵强化
10424 神兵历练
10425 战力 {0}
10426 已满级
10427 只能佩戴本国的神兵
10428 可获得
10429 所选神兵中有橙色及以上品质的，是否分解？
10430 确定
10432 神兵分解
10433 分解未强化的神兵可获得强化石。\\n强化或历练过的神兵会返还其本身与全部材料。\\n已佩戴的神兵不可分解。
`);
