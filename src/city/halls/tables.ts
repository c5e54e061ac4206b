import { byId } from '../../../resource/config/_rows';
import { heroNamed, shardOf } from '../../../resource/config/heroes';

/** The halls themselves: treasures, expeditions, and modes with set times. */
export const built = [13, 24, 28];

/** A mode behind a hall: its system, name, what it is, how it is played, and what it can give. */
type Mode = [system: number, name: string, line: string, rules: string, reward: string];

/** Of whoever fights there. */
const FRAGMENTS = ['关羽', '曹操', '周瑜'].map(name => shardOf(heroNamed(name).id)).join(';');

/** Both halls list them in the order in which they open. */
const EXPEDITION: Mode[] = [
  [15, '日常副本', '六路试炼，日日不同', '每日可挑战六种副本各数次，通关后可扫荡。', '2;4;30202;30205'],
  [74, '过五关', '千里走单骑', '依次挑战守关大将，满足过关条件即可前进。', '22;30203;1'],
  [76, '影之试炼', '最强的对手是自己', '与自己的影子对决，层层递进。', '21;30208;2'],
  [23, '险路', '蜀道难，难于上青天', '沿险路逐关前行，攻下要隘可领取路途奖励。', '14;30201;2'],
  [71, '四海征途', '开疆拓土，占山为王', '沿各地之路逐一攻克据点，战胜守军即可占领。', '30205;14;16'],
  [25, '北伐', '六出祁山，兴复汉室', '率军北上，每日宝箱随进度开启。', '9;30203;30102'],
  [70, '列传', '重走英雄来时路', '完成武将列传，解锁专属属性。', '30309;30203;2'],
  [66, '名将挑战', '与名将一较高下', '派一名武将出战，获胜可得他的碎片。', FRAGMENTS],
  [38, '军团首领', '同袍并肩，共讨强敌', '军团成员共同挑战首领，按伤害领取奖励。', '8;30102;30205'],
  [37, '军团争霸', '群雄逐鹿，谁主沉浮', '每晚军团之间展开争霸，胜者封城。', '1;30102;30101'],
];

const TREASURE: Mode[] = [
  [36, '阵营试炼', '魏蜀吴群，各显神通', '上阵足够多的该阵营武将，方可挑战。', '30203;30207;30208'],
  [68, '摘星楼', '更上一层楼', '登楼摘星，楼层越高星辰越亮。', '10;30201;1'],
  [62, '屯田', '春种秋收，仓廪充实', '开垦田地种植作物，押运粮草，小心劫粮。', '41;42;43'],
  [26, '盗墓', '古墓深处，奇珍无数', '选择武将下墓探宝，伤势不消，逐层击败守墓人。', '1;30201;30151'],
  [49, '华容道', '兵行险着，步步为营', '率六名武将沿棋盘而上，连战三章，伤势不消。', '30203;30201;2'],
  [46, '兵法研读', '熟读兵书，运筹帷幄', '研读兵法，按时领取兵书。', '55001;55011;55901'],
  [52, '天梯', '三军过后尽开颜', '每周重排名次，按段位发放奖励。', '24;30204;1'],
];

/** The same, with the times at which they run. */
const LIMITED: [...Mode, times: string][] = [
  [
    43,
    '皇城争霸',
    '群雄混战，胜者为王',
    '活动期间进入皇城，击败守卫与其他玩家获得积分，积分第一者为皇城之主。',
    '1;30204;30102',
    '每日 20:30-21:00',
  ],
  [
    64,
    '讨伐叛军',
    '叛军来犯，全服共讨',
    '全服玩家共同讨伐叛军首领，按伤害名次领取奖励。',
    '1;30206;2',
    '每日 12:30-13:00',
  ],
  [9, '百家争鸣', '博古通今，对答如流', '限时回答问题，答得越快积分越高。', '1;5;30102', '每日 19:00'],
  [41, '长坂坡', '三路并进，一决胜负', '两军分三路交锋，派出队伍突破敌阵。', '1;30204;8', '周二、周四 21:00'],
  [50, '逐鹿中原', '攻城略地，逐鹿天下', '四大阵营争夺城池，占领城池可得产出。', '1;30204;30102', '周六 20:00-21:00'],
  [19, '天下第一', '英雄逐鹿，谁与争锋', '抢占席位参加小组赛与决赛，争夺天下第一。', '23;1;30204', '每周五 20:00'],
];

const FIRST_TEXT = 920_000;
const text = (system: number, part: number): number => FIRST_TEXT + system * 10 + part;

const hall = (modes: Mode[]) =>
  byId(
    modes.map(([systemid, title, , , reward], index) => ({
      id: index + 1,
      systemid,
      sort: index + 1,
      title,
      banner: `hall_img_${systemid}.png`,
      opentext: text(systemid, 0),
      depicttext: text(systemid, 1),
      systitle: text(systemid, 2),
      sysdesc: text(systemid, 3),
      reward,
    })),
  );

export const open_hall = hall(EXPEDITION);
export const open_treasure = hall(TREASURE);
/** The tournament has its board inside. */
export const open_time = byId(
  Object.values(hall(LIMITED.map(([system, name, line, rules, reward]) => [system, name, line, rules, reward]))).map(
    row => ({ ...row, obtain: Number(row.systemid !== 19) }),
  ),
);

const BUTTONS: [number, { content: string }][] = [
  [2405, { content: '前往' }],
  [2406, { content: '未开启' }],
  [5300, { content: '限时活动' }],
  [5301, { content: '限时活动' }],
  [5302, { content: '排名奖励' }],
];

const OPEN = '已开启';

export const i18n_local = Object.fromEntries([
  ...BUTTONS,
  ...[...EXPEDITION, ...TREASURE, ...LIMITED].flatMap(([system, title, line, rules, , times = OPEN]) =>
    [`<font color="#479000">${times}</font>`, line, title, rules].map((content, part) => [
      text(system, part),
      { content },
    ]),
  ),
]);
