import { hallEntrance } from '../../../resource/config/_halls';
import { byId, settings, texts } from '../../../resource/config/_rows';
import { shownGuards } from '../../../resource/config/dragon';

export const implementedSystems = [38];

export const legionboss_init = settings({
  freeTimes: 2,
  purchase: 5,
  price: '1:20;1:40;1:60',
  rankShow: 100,
  rankShow1: 50,
});

/** Type of the boss, his squad (its level and line-up), and the base score of a fight. */
const BOSSES: [type: number, npc: number, score: number][] = [
  [1, shownGuards(50, 35), 1000],
  [2, shownGuards(65, 25), 1200],
  [3, shownGuards(80, 30), 1400],
];
export const legionboss_base = byId(BOSSES.map(([type, npc, score], index) => ({ id: index + 1, type, npc, score })));

export const legionboss_type = byId([
  { id: 1, showskill: '201;202;205', skill: '1;2;3;4' },
  { id: 2, showskill: '203;207;209', skill: '1;2;3;4;5;6' },
  { id: 3, showskill: '204;206;208;210', skill: '2;4;6' },
]);

const LEVELS = 5;
/** Difficulty skills. Only bosses above the level `unlock` have the skill, and each of its levels adds `step`. */
const SKILLS: [name: string, picture: string, unlock: number, desc: string, step: number][] = [
  ['狂怒', 'raid', 0, '首领攻击提升{0}%', 10],
  ['铁壁', 'guard', 10, '首领防御提升{0}%', 10],
  ['不屈', 'heal', 20, '首领生命提升{0}%', 10],
  ['威压', 'omen', 140, '首领初始怒气提高{0}点', 1],
  ['破甲', 'breach', 30, '首领暴击提升{0}%', 8],
  ['烈焰', 'fire', 140, '我方攻击、生命与防御降低{0}%', 2],
];

/** Returns how strong the effect of a skill is: the number in its description. */
export const effectOf = (skill: number, level: number): number => SKILLS[skill - 1]![4] * level;

/** All levels of each skill. */
export const legionboss_skill = byId(
  SKILLS.flatMap(([name, picture, unlock, desc], index) =>
    Array.from({ length: LEVELS }, (_, levelIndex) => ({
      id: (index + 1) * 100 + levelIndex + 1,
      skill: index + 1,
      level: levelIndex + 1,
      name,
      unlock,
      icon: `skill_${picture}_png`,
      score: 50 * (levelIndex + 1),
      desc: desc.replace('{0}', String(effectOf(index + 1, levelIndex + 1))),
    })),
  ),
);

type Reward = [startrk: number, endrk: number, items: string, title?: string, prize?: string];
const rewards = (rows: Reward[]) =>
  byId(
    rows.map(([startrk, endrk, items, title = '', prize = ''], index) => ({
      id: index + 1,
      startrk,
      endrk,
      items,
      ...(title && { title }),
      ...(prize && { prize }),
    })),
  );

/** Rewards for each boss. Several come each day. */
export const legionboss_reward1 = rewards([
  [1, 1, '1:50;8:400', '30101:3', '1,30205:5|2,30202:5|3,30201:50'],
  [2, 3, '1:30;8:300', '30101:2', '1,30205:3|2,30202:3|3,30201:30'],
  [4, 10, '1:20;8:200', '30101:1'],
  [11, 50, '1:10;8:100'],
  [51, 9999, '8:50'],
]);

export const legionboss_reward2 = rewards([
  [1, 1, '1:30;8:200', '30101:2', '1,30205:2|2,30202:2|3,30201:20'],
  [2, 3, '1:20;8:150', '30101:1'],
  [4, 10, '1:10;8:100'],
  [11, 9999, '8:50'],
]);

/** Leaderboards of players and legions. Columns in `sort`: "n" for players, "ln" for legions, "p" for the score. */
export const rank_rank = byId([
  { id: 12, name: '首领个人榜', sort: 'n,ln,p', refreshInterval: 60, rankingnum: 100 },
  { id: 13, name: '首领军团榜', sort: 'ln,p', refreshInterval: 60, rankingnum: 50 },
]);

export const secretary_base = {
  18: {
    subtype: 18,
    first: 1,
    openid: 38,
    linked: 4301,
    title: '军团首领',
    desc: '首领降临，尚可挑战',
    icon: 'item_halberd_png',
  },
};

/** Error texts of the server. */
export const tips_base = {
  1671: { desc: '首领不在，无法挑战' },
  1672: { desc: '挑战次数不足' },
};

/** Entry in the hall of expeditions. */
const entrance = hallEntrance({
  system: 38,
  scene: 'embers_camp_leader_董卓',
  line: '同袍并肩，共讨强敌',
  rules: '军团成员共同挑战首领，按积分排名领取奖励。',
  reward: '8;30101;30205',
});
export const open_hall = entrance.row;

export const i18n_local = texts(`${entrance.words}
7800 首领技能
7801 难度技能
7802 挑战
7803 军团首领
7804 Lv.{0}
7805 {0}后离去
7806 首领说明
7807 【讨伐首领】\\n首领降临期间，每位成员皆可挑战，所得积分计入个人与军团排名。\\n\\n【难度技能】\\n成员可调整首领的难度技能。难度越高，每次挑战所得积分越多。\\n\\n【排名奖励】\\n首领离去后，按个人与军团排名向参战成员发放奖励。
7808 剩余次数：<font color=#3F8000>{0}/{1}</font>
7809 可购买次数：<font color=#AD1800>{0}/{1}</font>
7810 我的积分：<font color=#7A4418>{0}</font>　每战积分：<font color=#7A4418>{1}</font> <font color=#3F8000>{2}</font>
7811 排名
7812 名称
7813 积分与奖励
7814 个人排名
7815 军团排名
7816 当前排名奖励
7817 未上榜
7818 我的排名：<font color=#7A4418>{0}</font>
7819 军团排名：<font color=#7A4418>{0}</font>
7821 首领预告
7822 首领{0}级后解锁
7823 虚位以待
7824 盟友战绩
7825 挑战与购买次数均已用完
7830 {0}后降临
7831 即将降临的首领
7834 难度已达最高
7835 难度已为最低
7840 花费{0}{1}购买1次挑战？\\n已购买{2}/{3}次
7842 已购买{0}次，无法继续购买
7843 已购得1次挑战
7846 参与挑战且军团上榜，即可获得奖励
7847 挑战首领，上榜即可获得奖励
7849 {0}　积分<font color=#3F8000>+{1}</font>
7852 我的积分：<font color=#7A4418>{0}</font>
7853 {0}后可挑战
7855 可购买次数：<font color=#3F8000>{0}/{1}</font>
`);
