import { byId, texts } from '../../../resource/config/_rows';
import { heroNamed } from '../../../resource/config/heroes';

/** Emblems of two formations: six generals of one country, and generals of several countries. */
const [SIX_ALIKE, ALL_COUNTRIES] = ['zd_img_zhenf6_png', 'zd_img_zhenf3_png'];

/** Recommended line-ups: one for each country, and a mixed one. */
const RECOMMENDED: [names: string, core: string][] = [
  ['曹操 司马懿 张辽 典韦 夏侯惇 甄姬', SIX_ALIKE],
  ['关羽 张飞 赵云 马超 黄忠 诸葛亮', SIX_ALIKE],
  ['孙策 周瑜 陆逊 吕蒙 孙尚香 大乔', SIX_ALIKE],
  ['吕布 貂蝉 董卓 贾诩 张角 华佗', SIX_ALIKE],
  ['吕布 赵云 张辽 周瑜 诸葛亮 华佗', ALL_COUNTRIES],
];
const FIRST_TEXT = 11_210;

export const implementedSystems = [1, 44, 54, 60, 61, 65];

export const fight_recommend = byId(
  RECOMMENDED.map(([names, core], index) => ({
    id: index + 1,
    hero: names
      .split(' ')
      .map(name => heroNamed(name).id)
      .join(';'),
    describe: FIRST_TEXT + index,
    core,
    videoid: index + 1,
  })),
);

export const i18n_local = texts(`
1557 该武将无专属神器
11220 麾下暂无武将
11221 前往聚贤阁招募
11210 步骑并进，前排坚如磐石，司马懿一击定乾坤。
11211 五虎齐出，爆发无双，诸葛亮运筹帷幄护全军。
11212 火攻连营，周瑜陆逊双谋压阵，大乔续航不绝。
11213 吕布陷阵，貂蝉控场，以攻代守速战速决。
11214 取各国之长，攻守兼备，适合初成阵容的主公。
`);
