import type { ItemWord } from '../../../resource/art/items';
import { hallEntrance } from '../../../resource/config/_halls';
import { byId, each, good, IN_BAG, opensView, settings, texts } from '../../../resource/config/_rows';
import { sourcesOf } from '../../../resource/config/_sources';
import { priceOf } from '../../../resource/config/_worth';
import { existingDrop } from '../../../resource/config/drop';

export const implementedSystems = [26];

const STAGES = 12;

export const tomb_base = each(1, STAGES, id => ({ id }));

export const tomb_init = settings({
  heroNum: 5,
  major: 1,
  answerNumber: 3,
  answerReward: '2:6000;30201:2',
  answerTime: 1200,
  addition: '2:1000',
  npcColor: '2,3,3,4,5',
});

// ---- supplies -------------------------------------------------------------------------------------------------------

const supply = (id: number, name: string, word: ItemWord, quality: number, desc: string) => ({
  ...IN_BAG,
  id,
  name,
  desc,
  icon: `item_${word}_png`,
  quality,
  ...opensView(3801),
  ...sourcesOf(['盗墓', 3801]),
});

export const item_base = byId([
  supply(30_151, '安魂丹', 'jar_魂_amber', 4, '让墓中一名受伤的武将恢复一半生命，阵亡者无法挽回。'),
  supply(30_152, '摄魂铃', 'bell', 5, '直接击散墓中一名守卫的魂魄。'),
  supply(30_153, '鬼市帖', 'invite_鬼市_night', 4, '唤来墓中的鬼市商人。'),
]);

/** Supplies, sold where a player runs out of them. */
export const shop_401 = byId([
  good(11, '30151:1', `1:${priceOf('30151:1')}`, 10),
  good(12, '30152:1', `1:${priceOf('30152:1')}`, 5),
]);

const SUPPLIES: [id: number, item: number, limit: number][] = [
  [101, 30_151, 10],
  [102, 30_152, 5],
  [103, 30_153, 3],
];

export const tomb_supply = byId(
  SUPPLIES.map(([id, item, limit], index) => ({ id, item, limit, name: 6081 + index, desc: 6111 + index })),
);

// ---- targets and merchants ------------------------------------------------------------------------------------------

/** Numbers of beaten keepers that give a reward. */
const TARGETS = [5, 10, 15, 20, 30, 40, 50, 60];

export const tomb_task = byId(
  TARGETS.map((target, index) => ({
    id: index + 1,
    target,
    reward: `1:${20 * (index + 1)};2:${target * 2000};30151:${1 + (index % 2)}`,
  })),
);

const [GOLD, COINS] = [1, 2];
const GOODS: [item: string, currency: number, discount: number][] = [
  ['30151:1', COINS, 7],
  ['30152:1', GOLD, 7],
  ['30153:1', GOLD, 5],
  ['30111:1', GOLD, 8],
  ['30101:2', GOLD, 6],
  ['30102:1', GOLD, 6],
  ['30006:12', COINS, 8],
  ['30103:10', GOLD, 6],
  ['2:600000', GOLD, 5],
  ['30011:2', GOLD, 7],
  ['30201:50', COINS, 3],
  ['30012:1', GOLD, 6],
];

export const tomb_shop = byId(
  GOODS.map(([item, currency, discount], index) => {
    return { id: index + 1, item, price: `${currency}:${priceOf(item, discount, currency)}`, discount };
  }),
);

// ---- squares --------------------------------------------------------------------------------------------------------

/** Prizes of the wheel; `wheel` adds the slot and the probability of each. */
const PRIZES = '1:30 2:20000 30201:5 30151:1 2:8000 30111:1 1:66 30202:2 2:12000 30152:1 30101:1 2:60000'.split(' ');
const wheel = (shift: number): string =>
  PRIZES.map((_, slot) => [slot + 1, PRIZES[(slot + shift) % PRIZES.length], 10].join()).join(';');

export const tomb_turntable = byId([1, 2].map(id => ({ id, reward: wheel((id - 1) * 5) })));

export const tomb_box = byId([
  { id: 1, desc: 6121, cost: '30111:1', drop: existingDrop(30_011) },
  { id: 2, desc: 6122, cost: '30111:4', drop: existingDrop(30_012) },
]);

