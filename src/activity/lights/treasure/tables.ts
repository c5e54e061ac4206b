import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_007,
  level: 1,
  name: '藏宝阁',
  icon: 'hd_icon_castle_阁_png',
  describe:
    '普通寻宝消耗寻宝令，珍稀寻宝消耗高级招募令。\n灯光停处即为所得；每次寻宝另得声望与幸运值。\n幸运值达到目标，可领取额外奖励。\n宝物不合心意时可刷新，每隔一段时间免费一次。',
});

/** Prices of one draw and of ten, in the ordinary pool and in the precious one. */
const ONE = ['10:20', '30102:1'];
const TEN = ['10:200', '30102:10'];

export const treasure_init = {
  expend: { value: `1,${ONE[0]};2,${ONE[1]}` },
  continuation: { value: `1,${TEN[0]};2,${TEN[1]}` },
  ordinary: { value: '10' },
  precious: { value: '10' },
  price: { value: '1:20' },
  record: { value: '30' },
  ordinaryAward: { value: '20,30201:20;50,30006:6;100,1:200;200,30101:16' },
  preciousAward: { value: '20,30006:12;50,30101:16;100,1:500;200,50004:1' },
  ordinaryScore: { value: '22:5' },
  preciousScore: { value: '22:30' },
  shop: { value: '1109' },
};

/** `time` is how many times the prize can be won, or -1 for no limit. */
type Prizes = [reward: string, weight: number, time: number][];

/**
 * The prizes form pairs: the first and the second, the third and the fourth, and so on. The weights of each pair add up
 * to 20. Each board omits one pair, so the average probabilities match the ones that players see.
 */
const ORDINARY: Prizes = [
  ['2:50000', 18, -1],
  ['30103:10', 2, 3],
  ['30201:10', 19, -1],
  ['1:500', 1, 1],
  ['30004:25', 14, -1],
  ['30109:1', 6, -1],
  ['30101:2', 12, -1],
  ['1:50', 8, -1],
  ['30006:4', 10, -1],
  ['2:200000', 10, -1],
];
const PRECIOUS: Prizes = [
  ['2:400000', 18, -1],
  ['50004:1', 2, 2],
  ['30201:300', 19, -1],
  ['30102:10', 1, 1],
  ['30006:12', 15, -1],
  ['6:1', 5, 5],
  ['30109:3', 12, -1],
  ['1:200', 8, -1],
  ['30101:10', 19, -1],
  ['1:2000', 1, 1],
];

const rows = (prizes: Prizes) =>
  byId(prizes.map(([reward, weight, time], index) => ({ id: index + 1, reward, weight, time })));
export const treasure_ordinary = rows(ORDINARY);
export const treasure_precious = rows(PRECIOUS);

const shown = (prizes: Prizes, type: number) => {
  const all = prizes.reduce((sum, [, weight]) => sum + weight, 0);
  return prizes.map(([reward, weight], index) => ({
    id: type * 100 + index,
    type,
    region: '1,999',
    reward: Number(reward.split(':')[0]),
    probability: String(weight / all),
  }));
};
export const treasure_show = byId([...shown(ORDINARY, 1), ...shown(PRECIOUS, 2)]);

export const secretary_base = {
  26: {
    subtype: 26,
    first: 1,
    linked: 1700,
    title: '藏宝阁',
    desc: '可免费刷新宝物',
    icon: 'item_map_png',
  },
};

export const i18n_local = texts(`
1700 藏宝阁
1701 {0}后免费
1702 刷新
1703 寻宝{0}次
1704 每次寻宝获得{0}{1}
1705 拥有：
1706 普通寻宝
1707 珍稀寻宝
1708 <font color="#7A4418">{0}</font>获得了<font color="#3F8000">{1}</font>
1709 本次免费
1710 元宝不足，是否前往充值？
1711 寻宝规则
`);
