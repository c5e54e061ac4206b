/** Countries: 1 Wei, 2 Shu, 3 Wu, 4 the warlords. */
type Country = 1 | 2 | 3 | 4;

export interface HeroSeed {
  /** The general's number, and that of the figure that shows him. */
  id: number;
  skin: number;
  name: string;
  country: Country;
  /** Star at which he joins. */
  star: number;
  vocation: number;
}

/** Each with his star and his arm: infantry, cavalry, archers, advisers, healers. */
const ROSTER: [Country, string][] = [
  [2, '刘备5步 关羽5骑 张飞5步 赵云5骑 马超5骑 黄忠5弓 诸葛亮5谋 庞统5谋 魏延4步 姜维5谋'],
  [1, '曹操5谋 司马懿5谋 夏侯惇5步 夏侯渊4弓 张辽5骑 许褚4步 典韦5步 郭嘉5谋 荀彧4医 甄姬5医'],
  [3, '孙权5步 孙策5骑 周瑜5谋 陆逊5谋 吕蒙5步 甘宁4弓 太史慈4弓 黄盖3步 孙尚香5弓 大乔4医 小乔4医'],
  [4, '吕布5骑 貂蝉5医 董卓5步 袁绍4步 张角5谋 华佗5医 贾诩5谋 颜良3骑 文丑3骑 公孙瓒4弓 蔡文姬4医 马腾3骑 华雄3步'],
];

export const VOCATIONS = '步骑弓谋医';

/** The generals of the era, numbered by country. */
export const heroes: HeroSeed[] = ROSTER.flatMap(([country, names]) =>
  names.split(' ').map((entry, index) => ({
    id: 20_000 + country * 100 + index + 1,
    skin: country * 1000 + index + 1,
    name: entry.slice(0, -2),
    country,
    star: Number(entry.at(-2)),
    vocation: VOCATIONS.indexOf(entry.at(-1)!) + 1,
  })),
);

export const heroNamed = (name: string): HeroSeed => {
  const found = heroes.find(hero => hero.name === name);
  if (!found) throw new Error(`no general of the name ${name}`);
  return found;
};

/** The item of which so many make one of him. */
export const shardOf = (hero: number): number => hero + 11_000;
