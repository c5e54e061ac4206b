import { hallEntrance } from '../../../resource/config/_halls';
import { byId, each, rounded, settings, texts } from '../../../resource/config/_rows';
import { guards } from '../../../resource/config/dragon';

export const implementedSystems = [23];

const STAGES = 100;
/** Level of the first guards, which suits a player who has just unlocked the road. Each stage adds a level. */
const FIRST_LEVEL = 15;

export const road_init = settings({ freeTimes: 3, purchase: 5, price: '1:30;1:50;1:80;1:120;1:160' });

export const road_base = each(1, STAGES, id => ({
  id,
  npc: guards(FIRST_LEVEL + id, id * 3),
  firstreward: `1:${20 + 2 * id};30201:${2 + Math.floor(id / 10)}`,
  reward: `14:${20 + 4 * id};2:${rounded(10_000 + 2000 * id)}`,
}));

/** How many stages must be cleared for each task. */
const TARGETS = [3, 6, 10, 15, 20, 25, 30, 40, 50, 60, 80, 100];

export const road_task = byId(
  TARGETS.map((target, index) => ({
    id: index + 1,
    target,
    reward: `${index % 3 === 2 ? `30204:${2 + index};` : ''}1:${50 + 10 * target};14:${100 * (index + 1)}`,
    // Every third task has a great reward, with this picture as its label.
    important: index % 3 === 2 ? 'xl_img_dajiang_png' : '',
  })),
);

export const secretary_base = {
  14: { subtype: 14, first: 1, title: '险路', desc: '尚有次数', icon: 'item_boots_png', linked: 2000, openid: 23 },
};

/** Entrance in the hall of expeditions. */
const entrance = hallEntrance({
  system: 23,
  scene: 'bamboo_hills_pass_张飞',
  line: '蜀道之难，难于上青天',
  rules: '沿险路逐关前行，攻下要隘可领取路途奖励。',
  reward: '14;30201;2',
});
export const open_hall = entrance.row;

export const i18n_local = texts(`${entrance.words}
2314 任务奖励
4200 剩余次数：{0}/{1}
4201 <font color=#FFE39A>{0}</font> {1}
4202 {0}扫荡
4203 挑战
4204 第{0}关
4205 排行榜
4206 通过{0}关（<font color=#3F8000>{1}/{2}</font>）
4207 守关阵容
4208 通关奖励
4209 第
4210 关
4211 花费{0}{1}购买1次？\\n今日还可购买{2}次
4212 险路
4213 沿险路逐关前行，当前关卡可随时挑战，不耗次数。\\n已通过的关卡可以扫荡，每日有免费次数，用完后可花元宝购买。\\n通过一定关数，可领取路途奖励。
4214 今日次数已用完
4215 名次
4216 玩家
4217 战力
4218 关卡
4220 险路排行
4221 已通过{0}关
4222 我的名次：{0}
4223 战力 {0}
4224 {0}关
4225 领取
4226 今日购买次数已用完
4227 通过{0}关（{1}/{2}）
4228 通过前面的关卡后开启
4229 上一程
4230 下一程
4232 再过{0}关
`);
