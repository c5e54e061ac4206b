import { typicalPower } from '../../../resource/config/_grown';
import { hallEntrance } from '../../../resource/config/_halls';
import { byId, each, rounded, settings, texts } from '../../../resource/config/_rows';
import { guards } from '../../../resource/config/dragon';
import { equip_tool } from '../../growth/heroTools/tables';

export const implementedSystems = [36];

/** Factions: name, two lines about their trial, the days on which it is open, and its special reward. */
const FACTIONS = [
  ['魏国试炼', '魏武挥鞭，东临碣石', '魏国武将方可担当先锋', '1,4,7', 30_202],
  ['蜀国试炼', '桃园结义，匡扶汉室', '蜀国武将方可担当先锋', '2,5,7', 30_203],
  ['吴国试炼', '坐断东南，战未曾休', '吴国武将方可担当先锋', '3,6,7', 30_207],
  ['群雄试炼', '逐鹿天下，各为其主', '群雄武将方可担当先锋', '1,2,3,4,5,6,7', 30_208],
] as const;

const STAGES = 30;
/** Returns the simplest weapons of a country. The first victory on a stage gives one. */
const toolsOf = (country: number) =>
  Object.values(equip_tool).filter(tool => tool.country === country && tool.synthetise === '-1');

/** Level of the guards on the first stage, for players who have just unlocked the mode, and its increase per stage. */
const [FIRST_LEVEL, LEVELS_PER_STAGE] = [14, 3];

/** Text ids: the first faction's name and description, and the condition of the stages. */
const [NAMES, DESCRIPTIONS, CONDITION] = [941_000, 941_010, 941_099];
/** The text id of a stage's name is this number plus the number of the stage. */
const STAGE_NAMES = 941_100;

export const practice_init = settings({ purchase: 3, price: '1:50;1:80;1:120', prEffect: '0,2' });

export const practice_type = byId(
  FACTIONS.map(([, , , open], index) => ({
    id: index + 1,
    name: NAMES + index,
    country: index + 1,
    open,
    desc: `${DESCRIPTIONS + 2 * index};${DESCRIPTIONS + 2 * index + 1}`,
  })),
);

export const practice_base = byId(
  FACTIONS.flatMap(([, , , , special], faction) =>
    Array.from({ length: STAGES }, (_, index) => ({
      id: (faction + 1) * 1000 + index + 1,
      type: faction + 1,
      storey: index + 1,
      npc: guards(FIRST_LEVEL + LEVELS_PER_STAGE * index, index + faction * 7),
      name: STAGE_NAMES + index + 1,
      condition: typicalPower(FIRST_LEVEL + LEVELS_PER_STAGE * index),
      desc: CONDITION,
      number: Math.min(5, 1 + Math.floor(index / 5)),
      show: '30204;30102',
      firstreward: `1:${20 + 5 * index};${special}:${2 + Math.floor(index / 3)};${toolsOf(faction + 1)[index % 2]!.id}:1`,
      reward: `2:${rounded(12_000 * (1 + index))};${special}:${1 + Math.floor(index / 12)}`,
    })),
  ),
);

export const practice_reward = byId(
  [
    [1, 1, 1000],
    [2, 2, 800],
    [3, 3, 600],
    [4, 10, 400],
    [11, 20, 250],
    [21, 50, 150],
    [51, 100, 80],
  ].map(([startrk, endrk, gold], index) => ({
    id: index + 1,
    startrk: startrk!,
    endrk: endrk!,
    items: `1:${gold};30203:${Math.ceil(gold! / 250)};2:${gold! * 500}`,
  })),
);

/** Entrance in the hall of treasures. */
const entrance = hallEntrance({
  system: 36,
  scene: 'snow_camp_countries_孙权',
  line: '魏蜀吴群，各显神通',
  rules: '上阵足够多的该阵营武将，方可挑战。',
  reward: '30203;30207;30208',
});
export const open_treasure = entrance.row;

export const i18n_local = {
  ...texts(entrance.words),
  ...Object.fromEntries(
    FACTIONS.flatMap(([name, first, second], index) => [
      [NAMES + index, { content: name }],
      [DESCRIPTIONS + 2 * index, { content: first }],
      [DESCRIPTIONS + 2 * index + 1, { content: second }],
    ]),
  ),
  ...each(STAGE_NAMES + 1, STAGE_NAMES + STAGES, id => ({ content: `第${id - STAGE_NAMES}关` })),
  [CONDITION]: { content: '需上阵{0}名本阵营武将' },
  ...texts(`
6200 今日剩余次数：{0}
6201 今日可购次数：{0}
6202 阵营试炼
6203 四大阵营各有试炼之路，在开放日内可挑战。\\n上阵指定数量的该阵营武将，方可挑战当前关卡。\\n已通关的关卡可直接扫荡，挑战与扫荡共用次数。\\n拥有试炼特权，每日可多购买次数。\\n每周一按排行通过邮件发放奖励。
6204 <u>试炼特权可增加购买次数</u>
6206 剩余次数：{0}
6207 阵营试炼排行
6208 排行
6209 奖励
6210 我的名次：{0}
6211 我的名次：{0}
6212 推荐战力 {0}
6213 扫荡
6214 挑战
6215 未开启
6216 第{0}名
6217 周一
6218 周二
6219 周三
6220 周四
6221 周五
6222 周六
6223 周日
6224 该阵营今日未开放
6225 {0}开放
6226 剩余 {0}
6227 名次
6228 玩家
6229 战力
6230 关数
6267 购买次数
6268 特权生效中，今日还可购买{0}次
6269 今日购买次数已用完
6270 今日次数已用完，明日再来
6271 分享
6272 购买成功
6273 虚位以待
6274 特权剩余{0}天
6275 今日还可购买{0}次，试炼特权可增加购买次数
6276 今日购买次数已用完。\\n激活试炼特权可增加购买次数，是否前往？
`),
};
