import type { ItemWord } from '../art/items';
import { byId, each, rounded, settings } from './_rows';
import { sourcesOf } from './_sources';

// ---- war souls -------------------------------------------------------------------------------------------------------

const soulQuality = (index: number): number => (index < 12 ? [4, 4, 5, 6][index % 4]! : 7);

/** War souls. The last two are the best; each is made from three of the quality below. */
export const soul_base = byId(
  '破军 贪狼 七杀 武曲 廉贞 文曲 禄存 巨门 左辅 右弼 天机 紫微 太阳 太阴'.split(' ').map((name, index) => ({
    id: 60_001 + index,
    name,
    icon: `item_omen_${name === '太阳' ? '阳' : name === '太阴' ? '阴' : name[0]}_png`,
    type: 6,
    quality: soulQuality(index),
    strength: 1200 * soulQuality(index) + 100 * (index % 4),
    applyhero: '-1',
    isshow: 1,
    recovery: `5:${20 * (soulQuality(index) - 2)}`,
    ...(soulQuality(index) === 7 && { compose: '6,3', coin: 2_000_000 }),
    sequence: index + 1,
    desc: `${name}星的战魂，佩戴后习得其力。`,
    ...sourcesOf(),
  })),
);

// ---- state treasures and their fragments -------------------------------------------------------------------------------

/** Source of state treasures, which gives whole ones or fragments. */
const WARE_SOURCES = sourcesOf(['国器寻访', 3602]);

const WARES: [name: string, word: ItemWord, quality: number][] = [
  ['和氏璧', 'bi', 5],
  ['九鼎', 'ding', 5],
  ['传国玉玺', 'royalseal', 5],
  ['编钟', 'chimes', 4],
  ['司南', 'compass', 4],
  ['阳陵虎符', 'tally', 4],
  ['博山炉', 'hillcenser', 3],
  ['长信宫灯', 'palacelamp', 3],
  ['铜车马', 'chariot', 3],
];

/** How many fragments make a treasure. */
const PARTS = 50;
const WARE_STARS = 5;
const skillOf = (ware: number, star: number): number => 1000 + ware * 10 + star;

/** Returns a value for each star, from the given one to the last. */
const byStar = (from: number, value: (star: number) => number | string, between = ';'): string =>
  Array.from({ length: WARE_STARS + 1 - from }, (_, step) => `${from + step},${value(from + step)}`).join(between);

/** Item that raising a treasure to a star uses, in addition to spare copies. */
const STAR_STONE = 30_220;

export const ware_base = byId(
  WARES.map(([name, word, quality], index) => ({
    id: 70_001 + index,
    name,
    icon: `item_${word}_png`,
    model: 7001 + index,
    baticon: `item_${word}_png`,
    music: 'skill.mp3',
    weight: '',
    attrparm: String(quality / 5),
    levelparm: quality - 2,
    position: quality === 5 ? '镇国重器' : quality === 4 ? '传世名器' : '宫廷珍器',
    starparm: byStar(1, star => (star * quality) / 20),
    starcost: byStar(
      1,
      star => `${70_001 + index}:${Math.ceil(star / 2)};${STAR_STONE}:${star * (quality - 2) * 5}`,
      '|',
    ),
    skill: byStar(0, star => skillOf(index, star)),
    type: 7,
    quality,
    synthetise: `${72_001 + index}:${PARTS}`,
    decompose: `7:${PARTS * (quality - 2)}`,
    strength: quality * 2400,
    sequence: index + 1,
    desc: `国之重器${name}，镇国安邦。`,
    ...WARE_SOURCES,
  })),
);

/** Returns the total power of a treasure against all its targets, as a percentage of a plain attack. */
export const warePower = (id: number, star: number): number => 20 * (ware_base[id]!.quality + star);

/** Describes what a treasure does in battle. */
export const wareSkill = (id: number, star: number): string =>
  `攻击敌方${ware_base[id]!.quality === 5 ? '全体' : '前排'}，威力合计${warePower(id, star)}%`;

export const ware_skill = byId(
  Object.values(ware_base).flatMap(({ id, name, icon }, index) =>
    Array.from({ length: WARE_STARS + 1 }, (_, star) => ({
      id: skillOf(index, star),
      name: `${name}之威`,
      icon,
      desc: wareSkill(id, star),
      updesc: star < WARE_STARS ? wareSkill(id, star + 1) : '',
      show: '10',
    })),
  ),
);

export const ware_level = each(1, 200, level => ({
  cost: `14:${rounded(80 + level * 40)}`,
  attribute: `103:${20 + level * 6};203:${240 + level * 72};303:${10 + level * 3};403:${10 + level * 3}`,
}));

export const ware_init = settings({
  lvMax: 200,
  strengthParm: 1,
  expend: '30221:1',
  cost: '1:280;1:2680',
  unlock: '1,35;2,38;3,42;4,46;5,52;6,58',
  regression: '1:50',
  returnParm: '0.8',
  showId: '70001;70002;70003',
});

export const ware_fragment = byId(
  WARES.map(([name, word, quality], index) => ({
    id: 72_001 + index,
    name: `${name}碎片`,
    icon: `item_${word}_png`,
    type: 7,
    quality,
    param: PARTS,
    ware: 70_001 + index,
    decompose: `7:${quality - 2}`,
    sequence: index + 1,
    desc: `集齐${PARTS}个可合成${name}。`,
    ...WARE_SOURCES,
  })),
);
