import { byId } from '../../../resource/config/_rows';
import type { SystemName } from '../../../resource/config/unlock';

/** Merchants, the preview of new systems, and the list of tasks. */
export const implementedSystems = [16, 47, 67];

type Chore = [
  subtype: number,
  /** 1 for the main list, 0 for the suggestions below it. */
  first: 0 | 1,
  title: string,
  desc: string,
  picture: string,
  linked: number,
  /** System that the task needs, types of tasks that hide it, and threshold of its rule. */
  more?: { openid?: number; hide?: string; target?: number },
];

const CHORES: Chore[] = [
  [5, 1, '征战收益', '马车快装满了', 'coins', 100, { target: 80 }],
  [6, 1, '快速征战', '本次免费', 'horse', 102],
  [20, 1, '免费招募', '贤才在聚贤阁等候', 'scroll', 900, { openid: 7 }],
  [7, 0, '快速征战尚有次数', '', 'horse', 102, { hide: '6' }],
  [22, 1, '主线任务', '完成后可领取奖励', 'scroll', 201, { target: 5 }],
];

export const secretary_base = Object.fromEntries(
  CHORES.map(([subtype, first, title, desc, picture, linked, more]) => [
    subtype,
    { subtype, first, title, desc, icon: `item_${picture}_png`, linked, ...more },
  ]),
);

type Preview = [level: number, name: SystemName, picture: string, explain: string, award: string];

/** Each gift has the first item of a kind, or the cost of a first step, so that players see what the system is for. */
const PREVIEWS: Preview[] = [
  [10, '铁匠铺', 'anvil', '合成与锻造装备，助武将更上一层楼。', '1:50;2:20000'],
  [15, '比武场', 'trophy', '与各路英雄切磋，按名次领取奖励。', '1:80;30101:1'],
  [20, '神器', 'halberd', '神器认主，武将属性大幅提升。', '50007:1;1:100;2:40000'],
  [24, '列传', 'oldbook', '重走英雄来时路，解锁专属属性。', '1:100;2:60000'],
  [30, '军团', 'banner', '与同袍结为军团，共御强敌。', '1:100;30101:1'],
  [35, '国器阁', 'cauldron', '寻访国之重器，全体武将随之变强。', '70007:1;1:120;14:1000'],
  [40, '战魂', 'soul', '为武将佩戴战魂，激发潜藏的力量。', '60001:1;1:150;30101:1'],
  [45, '军衔', 'tiger', '积累军功晋升军衔，全体武将随之变强。', '1:150;30325:6'],
  [46, '兵法研读', 'book', '在书案上研读兵法，可得供武将佩戴的战书。', '1:150;2:200000;30230:2'],
  [50, '战符', 'dragon', '收集战符，令全军士气大振。', '75001:1;1:150;30101:2'],
  [50, '将魂录', 'scroll', '集齐将魂卡，点亮卡组。', '30331:8;30332:8;30335:50'],
  [52, '图腾', 'totem', '激活图腾，全体武将获得加成。', '1:150;30323:10;30324:20'],
  [55, '兵种进修', 'warbook', '研习各兵种的战法，同兵种武将一同变强。', '1:150;30326:40'],
  [60, '武将潜能', 'essence', '突破极限，唤醒武将的潜能。', '1:200;30204:20;30211:2;30212:2;30213:2'],
  [62, '星命', 'astrolabe', '夜观天象，为武将占得命格。', '1:200;30214:10'],
  [66, '武将修炼', 'halberd', '勤加修炼，步步精进。', '1:200;30216:10'],
  [80, '武将觉醒', 'awaken', '武将觉醒后，方显真正的实力。', '1:300;30101:3;30201:40'],
];

export const open_preview = byId(
  PREVIEWS.map(([openlv, name, picture, explain, award], index) => ({
    id: index + 1,
    openlv,
    name,
    explain,
    award,
    jump: 0,
    icon: `item_${picture}_png`,
  })),
);
