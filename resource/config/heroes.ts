/** Countries: 1 Wei, 2 Shu, 3 Wu, 4 the warlords. */
type Country = 1 | 2 | 3 | 4;

export interface HeroSeed {
  id: number;
  skin: number;
  name: string;
  country: Country;
  quality: number;
}

const ROSTER: [Country, string][] = [
  [2, '刘备6 关羽6 张飞6 赵云6 马超5 黄忠5 诸葛亮6 庞统5 魏延4 姜维5'],
  [1, '曹操6 司马懿6 夏侯惇5 夏侯渊4 张辽5 许褚4 典韦5 郭嘉5 荀彧4 甄姬5'],
  [3, '孙权6 孙策6 周瑜6 陆逊5 吕蒙5 甘宁4 太史慈4 黄盖3 孙尚香5 大乔4 小乔4'],
  [4, '吕布6 貂蝉6 董卓5 袁绍4 张角5 华佗5 贾诩5 颜良3 文丑3 公孙瓒4 蔡文姬4 马腾3 华雄3'],
];

/** The generals of the era, numbered by country. */
export const heroes: HeroSeed[] = ROSTER.flatMap(([country, names]) =>
  names.split(' ').map((entry, index) => ({
    id: 20_000 + country * 100 + index + 1,
    skin: country * 1000 + index + 1,
    name: entry.slice(0, -1),
    country,
    quality: Number(entry.at(-1)),
  })),
);
