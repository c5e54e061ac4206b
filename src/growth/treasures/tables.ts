import { byId, IN_BAG, opensView, texts } from '../../../resource/config/_rows';
import { sourcesOf } from '../../../resource/config/_sources';

/** System 5 is the hall of state treasures. */
export const implementedSystems = [5];

export const item_base = byId([
  {
    id: 30_220,
    name: '问鼎石',
    icon: 'item_ore_鼎_green_png',
    quality: 4,
    desc: '提升国器星级所需的材料。',
    ...IN_BAG,
    ...opensView(3601),
    ...sourcesOf(['国器寻访', 3602]),
  },
  {
    id: 30_221,
    name: '寻访令',
    icon: 'item_order_访_amber_png',
    quality: 4,
    desc: '在国器阁寻访国器。',
    ...IN_BAG,
    ...opensView(3602),
    ...sourcesOf(),
  },
]);

/** Pairs of treasures with a bonus for players who have both. */
const RESONANCES: [name: string, members: [number, number], attribute: string][] = [
  ['受命于天', [70_001, 70_003], '103:600;203:7200'],
  ['问鼎中原', [70_002, 70_006], '103:480;303:240;403:240'],
  ['礼乐之邦', [70_004, 70_007], '203:5400;303:180'],
  ['千里指南', [70_005, 70_009], '103:360;203:3600'],
  ['长明不灭', [70_007, 70_008], '203:2400;403:120'],
];

export const ware_resonance = byId(
  RESONANCES.map(([name, members, attribute], index) => ({
    id: index + 1,
    name,
    treasure: members.join(';'),
    attribute,
  })),
);

const TREASURES = 1;
const OTHER_ITEMS = 2;

const DRAW_RESULTS: [reward: string, show: number, icontype: number][] = [
  ['70001:1', 0.005, TREASURES],
  ['70002:1', 0.005, TREASURES],
  ['70003:1', 0.005, TREASURES],
  ['70004:1', 0.02, TREASURES],
  ['70005:1', 0.02, TREASURES],
  ['70006:1', 0.025, TREASURES],
  ['70007:1', 0.05, TREASURES],
  ['70008:1', 0.05, TREASURES],
  ['70009:1', 0.05, TREASURES],
  ['72001:5', 0.05, OTHER_ITEMS],
  ['72002:5', 0.05, OTHER_ITEMS],
  ['72004:8', 0.1, OTHER_ITEMS],
  ['72007:10', 0.12, OTHER_ITEMS],
  ['14:300', 0.25, OTHER_ITEMS],
  ['30220:5', 0.2, OTHER_ITEMS],
];

export const ware_extract = byId(
  DRAW_RESULTS.map(([reward, show, icontype], index) => ({ id: index + 1, reward, show, icontype })),
);

export const secretary_base = {
  19: {
    subtype: 19,
    first: 1,
    openid: 5,
    linked: 3602,
    title: '国器寻访',
    desc: '尚有免费次数',
    icon: 'item_goldchest_png',
  },
};

export const i18n_local = texts(`
1131 国器
1132 寻访
1133 分解
1134 属性加成
1135 技能提升
1136 今日还可用元宝寻访{0}次
1137 <u>开通特权，元宝寻访八折</u>
1138 寻访可得国器、碎片与培养材料
1139 {0}后免费
1141 寻访奖池
1142 国器
1143 碎片与材料
1145 升级
1146 升星
1147 升星消耗
1148 激活
1149 国器
1150 碎片
1151 分解
1152 已选择{0}/10件国器
1153 已选择{0}/10种碎片
1154 国器加成对全体武将生效
1155 {0}级开启
1156 {0} <font color="#3F8000">+{1}</font>
1157 已选择{0}件国器，不能再多了
1158 已选择{0}种碎片，不能再多了
1159 更换
1160 卸下
1162 升级
1163 等级 {0}/{1}
1165 上阵的国器会在战斗中施展技能
1166 我的国器
1167 国器
1168 碎片
1170 寻访一次
1171 寻访十次
1182 分解预览
1183 分解后可获得
1184 消耗
1185 将该国器回退
1186 并返还以下材料
1191 国器共鸣
1192 国器回退
1193 <font color="#3F8000">{0}/{1}</font>
1194 <font color="#AD1800">{0}/{1}</font>
1195 技能详情
1196 国器技能
1198 请先选择要分解的国器或碎片
1517 同名国器不足
4521 请先卸下国器
4522 国器技能
4523 特权生效中，剩余{0}天
4524 今日的元宝寻访次数已用完
4525 上阵
4526 已有同名国器上阵
4527 已达最高星级
4528 国器技能已完全觉醒
5835 已达最高等级
9412 剩余的元宝寻访次数不足十次
9413 <font color="#AD1800">{0}</font>/{1}
9414 {0}/{1}
9419 寻访特权
9420 特权期间，用元宝寻访国器享八折优惠。
9425 技能等级 {0}\\n{1}
14400 升星后技能将获得提升
14401 <font color="#3F8000">{0}级：{1}</font>
144010 {0}级：{1}
14402 <u>技能一览</u>
14403 合成
14404 获取
14405 前往寻访
14406 已激活
14407 共鸣属性
144008 国器技能
144009 点击任意位置关闭
144012 这里还空空如也
144013 国器商店
`);
