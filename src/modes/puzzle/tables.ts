import { hallEntrance } from '../../../resource/config/_halls';
import { byId, each, rounded, settings, texts } from '../../../resource/config/_rows';
import { priceOf } from '../../../resource/config/_worth';

export const implementedSystems = [49];

/** Medicine, the run's own currency. */
const MEDICINE = 30;

export const klotski_init = settings({
  // The most generals in a run.
  number: 12,
  recovery: `${MEDICINE}:1`,
  // Shares by which the hard version raises items and points.
  increase: '2:0.5;30201:0.5;30203:0.5',
  score: 0.5,
  // Share of a tier's points that a shop gives.
  shopRate: 0.5,
  // How many levels a general of the run gains for each star above five of the player's own copy.
  promote: 5,
  // Shares that players see when they choose a difficulty: more items, more points, and stronger enemies.
  normalRate: '0,0,0',
  hardRate: '0.5,0.5,0.3',
  startType: '13981;13982;13983;13984;13985;13986',
  startIcon:
    'hrd_icon_pai1_png;hrd_icon_pai2_png;hrd_icon_pai3_png;hrd_icon_pai4_png;hrd_icon_pai5_png;hrd_icon_pai6_png',
  refresh: 7200,
  price: '1:20;1:40;1:60;1:100',
});

/** How many tiers each chapter has. */
const CHAPTERS = [8, 10, 12];

/** Returns how many cells a tier has: two and three in turn, and one at the start and on the last two tiers. */
const cellsAt = (floor: number, top: number): number => {
  if (floor === 1 || floor >= top - 1) return 1;
  return floor % 2 ? 3 : 2;
};

export const klotski_base = byId(
  CHAPTERS.flatMap((top, index) =>
    Array.from({ length: top }, (_, below) => {
      const [chapter, floor] = [index + 1, below + 1];
      const height = CHAPTERS.slice(0, index).reduce((sum, tiers) => sum + tiers, floor);
      const award = `2:${rounded(9000 * height)};30201:${4 + height}${floor % 3 ? '' : ';30203:1'}`;
      return {
        id: chapter * 100 + floor,
        chapter,
        floor,
        lattice: cellsAt(floor, top),
        award,
        score: 40 + 10 * height,
      };
    }),
  ),
);

/** Type, picture, whether the event is hidden until the player comes near, and the enemies. */
const EVENTS: Record<number, [type: number, picture: string, show: 0 | 1, subid?: number]> = {
  101: [1, 'zhan', 0, 1],
  102: [1, 'jingying', 0, 2],
  103: [1, 'fubing', 1, 3],
  104: [2, 'tongshuai', 0, 4],
  105: [5, 'shangdian', 0],
  106: [4, 'zhiliao', 0],
  107: [4, 'fuhuo', 0],
  108: [4, 'baoxiang', 1],
  109: [6, 'jiangli', 0],
  110: [3, 'shenqi', 0],
};

export const klotski_event = Object.fromEntries(
  Object.entries(EVENTS).map(([id, [type, picture, show, subid = 0]]) => [
    id,
    { id: Number(id), type, icon: `hrd_img_${picture}_png`, show, subid },
  ]),
);

export const klotski_fight = byId([
  { id: 1, increase: '2:0', score: 0 },
  { id: 2, increase: '2:0.3;30201:0.5', score: 0.3 },
  { id: 3, increase: '2:0.2;30201:0.2', score: 0.2 },
  { id: 4, increase: '2:1;30201:1;30203:1', score: 1 },
]);

const [GOLD, COINS] = [1, 2];
/** With a `discount` of 8, an item costs 8 tenths of its price. */
const GOODS: [item: string, currency: number, discount?: number][] = [
  [`${MEDICINE}:1`, GOLD],
  [`${MEDICINE}:3`, GOLD, 8],
  ['30201:30', COINS],
  ['30103:20', GOLD, 7],
  ['30101:2', GOLD],
  ['30006:5', GOLD],
  ['2:600000', GOLD, 5],
  ['30102:1', GOLD, 9],
];

export const klotski_shop = each(1, GOODS.length, id => {
  const [item, currency, discount = 0] = GOODS[id - 1]!;
  return { id, item, price: `${currency}:${priceOf(item, discount || undefined, currency)}`, discount };
});

const PRIZES: [start: number, end: number, items: string][] = [
  [1, 1, '1:1500;30102:5;30203:8'],
  [2, 2, '1:1200;30102:4;30203:6'],
  [3, 3, '1:1000;30102:3;30203:5'],
  [4, 10, '1:800;30102:2;30203:4'],
  [11, 20, '1:500;30102:1;30203:3'],
  [21, 50, '1:300;30203:3'],
  [51, 100, '1:200;30203:1'],
];

