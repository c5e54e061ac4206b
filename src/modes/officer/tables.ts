import { each, rounded, settings, texts } from '../../../resource/config/_rows';
import { guards, leaderOf } from '../../../resource/config/dragon';

export const implementedSystems = [75];

const RANKS = ['伍长', '什长', '屯长', '军候', '校尉', '中郎将', '偏将军', '征北将军', '骠骑将军', '大将军'];
const LEVELS_PER_RANK = 6;
const LEVELS = RANKS.length * LEVELS_PER_RANK;

export const officer_init = settings({ npcMax: 5 });

export const officer_level = each(1, LEVELS, level => {
  const rank = Math.ceil(level / LEVELS_PER_RANK);
  return {
    name: RANKS[rank - 1]!,
    nameicon: `jx_font_jx${rank}_png`,
    icon: `jx_mc_hz${rank}gx`,
    attribute: `103:${12 * level};203:${120 * level};303:${6 * level};403:${6 * level}`,
    limit: level === LEVELS ? -1 : 20 * level,
    expend: `30325:${rank * 2}`,
  };
});

/** Returns the first level of a rank. */
const firstLevelOf = (rank: number): number => (rank - 1) * LEVELS_PER_RANK + 1;

export const officer_salary = each(1, RANKS.length, rank => ({
  level: firstLevelOf(rank),
  salary: `1:${10 * rank};2:${rounded(40_000 * rank)};30325:${rank}`,
}));

export const officer_promote = each(1, RANKS.length - 1, rank => ({
  level: firstLevelOf(rank + 1),
  reward: `1:${100 * rank};30102:${rank};30325:${5 * rank}`,
}));

const NPCS = 30;
/** Level of the first enemy, which suits a player who has just unlocked the mode. */
const FIRST_LEVEL = 40;
export const levelOf = (npc: number): number => FIRST_LEVEL + npc;

export const officer_npc = each(1, NPCS, id => {
  const setpoint = guards(levelOf(id), id);
  const { id: heropic, name } = leaderOf(setpoint);
  return { name, heropic, reward: `2:${rounded(20_000 + 1000 * id)};30325:1`, setpoint };
});

/** How many fights are rewarded, and the reward, for each range of 20 player levels. */
export const officer_mission = each(1, 6, band => ({
  playerlv: band === 6 ? '101-999' : `${(band - 1) * 20 + 1}-${band * 20}`,
  num: 3 + Math.floor(band / 2),
  reward: `1:${20 * band};30325:${2 + band};30101:1`,
}));

export const i18n_local = texts(`
22000 军衔
22001 演武
22002 军衔
22003 完成每日任务可获得军功，军功与虎符足够时即可晋升。\\n每晋升六级获得新的军衔，俸禄随军衔提升。\\n军衔属性对全体武将生效。
22004 下一级提升
22005 晋升条件
22006 {0} <font color=#3F8000>+{1}</font>
22007 军功 <font color={0}>{1}</font>/{2}
22008 {0} <font color={1}>{2}</font>/{3}
22009 获取军功
22010 军功不足，完成每日任务可获得军功
22011 升级
22012 晋升军衔
22013 每日俸禄
22014 晋升奖励
22015 俸禄
22016 军衔
22017 每日可领取一次
22018 达到军衔后可领取
22020 演武对手 <font color={0}>{1}</font>/{2}
22021 {0}后更换
22022 今日演武{0}次
22024 领取
22025 演武次数不足
22026 正在更换对手
22027 挑战
22028 挑战 {0}
22029 获胜可获得
22030 开始挑战
22031 军衔属性
22034 恭喜主公{0}|荣升{1}
22035 已达到最高军衔
22036 奖励已领取
22037 每日俸禄提升
22038 {0}秒后关闭
22039 晋升后可获得军衔属性
`);