/** Conversations: answers by number with their texts, the items that some of them cost, and the texts that follow. */
export const tomb_talk = byId([
  { id: 1, talk: 6131, option: '1,6132;2,6133', cost: '1,2:5000', reaction: '6134,6135' },
  { id: 2, talk: 6141, option: '1,6142;2,6143;3,6144', cost: '3,1:20', reaction: '6145,6146,6147' },
  { id: 3, talk: 6151, option: '1,6152;2,6153', cost: '', reaction: '6154,6155,6156' },
]);

/** Games for a stake. `income` multiplies it after a victory, a draw and a defeat. */
export const tomb_gamble = byId([
  { id: 1, desc: 6161, income: '2,1,0', stake: '2:10000;30201:3;30151:1', dialogue: '6162,6163,6164' },
  { id: 2, desc: 6165, income: '3,1,0', stake: '2:20000;30202:2;1:10', dialogue: '6162,6163,6164' },
]);

/** Questions with their answers. A `*` marks the right one. */
const QUESTIONS = `
桃园三结义中，谁是大哥？ *刘备 关羽 张飞
诸葛亮的字是什么？ 仲达 *孔明 公瑾 奉孝
“人中吕布”的下一句是什么？ 马中的卢 *马中赤兔
赤壁之战中，谁献上苦肉计？ *黄盖 周瑜 甘宁 陆逊
官渡之战，曹操击败了谁？ 袁术 *袁绍 刘表
长坂坡上，谁怀抱幼主杀出重围？ 马超 张飞 *赵云 黄忠
“既生瑜，何生亮”是谁的感叹？ 鲁肃 *周瑜 庞统
谁曾刮骨疗毒而面不改色？ *关羽 典韦 夏侯惇 许褚
谁拔矢啖睛，勇冠三军？ 张辽 *夏侯惇 曹仁
“乐不思蜀”说的是谁？ 刘备 刘璋 *刘禅 刘表
谁用空城计退了司马懿的大军？ *诸葛亮 姜维 徐庶
火烧连营八百里的是谁？ 周瑜 吕蒙 *陆逊 黄盖
水淹七军时，谁被关羽生擒？ *于禁 曹仁 徐晃
貂蝉是谁的义女？ 董卓 吕布 *王允
`;
const OPTIONS = ['answera', 'answerb', 'answerc', 'answerd'] as const;

export const tomb_answer = byId(
  QUESTIONS.trim()
    .split('\n')
    .map((line, index) => {
      const [question = '', ...answers] = line.split(' ');
      const entries = OPTIONS.map((column, place) => [column, answers[place]?.replace('*', '') ?? '']);
      const answer = 1 + answers.findIndex(text => text.startsWith('*'));
      const columns = Object.fromEntries(entries) as Record<(typeof OPTIONS)[number], string>;
      return { id: index + 1, question, ...columns, answer };
    }),
);

// ---- tables of other modules ----------------------------------------------------------------------------------------

export const rank_rank = byId([
  { id: 7, name: '盗墓', sort: 'n,c,p', refreshInterval: 60, rankingnum: 50, shareid: 7 },
]);

export const fight_style = byId([{ id: 33, name: '盗墓', map: 'zd_bg_zd06_jpg', turnlimit: 15 }]);

export const secretary_base = {
  9: { subtype: 9, first: 0, title: '盗墓', desc: '古墓深处尚有奇珍', icon: 'item_lamp_png', linked: 3801, openid: 26 },
};

export const tips_base = { 1761: { desc: '这里已经没有可做的事了' }, 1762: { desc: '该武将无需治疗' } };

/** Entrance in the hall of treasures. */
const entrance = hallEntrance({
  system: 26,
  scene: 'lanterns_hills_grave_左慈',
  line: '古墓深处，奇珍无数',
  rules: '选择武将下墓探宝，伤势不消，逐层击败守墓人。',
  reward: '1;30201;30151',
});
export const open_treasure = entrance.row;

