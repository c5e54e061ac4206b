import { tabsAt } from '../../../../resource/config/_activity';
import { byId, IN_BAG, opensView, texts } from '../../../../resource/config/_rows';
import { priceOf } from '../../../../resource/config/_worth';

export const activity_base = tabsAt('festivals', {
  id: 10_107,
  name: '桃园画卷',
  icon: 'hd_icon_scroll_画_png',
  scene: 'spring_garden_scroll_刘备',
  describe: '集齐十六块画片，即可领取大奖。重复的画片可送给好友，也可向好友求助。',
});

const FIRST_PIECE = 30_751;
/** Links of the tasks and pieces. */
const [TO_PICTURE, TO_TASKS, TO_MARKET, TO_GIFTS, TO_SHOP] = [45_461, 45_462, 45_463, 50_506, 1103];
const NUMBERS = [...'一二三四五六七八九十'];
const numeral = (count: number): string => (count > 10 ? `十${NUMBERS[count - 11]}` : NUMBERS[count - 1]!);

/** Pieces row by row, with the ids of their items. Those in the middle are rarer. */
const PIECES = Array.from({ length: 16 }, (_, index) => {
  const [row, column] = [Math.floor(index / 4), index % 4];
  const inside = [row, column].filter(at => at === 1 || at === 2).length;
  return {
    cell: `${row + 1}-${column + 1}`,
    id: FIRST_PIECE + index,
    icon: `taoyuan_${index + 1}`,
    quality: 3 + inside,
  };
});

export const item_base = byId(
  PIECES.map(({ id, quality }, index) => ({
    ...IN_BAG,
    id,
    quality,
    name: `画片·${numeral(index + 1)}`,
    icon: `item_piece_${numeral(index + 1)}_png`,
    desc: '《桃园结义》的一角，集齐十六块即成全卷。',
    ...opensView(TO_PICTURE),
    get: '画卷任务;画市;好友相赠',
    linked: `${TO_TASKS};${TO_MARKET};${TO_GIFTS}`,
  })),
);

export const jigsaw_picture = {
  1: {
    fragment: PIECES.map(({ cell, id }) => `${cell}:${id}`).join(';'),
    interfaceicon: PIECES.map(({ icon }) => icon).join(';'),
    reward: '1:300;30203:1;30101:10;30202:10',
    /** How many hours the wishes of friends are kept. */
    preservation: 24,
  },
};

/** Actions that advance the tasks. The mock server counts them. */
export const ACTIONS = ['login', 'spend', 'give', 'ask', 'take', 'buy'] as const;

const TASKS: [
  action: (typeof ACTIONS)[number],
  tab: number,
  value: number,
  reward: string,
  desc: string,
  linked?: number,
][] = [
  ['login', 1, 1, '30751:1;30752:1', '今日登录游戏'],
  ['spend', 1, 100, '30753:1;2:20000', '今日消耗{1}元宝', TO_SHOP],
  ['spend', 1, 500, '30757:1;30754:1', '今日消耗{1}元宝', TO_SHOP],
  ['ask', 1, 1, '30755:1;2:20000', '向好友求助{1}次', TO_PICTURE],
  ['give', 1, 1, '30756:1;1:20', '赠送好友{1}块画片', TO_PICTURE],
  ['login', 2, 3, '30761:1;30762:1', '累计登录{1}天'],
  ['take', 2, 5, '30758:1;30759:1', '累计收下{1}块画片', TO_PICTURE],
  ['give', 2, 5, '30760:1;1:100', '累计赠送{1}块画片', TO_PICTURE],
  ['buy', 2, 3, '30763:1;30764:1', '在画市购买{1}次', TO_MARKET],
  ['spend', 2, 3000, '30765:1;30766:1', '累计消耗{1}元宝', TO_SHOP],
];

export const jigsaw_task = byId(
  TASKS.map(([, tabs, value, reward, desc, linked = 0], index) => ({
    id: index + 1,
    tabs,
    ver: 1,
    unlock: 1,
    value,
    desc,
    reward,
    linked,
  })),
);
export const actionOf = (id: number): string => TASKS[id - 1]![0];

const price = (goods: string): string => `1:${priceOf(goods)}`;

const OFFERS: [name: string, reward: string, limit: number, pid: string, price: string][] = [
  ['每日画片', '30751:1;30766:1', 1, '', ''],
  ['边角画片', '30752:1;30753:1;30763:1', 3, '', price('30752:1;30753:1;30763:1')],
  ['画心画片', '30756:1;30757:1', 2, '', price('30756:1;30757:1')],
  ['画师礼盒', '30760:1;30761:1;30101:8', 2, 'r10107a', ''],
  ['全卷礼盒', '30755:1;30758:1;30759:1;30762:1;1:300;30101:16', 1, 'r10107b', ''],
];

export const jigsaw_market = byId(
  OFFERS.map(([name, reward, limit, pid, price], index) => ({
    id: index + 1,
    ver: 1,
    name,
    reward,
    time: limit,
    pid,
    price,
  })),
);

export const tips_base = { 1794: { desc: '这份心意已经不在了' } };

export const i18n_local = texts(`
20100 桃园画卷
20101 画卷
20102 任务
20103 画市
20104 剩余 {0}
20105 集齐画片，合成全卷
20106 剩余 {0}
20107 <font color="{0}">{1}</font>/{2}
20108 <font color="{0}">{1}</font>/{2}
20109 向好友求助
20110 全卷大奖
20111 集齐十六块画片，即可领取
20112 好友互助
20113 好友赠送
20114 好友求助
20115 送你<font color="{0}">{1}</font>
20116 收下
20117 今日还可收下{0}块
20118 全部收下
20119 收下后放入行囊
20120 求<font color="{0}">{1}</font>　拥有{2}
20121 求助保留{0}小时
20122 全部忽略
20123 今日还可赠送{0}块
20124 今日还可赠送{0}块
20125 赠送好友
20126 赠送给谁
20127 向谁求助
20128 赠送
20129 求助
20130 前往
20131 领取
20132 画片
20133 只有一块，舍不得送
20134 今日赠送次数已用完
20135 已赠送
20136 已忽略
20137 已向好友求助
20138 将<font color="{0}">{1}</font>送给好友？
20139 忽略这条求助？
20140 刚刚问过，{0}秒后再来
20141 没有可收下的画片
20142 未完成
20143 没有好友求助
20144 今日不能再收了
20145 还没有好友，先去结识几位吧
20146 还没有收到画片
`);
