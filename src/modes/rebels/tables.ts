import { generalAt } from '../../../resource/config/_grown';
import { hallEntrance } from '../../../resource/config/_halls';
import { byId, each, settings, texts } from '../../../resource/config/_rows';
import { npc_base as generals } from '../../../resource/config/dragon';
import { leaders } from './leaders';

export const implementedSystems = [64];

export const worldboss_init = settings({
  challengeItem: 30110,
  itemNum: 1,
  freeChallenge: 3,
  attackTimes: 0.5,
  openTime: '12:30-13:00',
});

const LEVELS = 8;
/** Returns the level of players whose generals are as strong as a leader and his squad. */
export const strengthOf = (step: number): number => 80 + step * 5;

export const worldboss_reward = each(1, LEVELS, step => ({
  id: step,
  lv: generalAt(strengthOf(step), 1).lv,
  challengeaward: `2:${20_000 * step};30201:${step}`,
  finallaward: `1:${100 * step};30206:${step};30204:1`,
}));

const PLACES = ['1-1', '2-2', '3-3', '4-10', '11-20', '21-50', '51-100'];

export const worldboss_rank = byId(
  PLACES.map((rank, index) => ({
    id: index + 1,
    rank,
    award: `1:${120 * (PLACES.length - index)};30206:${PLACES.length - index};2:${50_000 * (PLACES.length - index)}`,
  })),
);

export const worldboss_strategy = byId(
  leaders.map(({ name, skin, character, desc, method, attack, rage, giftTexts }, index) => ({
    id: index + 1,
    name,
    skin,
    character,
    desc,
    method,
    attackname: attack.name,
    attack: attack.desc,
    skillname1: rage.name,
    skill1: rage.desc,
    skillname2: giftTexts[0],
    skill2: giftTexts[1],
  })),
);

const FIRST_LEADER = 109_001;

/** `isboss` marks them as leaders, so that the damage to them is counted. */
export const npc_base = byId(
  leaders.map(({ name }, index) => ({
    ...Object.values(generals).find(general => general.name === name)!,
    id: FIRST_LEADER + index,
    isboss: 1,
  })),
);

/** Entrance in the hall of modes with set times. */
const entrance = hallEntrance({
  system: 64,
  scene: 'maple_camp_subdue_张角',
  line: '叛军来犯，全服共讨',
  rules: '全服玩家共同讨伐叛军首领，按伤害名次领取奖励。',
  reward: '1;30206;2',
  times: `每日 ${worldboss_init['openTime']!.value}`,
  place: 2,
});
export const open_time = entrance.row;

export const i18n_local = texts(`${entrance.words}
18500 讨伐叛军
18501 上次讨伐排行
18502 名次
18503 玩家
18504 伤害
18505 叛军将至
18506 全服主公共同讨伐叛军首领，按累计伤害排名。\\n每次开启可领取一次免费讨逆令，给予首领最后一击另有重赏。
18507 距开启 {0}
18508 首领特性
18509 讨伐规则
18510 活动期间，全服主公共同讨伐叛军首领。\\n每次开启可免费领取讨逆令，每场战斗消耗讨逆令。\\n结束后按累计伤害名次发放奖励，最后一击者另有重赏。
18511 剩余 {0}
18512 本次讨伐已结束
18513 克敌武将
18514 下列武将上阵时，伤害提升<font color=#3F8000>{0}%</font>
18515 讨逆令
18516 讨伐首领
18517 领取讨逆令
18518 {0} Lv.{1}
18519 伤害排行
18520 名次
18521 玩家
18522 累计伤害
18523 第{0}名
18524 {0}.{1}
18525 我的名次：<font color=#AD1800>{0}</font>
18526 累计伤害：<font color=#AD1800>{0}</font>
18528 首领等级
18529 奖励
18530 Lv.{0}
18531 每次讨伐均可获得
18532 讨伐奖励
18533 伤害奖励
18534 击杀奖励
18535 结束后按伤害名次通过邮件发放
18536 给予首领最后一击可得
18538 全服记录
18539 我的记录
18540 <font color=#7A4418>{0}.{1}</font>给予{2}<font color=#AD1800>最后一击</font>，造成{3}点伤害
18541 <font color=#7A4418>{0}.{1}</font>讨伐{2}，造成{3}点伤害
18546 当前不在讨伐时间
18547 我的名次：未上榜
18548 暂无排名
18549 即将开启
18550 叛军尚未集结
18551 还没有战斗记录
`);
