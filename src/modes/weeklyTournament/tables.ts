import { hallEntrance } from '../../../resource/config/_halls';
import { byId, settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [19];

export const contest_init = settings({
  weekly: '5',
  openTime: '21:00',
  stakeWin: 1,
  stakeFail: -0.5,
  dispelCD: '1:20',
  scoreRange: '50-500',
});

/** Prizes by place, or range of places. Place 0 stands for players who have fought for a seat but have none. */
const PRIZES: [rank: string, items: string][] = [
  ['1', '1:1500;23:3000;30204:10;30206:5'],
  ['2', '1:1000;23:2200;30204:8;30206:4'],
  ['3', '1:800;23:1800;30204:6;30206:3'],
  ['4', '1:600;23:1500;30204:5;30206:3'],
  ['5,8', '1:400;23:1000;30204:3;30206:2'],
  ['9,16', '1:250;23:700;30204:2;30206:1'],
  ['17,32', '1:150;23:400;30204:1'],
  ['0', '23:100;2:50000'],
];

export const contest_reward = byId(PRIZES.map(([rank, items], index) => ({ id: index + 1, rank, items })));

export const tips_base = {
  1781: { desc: '席位已经易主' },
  1782: { desc: '助威已经结束' },
  1783: { desc: '抢占席位已经结束' },
};

/** Entrance in the hall of modes with set times. */
const entrance = hallEntrance({
  system: 19,
  scene: 'dawn_palace_first_吕布',
  line: '英雄逐鹿，谁与争锋',
  rules: '抢占席位参加小组赛与决赛，争夺天下第一。',
  reward: '23;1;30204',
  times: `每周五 ${contest_init['openTime']!.value}`,
  place: 6,
  // The ranking is inside the mode.
  board: false,
});
export const open_time = entrance.row;

export const i18n_local = texts(`${entrance.words}
5101 膜拜冠军
5102 已膜拜
5103 天下第一
5104 【抢占席位】\\n共有32个席位。空席可直接入座，已有人的席位须击败其主人。每人只能占据一席。\\n\\n【小组赛】\\n32位主公分为四组，每组八人，两两对决，三局两胜，胜者晋级。\\n\\n【决赛】\\n四组头名角逐天下第一。\\n\\n【助威】\\n每轮开战前可为一方助威，获胜返还双倍积分，落败返还一半。\\n赛事结束后，助威者每剩10积分可得1枚比武币，由邮件送达。
5105 距下届开始 {0}
5106 每周{0} {1}
5107 、
5108 往届对阵
5109 防守阵容
5110 三十二席，群雄并起。击败所有对手的人，将受万人膜拜。
5112 战力{0}
5113 抢占席位剩余 {0}
5114 <font color=#7A4418>{0}</font>守住了席位，击退<font color=#7A4418>{1}</font>
5115 <font color=#7A4418>{0}</font>击败<font color=#7A4418>{1}</font>，夺得席位
5116 挑战冷却 {0}秒
5117 <u>清除</u>
5118 全部战况
5119 我的战况
5123 是否花费{0}{1}清除挑战冷却？
5126 名次奖励
5127 名次
5128 奖励
5129 助威 {0}
5130 助威积分 {0}
5132 已助威
5134 本届战况保留 {0}
5137 助威
5138 小组赛
5139 决赛
5140 选择助威积分
5141 投入{0}积分，剩余{1}积分
5142 若其获胜，返还 {0} 积分
5143 若其落败，返还 {0} 积分
5144 对决战报
5145 青龙组
5146 白虎组
5147 朱雀组
5148 玄武组
5149 虚位以待
5150 你
5151 你已占据一席
5152 是否占据此席位？
5153 助威中，开战倒计时 {0}
5155 {0} 第{1}局 {2}
5156 小组赛结束后开启决赛
5159 尚无往届对阵
5160 暂无战况
5161 <font color=#7A4418>{0}</font>夺走了你的席位，是否复仇？
5162 天下第一尚未开放
5163 本轮已助威
5164 本轮助威已结束
5165 {0}强赛
5166 冠军战
5167 半决赛
5169 席位已经易主，是否仍要挑战？
5170 战斗中无法观看回放
5171 助威返还{0}积分
5172 第一局
5173 第二局
5174 第三局
5176 回放
5177 尚未开战
`);
