import { byId, each, rounded, settings } from './_rows';

const LEVELS = 10;

export const legion_init = settings({
  foundCost: '1:500',
  foundRecharge: 0,
  unionNameMin: 2,
  unionNameMax: 7,
  unionShare: 40,
  unionNotice: 100,
  defaultShare: '逐鹿中原，共谋大业，欢迎各路英雄加入！',
  defaultNotice: '每日记得祈福、互助与捐献。',
  unionRename: '1:500',
  shopID: '1:205',
  techOpen: 3,
  contributeTime: 3,
  dailyTask: '100,1:20;8:100|300,1:40;8:200|600,1:80;30102:1',
  messageNum: 20,
  seekHelp: 3,
  freeHelp: 5,
  paymentHelp: 5,
  helpReward: '8:200;2:50000',
  firstReset: '1:10',
  blessReset: '1:50',
  blessReturn: '8:0.8;2:0.8',
  freeTimes: 2,
  purchaseTimes: 5,
  dragonCost: '1:20;1:40;1:60',
  unionBuff: '507:0.1',
  buffNumber: 10,
  buffCost: '1:20',
  techgive: 10,
  techhelp: 10,
  speedCard: '30109:3600;1:60|30109:7200;1:110',
});

export const legion_level = each(1, LEVELS, level => ({
  id: level,
  member: 28 + level * 2,
  exp: level > 1 ? rounded(4000 * (level - 1) ** 2) : 0,
}));

export const legion_authority = byId([
  { id: 1, name: '盟主', authority: '1,2,3,4,5,6,7,8,9,10', number: 1 },
  { id: 2, name: '副盟主', authority: '1,2,4,5,6,7,9', number: 2 },
  { id: 3, name: '精英', authority: '9', number: 6 },
  { id: 4, name: '成员', authority: '', number: 0 },
]);

const TASKS: [desc: string, limit: number, point: number, icon: string, jump: number][] = [
  ['参与军团捐献', 3, 30, 'item_coins_png', 1505],
  ['为盟友提供互助', 5, 25, 'item_gift_png', 1506],
  ['挑战军团副本', 2, 40, 'item_token_png', 1507],
  ['比武场战斗', 5, 20, 'item_trophy_png', 2100],
  ['领取征战收益', 3, 15, 'item_chest_png', 100],
];

export const legion_task = byId(
  TASKS.map(([desc, limit, point, icon, linked], index) => ({ id: index + 1, desc, limit, point, icon, linked })),
);

export const legion_active = each(1, 20, level => ({
  id: level,
  exp: rounded(120 * level ** 1.2),
  attribute: `101:${level * 60};201:${level * 800}`,
  reward: `1:${level * 10};8:${level * 50}`,
}));

export const legion_contribute = byId([
  { id: 1, icon: 'item_coins_png', score: 10, reward: '8:50', cost: '2:50000' },
  { id: 2, icon: 'item_ingot_png', score: 30, reward: '8:150', cost: '1:50' },
  { id: 3, icon: 'item_goldchest_png', score: 80, reward: '8:400', cost: '1:200' },
]);

const WANTED = [30005, 30006, 30101, 30201, 30202, 30205];
export const legion_support = byId(
  WANTED.map((item, index) => ({ id: index + 1, item, number: 5, spend: `1:${5 + index * 5}` })),
);

export const legion_dragon = each(1, 8, chapter => ({
  id: chapter,
  monsters: 1,
  rankreward: `1-1,1:${100 * chapter};8:500|2-2,1:${80 * chapter};8:400|3-3,1:${60 * chapter};8:300|4-10,8:200|11-50,8:100`,
  singlereward: `8:${50 + chapter * 10};2:${chapter * 20_000}`,
  killreward: `1:${20 * chapter};30102:1`,
}));

/** What each vocation is strengthened by: its own strength first. */
const BLESSED = [101, 201, 301, 401, 102, 202];
export const legion_bless = byId(
  [1, 2, 3, 4].flatMap(vocation =>
    BLESSED.map((attribute, place) => ({ id: vocation * 10 + place, vocation, attribute, value: 0.01 })),
  ),
);

export const legion_blesslv = each(1, 60, level => ({
  id: level,
  cost: `8:${rounded(80 * level ** 1.2)};2:${rounded(10_000 * level ** 1.3)}`,
  limit: Math.max(0, level - 10),
}));

// ---- the war between servers ---------------------------------------------------------------------------------------

export const legionwar_init = settings({
  openTime: '20:00:00,21:00:00',
  reward: '1-1,1:2000;30102:20|2-3,1:1200;30102:12|4-10,1:600;30102:6|11-50,1:200',
  winReward: '1-1,1:800|2-5,1:400|6-20,1:200',
  parmIcon: 'item_token_png',
  shop: 1100,
  price: '1:0;1:20;1:50',
  buffId: '507;508;102',
  lowestNum: 10,
});

export const legionwar_buff = byId([
  { id: 1, desc: '全队伤害提升10%', icon: 'item_sword_png', price: 100 },
  { id: 2, desc: '全队受到伤害降低10%', icon: 'item_shield_png', price: 100 },
  { id: 3, desc: '全队攻击提升10%', icon: 'item_banner_png', price: 150 },
]);

// ---- research ------------------------------------------------------------------------------------------------------

export const legion_legionskillgroup = byId([
  { id: 1, page: 1, groupname: '军备', group: 1 },
  { id: 2, page: 2, groupname: '内政', group: 2 },
]);

export const legion_techtype = byId([
  { id: 101, name: '攻击+{0}', type: 1, numtype: 1 },
  { id: 102, name: '攻击加成+{0}', type: 2, numtype: 2 },
  { id: 201, name: '生命+{0}', type: 1, numtype: 1 },
  { id: 202, name: '生命加成+{0}', type: 2, numtype: 2 },
]);

const SKILLS: [group: number, name: string, plus: string, icon: string][] = [
  [1, '锻刀', '101:100', 'item_sword_png'],
  [1, '强弓', '102:0.005', 'item_spear_png'],
  [2, '屯粮', '201:1000', 'item_grain_png'],
  [2, '医术', '202:0.005', 'item_herb_png'],
];

export const legion_legionskill = byId(
  SKILLS.map(([group, name, techplus, icon], index) => ({
    id: index + 1,
    group,
    name,
    icon,
    floor: (index % 2) + 1,
    pos: 2,
    line: '',
    lvlimit: 10,
    pretech: index % 2 ? `${index}:1` : '',
    techplus,
    costitemplus: '8:100',
    costtimeplus: 1800,
  })),
);

/** Why the server refuses what the legion is asked. */
export const tips_base = {
  1601: { desc: '您在军团中没有此项权限' },
  1602: { desc: '该军团人数已满' },
  1603: { desc: '该玩家已不在名单中' },
};