export const i18n_local = texts(`${entrance.words}
3415 已选出最强阵容
6001 盗墓规则
6002 选择武将下墓，逐层击败守卫。\\n每次由一名武将出战，武将与守卫的伤势都会保留，阵亡的武将无法再战。\\n击败四名守卫后，墓主才会现身；击败墓主，方可进入下一层。\\n墓室中的宝箱、奇遇、答题、猜拳、转盘与鬼市会带来奖励和属性加成。\\n倒计时结束后，古墓重新封闭，可再次选择武将下墓；未领取的击败奖励以邮件送达。
6003 鬼市规则
6004 在墓中遇到的鬼市商人，会把尚未卖出的货物留在这里。\\n古墓重新封闭后，货物随之消失。
6005 选择下墓的武将，每次由其中一名出战
6006 选择武将
6007 战力：{0}
6008 一键选择
6009 下墓
6010 方外之人，不入墓穴
6011 已选择相同的武将
6012 下墓的武将还未满员，确定现在就下墓吗？
6013 封墓倒计时 <font color=#FFE39A>{0}</font>
6014 进入下一层后，本层尚未探索的机关将消失。\\n是否继续深入？
6015 击败奖励
6016 击败守卫 <font color=#3F8000>{0}</font>/{1}
6019 墓中守卫
6020 选择受伤的武将
6021 取消
6022 使用
6023 选择守卫
6024 效果：{0}
6026 鬼市
6027 货物将在 <font color=#3F8000>{0}</font> 后消失
6028 墓中难得一见的好货，过时不候。
6031 箱中之物
6032 开启
6033 需要
6034 {0}. {1}
6035 鬼市商人
6036 奇遇
6037 属性加成
6038 {0} <font color=#3F8000>+{1}</font>
6039 尚未获得属性加成，去探索墓中的奇遇吧
6040 加成对下墓的所有武将生效，直到古墓封闭
6041 知道了
6042 命运转盘
6043 猜拳
6044 获胜得{0}倍，平手得{1}倍，落败得{2}倍
6045 请选择赌注，然后出拳
6047 第 <font color=#7A4418>{0}</font>/{1} 题
6048 答对 <font color=#3F8000>{0}</font> 题
6049 石碑问答
6050 该武将已阵亡
6051 本层守卫已全部击败
6052 武将已全部阵亡，待古墓重新封闭后再来
6054 {0}不足
6055 请选择武将
6057 使用道具
6062 宝箱
6090 还可使用 <font color=#3F8000>{0}</font> 次
6091 等级：{0}
6092 空
6093 生命
6094 使用次数已用完
6095 守卫魂飞魄散
6096 挑战
6099 盗墓排行
6085 战力
6086 古墓已重新封闭，可再次选择武将下墓
6081 安魂丹
6082 摄魂铃
6083 鬼市帖
6111 恢复一名受伤武将一半的生命
6112 直接击败守卫，或重创墓主
6113 唤来一位鬼市商人
6121 墙角有一只积满灰尘的木箱，锁孔里隐隐透出寒光。
6122 石台上放着一只鎏金宝箱，四把铜锁严丝合缝。
6131 一盏长明灯忽明忽暗，灯下的石像似乎在注视着你。
6132 添上灯油（花费5000铜币）
6133 吹灭灯火
6134 灯火大盛，将士们精神一振！
6135 黑暗中滚落了几枚铜钱。
6141 一位白发老者拦住去路：“年轻人，你为何而来？”
6142 为求宝物
6143 为求武艺
6144 献上供奉（花费20元宝）
6145 老者大笑，丢来一只钱袋。
6146 老者点头，传授了几招剑法。
6147 老者将毕生所学倾囊相授！
6151 石壁上有两个机关，一个刻着龙，一个刻着虎。
6152 按下龙纹
6153 按下虎纹
6154 暗格弹开，里面有些财物。
6155 一股热流涌入体内。
6156 什么也没有发生。
6161 棺盖上坐着一个小鬼，非要和你猜拳。
6162 小鬼垂头丧气，乖乖交出了宝物。
6163 不分胜负，小鬼把赌注还给了你。
6164 小鬼得意地卷走了赌注。
6165 一具铠甲忽然抬手，比划着要和你猜拳。
6702 活动加成
6703 {0}折
6704 请选择守卫
6705 今日已售罄
6706 鬼市帖
6707 商人应约而来，只为贵客开张。
6708 墓主
6709 没有货物，去墓中寻找鬼市商人吧
7135 击败数
7136 确定花费{0}{2}购买{1}吗？
8562 <font color=#AD1800>{0}</font>
8563 拥有：
8564 还可使用 <font color=#AD1800>{0}</font> 次
`);