export const klotski_rank = each(1, PRIZES.length, id => {
  const [startrk, endrk, items] = PRIZES[id - 1]!;
  return { id, startrk, endrk, items };
});

export const secretary_base = {
  31: {
    subtype: 31,
    first: 0,
    title: '华容道',
    desc: '有武将可以招募',
    icon: 'item_chess_png',
    linked: 5001,
    openid: 49,
  },
};

export const tips_base = { 1771: { desc: '尚未走到此处' }, 1772: { desc: '武将并无伤势' } };

/** Entrance in the hall of treasures. */
const entrance = hallEntrance({
  system: 49,
  scene: 'bamboo_hills_blocks_曹操',
  line: '兵行险着，步步为营',
  rules: '率六名武将沿棋盘而上，连战三章，伤势不消。',
  reward: '30203;30201;2',
});
export const open_treasure = entrance.row;

export const i18n_local = texts(`${entrance.words}
13901 请选择一名武将同行
13902 随军武将
13903 武将 <font color="#3F8000">{0}</font>/{1}
13904 武将 <font color="#AD1800">{0}</font>/{1}
13905 普通
13906 困难
13907 第一章 · {0}
13908 第二章 · {0}
13909 第三章 · {0}
13910 前行可得<font color="#FFE39A">历练</font>
13911 敌军阵地
13912 敌军阵容
13913 胜利奖励
13915 选择
13916 出战
13917 知道了
13918 此战未能取胜，是否保留战后状态？\\n<font color="#7A4418">确定</font>：双方伤势不变\\n<font color="#7A4418">取消</font>：双方回到战前
13919 医馆
13920 入内歇息，所有<font color="#7A4418">在世</font>武将恢复生命。
13921 前往
13922 仙祠
13923 焚香祈愿，所有<font color="#7A4418">阵亡</font>武将重返阵中。
13924 行商
13925 经过此处可得{0}积分
13926 招募武将
13928 免费刷新{0}次
13929 下次免费刷新 {0}
13930 遣散
13931 确认遣散
13932 武将已遣散
13933 请选择一名武将加入队伍
13934 队伍已满，请先遣散武将
13935 随军武将
13938 敌军统帅
13939 击败统帅，他便会加入你的队伍
13940 名次
13941 玩家
13942 积分
13943 阵容
13944 排行榜
13945 排名奖励
13946 我的名次：{0}
13947 我的积分：{0}
13948 本期结束时按名次发放奖励
13949 名次
13950 奖励
13951 选择难度
13952 战利品提升 {0}
13953 积分提升 {0}
13954 敌军实力提升 {0}
13955 华容道
13956 每期从六名武将启程，沿棋盘向上，每次走入相邻的一格。\\n武将的伤势会一直保留，可在医馆、仙祠或用伤药恢复。\\n战胜敌军后可从俘虏中招募一名武将，重复招募可升星。\\n走过章末的传送阵便进入下一章，共三章。\\n每期结束时重新开始，按积分发放排名奖励。
13957 宝箱
13958 可获得以下奖励
13959 再看看
13961 刷新
13962 战胜可得积分 <font color="#3F8000">{0}</font>
13965 放其离去
13966 {0}折
13967 请先选择武将
13968 该武将已达最高星级
13969 {0}愿意归降，但队伍已满。\\n是否遣散武将，腾出位置？
13970 本轮已经招募过武将，刷新后可再次招募
13971 第{0}名
13972 第{0}-{1}名
13973 已走出华容道
13974 放弃
13975 {0}已达最高星级，无法再次加入。\\n是否查看随军武将？
13976 尚未招募本轮武将，确定刷新？
13977 尚无神器可选
13979 本期剩余 {0}
13980 本期剩余 <font color="#9BE05A">{0}</font>
13981 一员先锋（{0}/{1}）
13982 一员副将（{0}/{1}）
13983 一员谋士（{0}/{1}）
13984 一员护卫（{0}/{1}）
13985 一员后援（{0}/{1}）
13986 最后一人（{0}/{1}）
13987 继续前行
13988 离开后无法再回到这里，确定继续前行？
13989 遣散
13990 确定遣散所选武将？
13991 招募
13992 升星
13993 觉醒
13994 该武将无法继续升星
13995 武将已加入队伍
13996 重复选择可提升星级
13997 是否花费{0}{1}购买？
13998 购买
13999 本期华容道已结束，可重新出发
`);
