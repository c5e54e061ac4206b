import { byId, settings, texts } from '../../../resource/config/_rows';
import { heroes } from '../../../resource/config/heroes';

export const implementedSystems = [69];

const STARS = 5;
/** Items from which cards are merged: scraps of four countries, and an ink that all cards need. */
const INK = 30_335;
const scrapOf = (country: number): number => 30_330 + country;

/** `get` and `give` limit requests and gifts per day. `shield` lists the qualities whose red dots players can hide. */
export const soulcard_init = settings({
  stars: STARS,
  load: 6,
  get: 5,
  give: 5,
  shield: '3,4,5',
  typeName: '0:21163;1:21164;2:21165',
});

export const soulcard_card = Object.fromEntries(
  heroes.map(({ id, name, star, country }) => [
    id - 20_000,
    {
      name,
      quality: star,
      heroid: id,
      photo: `jhl_img_kapai${star}_png`,
      material: `${scrapOf(country)}:${2 + 2 * (star - 2)};${INK}:${star * 5}`,
      gift: `2:${star * 10_000};4:${star * 8000}`,
    },
  ]),
);

type DeckEntry = [name: string, heroes: string, type: number];

/** Generals who belong together. Decks of type 1 improve attack, those of type 2 defence. */
const DECKS: Record<number, DeckEntry[]> = {
  1: [
    ['五子良将', '张辽 徐晃 张郃 于禁 乐进', 1],
    ['魏武谋臣', '郭嘉 荀彧 程昱 荀攸', 2],
    ['曹营虎将', '曹仁 曹洪 夏侯渊 许褚', 1],
    ['建安风骨', '曹操 曹丕 曹植', 2],
    ['三分归晋', '司马懿 邓艾 钟会', 2],
  ],
  2: [
    ['桃园结义', '刘备 关羽 张飞', 1],
    ['五虎上将', '关羽 张飞 赵云 马超 黄忠', 1],
    ['卧龙凤雏', '诸葛亮 庞统 徐庶 法正', 2],
    ['将门虎子', '关平 关兴 张苞 关银屏', 1],
    ['北伐中原', '诸葛亮 姜维 魏延 王平', 2],
  ],
  3: [
    ['江东双璧', '孙策 周瑜', 1],
    ['四大都督', '周瑜 鲁肃 吕蒙 陆逊', 2],
    ['江东虎臣', '甘宁 周泰 凌统 太史慈 黄盖', 1],
    ['江东佳人', '大乔 小乔 步练师', 2],
    ['江东基业', '孙坚 孙策 孙权', 1],
  ],
  4: [
    ['虎牢关前', '吕布 董卓 华雄', 1],
    ['闭月飞将', '吕布 貂蝉 陈宫 高顺', 1],
    ['河北群英', '颜良 文丑 袁绍 田丰', 1],
    ['方外高人', '左慈 于吉 华佗 张角', 2],
    ['南蛮群雄', '孟获 祝融', 2],
  ],
};

const cardOf = (name: string): number => heroes.find(hero => hero.name === name)!.id - 20_000;
const stars = Array.from({ length: STARS }, (_, star) => star + 1);

const decks = Object.entries(DECKS).flatMap(([country, entries]) =>
  entries.map(([name, names, type], index) => {
    const cards = names.split(' ').map(cardOf);
    const attribute = (star: number) =>
      type === 1 ? `103:${60 * star};203:${400 * star}` : `303:${40 * star};403:${40 * star};203:${300 * star}`;
    return {
      id: Number(country) * 100 + index + 1,
      name,
      cardcountry: Number(country),
      cardquality: 2 + (index % 4),
      type: String(type),
      hero: cards.join(';'),
      consume: stars.map(star => `${star}:${cards.map(() => star).join()}`).join(';'),
      attrplus1: attribute(1),
      attrplus2: attribute(2),
      attrplus3: attribute(3),
      attrplus4: attribute(4),
      attrplus5: attribute(5),
    };
  }),
);
export const soulcard_deck = byId(decks);

type Achievement = [country: number, desc: string, value: number, reward: string];

const ACHIEVEMENTS: Achievement[] = [
  [0, '累计合成{0}张将魂卡', 3, '1:50'],
  [0, '累计合成{0}张将魂卡', 10, '1:100;30102:1'],
  [0, '累计合成{0}张将魂卡', 30, '1:200;30102:3'],
  [1, '点亮{0}个魏国卡组', 2, '30331:10;1:50'],
  [2, '点亮{0}个蜀国卡组', 2, '30332:10;1:50'],
  [3, '点亮{0}个吴国卡组', 2, '30333:10;1:50'],
  [4, '点亮{0}个群雄卡组', 2, '30334:10;1:50'],
];

export const soulcard_soulglory = byId(
  ACHIEVEMENTS.map(([country, desc, value, reward], index) => ({
    id: index + 1,
    country,
    unlock: 50,
    desc,
    value,
    reward,
    // The second and the third achievement require the one before them.
    opentask: index === 1 || index === 2 ? String(index) : '',
  })),
);

/** Chat message that asks for an item, with a link to give it. */
export const chat_share = byId([
  {
    id: 21,
    channel: '2,4',
    type: 0,
    sendname: '',
    noticecontent: '求助：谁有多余的【{0}】？@style<font color=#068392>点击赠送</font>|openGive@',
  },
]);

export const tips_base = { 1691: { desc: '已有主公赠送过了' } };

export const i18n_local = texts(`
21100 将魂录
21101 卡组
21102 成就
21103 置顶
21104 已置顶
21105 已点亮 <font color=#3F8000>{0}</font>/{1}
21106 点亮
21107 升星
21108 {0}/{1}
21109 <font color=#FF9A7A>{0}</font>/{1}
21110 全部
21111 魏国
21112 蜀国
21113 吴国
21114 群雄
21119 {0} +{1}
21122 领取
21123 合成将魂卡
21124 合成材料
21125 求助
21126 合成
21127 求助材料
21128 选择一种材料，请其他主公赠送
21129 今日还可求助 <font color=#3F8000>{0}</font>/{1}
21130 世界求助
21131 军团求助
21132 稍后才能再次求助
21133 今日求助次数已用完
21134 等级不足，无法在世界频道求助
21135 属性总览
21136 确定
21137 {0} <font color=#3F8000>+{1}</font>
21138 红点设置
21139 赠送材料
21140 取消
21141 不提示白色品质的将魂卡
21142 不提示绿色品质的将魂卡
21143 不提示蓝色品质的将魂卡
21144 不提示紫色品质的将魂卡
21145 不提示橙色品质的将魂卡
21148 今日还可赠送 <font color=#3F8000>{0}</font>/{1}
21149 将1个{0}赠送给{1}？
21150 当前拥有
21151 今日还可求助 <font color=#AD1800>{0}</font>/{1}
21152 今日还可赠送 <font color=#AD1800>{0}</font>/{1}
21153 没有可赠送的材料
21155 赠送成功
21157 合成成功
21158 求助已发出
21159 不能赠送给自己
21160 将魂录
21161 消耗材料可合成将魂卡，消耗一组将魂卡可点亮卡组并逐级升星。\\n卡组属性对全体武将生效。\\n缺少材料时，可在聊天中向其他主公求助。
21162 尚未点亮任何卡组
21163 全部
21164 攻伐
21165 守御
`);
