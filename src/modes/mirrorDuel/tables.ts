import { hallEntrance } from '../../../resource/config/_halls';
import { byId, each, rounded, settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [76];

/** Name and description of each mirror, from the weakest to the strongest. */
const MIRRORS = [
  ['初影', '影子比本尊稍弱，可先试手'],
  ['同影', '影子与本尊势均力敌'],
  ['重影', '影子比本尊更胜一筹'],
  ['魅影', '影子战意高昂，慎重应对'],
  ['神影', '影子远胜本尊，败亦有赏'],
] as const;

export const shadow_init = settings({ freeTimes: 3, purchase: 5, price: '1:50;1:80;1:120' });

export const shadow_checkpoint = each(1, MIRRORS.length, id => ({
  name: MIRRORS[id - 1]![0],
  tips: MIRRORS[id - 1]![1],
  winaward: `21:${20 * id};30208:1;2:${rounded(30_000 * id)}`,
  loseaward: `21:${5 * id};2:${rounded(6000 * id)}`,
}));

export const rank_rank = byId([{ id: 46, name: '影之试炼', rankingnum: 47, shareid: 4 }]);

/** Entrance in the hall of expeditions. */
const entrance = hallEntrance({
  system: 76,
  scene: 'lanterns_hills_mirror_司马懿',
  line: '最强的对手是自己',
  rules: '与自己的影子对决，胜负皆有奖励。',
  reward: '21;30208;2',
});
export const open_hall = entrance.row;

export const i18n_local = texts(`${entrance.words}
14106 <font color={2}>{0}/{1}</font>
22100 影之试炼
22101 镜中之影就是你自己的阵容：换下一名武将，影子也随之改变。\\n选择关卡后即可挑战，胜负皆有奖励，关卡越高奖励越丰厚。\\n每日有免费次数，用完后可花元宝购买。
22102 影之试炼
22103 今日剩余次数
22104 今日可购次数
22105 花费{0}元宝购买1次挑战？\\n今日还可购买{1}次
22106 挑战
22107 今日挑战次数已用完
22108 今日购买次数已用完
22109 <font color=#7A4418>{0}</font>\\n{1}
22110 选择关卡
22111 确定
22112 关卡奖励
22113 关卡
22114 奖励
22115 失败
22116 胜利
22117 影之试炼排行
22118 名次
22119 玩家
22120 等级
22121 积分
22122 当前关卡
`);
