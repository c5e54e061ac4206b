import type { ItemWord } from '../art/items';
import { heroes } from './heroes';

export interface ItemSource {
  id: number;
  name: string;
  icon: string;
  quality: number;
  desc: string;
  [column: string]: any;
}

type Entry = [id: number, name: string, word: ItemWord, quality: number, desc?: string, more?: object];

const rowsOf = (entries: Entry[], common: object = {}): Record<number, ItemSource> =>
  Object.fromEntries(
    entries.map(([id, name, word, quality, desc = '', more]) => [
      id,
      {
        id,
        name,
        icon: `item_${word}_png`,
        quality,
        desc: desc || `${name}，可在征战与活动中获得。`,
        ...common,
        ...more,
      },
    ]),
  );

/** Currencies and the like. */
export const item_resource = rowsOf([
  [1, '元宝', 'ingot', 5, '稀有的货币，可购买各种珍稀道具。'],
  [2, '铜币', 'coin', 2, '通用货币，用于升级与打造。'],
  [3, '主公经验', 'exp', 3, '提升主公等级。'],
  [4, '武将经验', 'potion', 3, '提升武将等级。'],
  [5, '将魂', 'soul', 4, '遣散武将获得，可兑换珍稀武将。'],
  [6, '神器精华', 'essence', 4],
  [7, '国器之心', 'heart', 5],
  [8, '军团贡献', 'banner', 3, '参与军团活动获得，可在军团商店使用。'],
  [9, '竞技币', 'trophy', 4, '在比武场获得，可在竞技商店使用。'],
  [10, '寻宝令', 'map', 4],
  [11, '战功', 'token', 3],
  [12, '贵族经验', 'vip', 5],
  [13, '体力', 'food', 2],
  [14, '声望', 'crown', 3],
  [15, '木材', 'wood', 2],
  [16, '铁矿', 'iron', 2],
  [17, '粮草', 'grain', 2],
  [18, '丝绸', 'silk', 3],
  [19, '军团经验', 'castle', 3],
  [20, '试炼币', 'seal', 4],
  [39, '军功', 'tiger', 4],
  [40, '天书残页', 'scroll', 4],
  [44, '活动代币', 'lamp', 4],
  [45, '宝石代币', 'ruby', 4],
  [52, '庆典烟花', 'firework', 5],
]);

const prop = { type: 3, category: 1, pile: 9999, new: 1, batchuse: 1 };

const box = (gives: string, more: object = {}) => ({ gives, dropid: 1, effecttype: 1, ...more });

const props = rowsOf(
  [
    [30001, '小型铜币袋', 'bag', 2, '打开可获得大量铜币。', { gives: '2:10000' }],
    [30002, '中型铜币袋', 'bag', 3, '打开可获得大量铜币。', { gives: '2:50000' }],
    [30003, '大型铜币袋', 'goldchest', 4, '打开可获得大量铜币。', { gives: '2:200000' }],
    [30004, '初级经验丹', 'pill', 2, '使用后获得武将经验。', { gives: '4:5000' }],
    [30005, '中级经验丹', 'pill', 3, '使用后获得武将经验。', { gives: '4:20000' }],
    [30006, '高级经验丹', 'pill', 4, '使用后获得武将经验。', { gives: '4:80000' }],
    [30010, '青铜宝箱', 'chest', 2, '打开随机获得道具。', box('2:8000;30004:2')],
    [30011, '白银宝箱', 'chest', 3, '打开随机获得道具。', box('2:30000;30005:2;30101:1')],
    [30012, '黄金宝箱', 'goldchest', 5, '打开获得珍稀道具。', box('1:100;30006:3;30102:1')],
    [
      30013,
      '名将自选箱',
      'gift',
      5,
      '打开后从四国名将碎片中任选其一。',
      { gives: '31202:20;31101:20;31301:20;31401:20', effecttype: 2 },
    ],
    [
      30014,
      '装备自选箱',
      'chest',
      5,
      '打开后任选一件橙色装备。',
      { gives: '40501:1;41501:1;42501:1;43501:1', effecttype: 2 },
    ],
    [30101, '招募令', 'ticket', 3, '在聚贤阁招募武将。', { linked: '902' }],
    [30102, '高级招募令', 'ticket', 5, '在聚贤阁进行高级招募。', { linked: '902' }],
    [30103, '国家招募令', 'ticket', 4, '在聚贤阁招募指定国家的武将。'],
    [30104, '改名卡', 'letter', 4, '修改主公的名字。'],
    [30105, '免战牌', 'shield', 3, '使用后八小时内免受攻击。'],
    [30106, '号角', 'drum', 3, '在全服发送一条醒目的消息。'],
    [30107, '扫荡令', 'token', 2, '快速完成已通关的关卡。'],
    [30108, '加速令', 'energy', 4, '立即获得两小时的征战收益。'],
    [30201, '突破石', 'stone', 3, '武将突破所需的材料。'],
    [30202, '高级突破石', 'crystal', 4, '武将高阶突破所需的材料。'],
    [30203, '觉醒之星', 'star', 5, '武将觉醒所需的材料。'],
    [30204, '潜能丹', 'essence', 4, '提升武将的潜能。'],
    [30205, '强化石', 'iron', 3, '强化装备所需的材料。'],
    [30206, '精炼石', 'anvil', 4, '精炼装备所需的材料。'],
    [30207, '铸魂石', 'soulstone', 5, '铸造神兵所需的材料。'],
    [30301, '醇香美酒', 'wine', 3, '与武将把酒言欢，增进情谊。'],
    [30302, '西湖龙井', 'tea', 3, '与武将品茗论道，增进情谊。'],
    [30303, '蟠桃', 'peach', 5, '延年益寿的仙果。'],
    [30304, '千年灵芝', 'herb', 4, '珍贵的药材。'],
    [30305, '长白人参', 'ginseng', 4, '珍贵的药材。'],
    [30306, '夜明珠', 'pearl', 5, '价值连城的宝物。'],
    [30307, '和田美玉', 'jade', 5, '价值连城的宝物。'],
    [30308, '传国玉玺拓本', 'seal', 6, '得之可号令天下。'],
    [30309, '兵法残卷', 'scroll', 3, '集齐可合成战书。'],
    [30310, '藏宝图', 'map', 4, '标记着宝藏的位置。'],
    [30311, '孔明灯', 'lamp', 3, '寄托思念与祝福。'],
    [30312, '庆功烟花', 'firework', 4, '在城中燃放庆祝。'],
    [30313, '玫瑰', 'flower', 2, '送给心仪的主公。'],
    [30314, '军旗', 'banner', 3, '军团大业的象征。'],
    [30315, '战鼓', 'drum', 3, '振奋军心。'],
    [30316, '神秘钥匙', 'key', 5, '能打开尘封的宝箱。'],
  ],
  prop,
);

const shard = { type: 3, category: 3, pile: 9999, param: 50, effecttype: 0, batchuse: 1 };

const shards = Object.fromEntries(
  heroes.map(({ id, name, quality, country }) => {
    const own = 31_000 + (id - 20_000);
    return [
      own,
      {
        id: own,
        name: `${name}碎片`,
        icon: `head_${name}_png`,
        quality,
        country,
        desc: `集齐50个可合成${name}。`,
        hero: id,
        ...shard,
      },
    ];
  }),
);

const universal = rowsOf(
  [
    [31505, '万能紫将碎片', 'shard', 4],
    [31504, '万能橙将碎片', 'shard', 5],
    [31503, '万能红将碎片', 'shard', 6],
    [31502, '万能粉将碎片', 'shard', 7],
    [31501, '万能神将碎片', 'awaken', 7],
  ],
  { ...shard, category: 1 },
);

/** Bag items. */
export const item_base: Record<number, ItemSource> = { ...props, ...shards, ...universal };

/** Tabs of the bag: type, level, jump id. */
export const item_init = { typeOpen: { value: '1:0,500;5:20,501;4:10,502;6:40,503;17:50,504;13:45,505' } };

// ---- equipment -----------------------------------------------------------------------------------------------------

const PARTS: [string, ItemWord, string][] = [
  ['weapon', 'sword', '刀剑枪戟弓斧'],
  ['armor', 'armor', '甲'],
  ['helmet', 'helmet', '盔'],
  ['boots', 'boots', '靴'],
];
const GRADES = ['粗铁', '精钢', '寒霜', '紫电', '赤焰', '龙渊', '天命'];
const KINDS: Record<string, string> = { weapon: '战刀', armor: '战甲', helmet: '战盔', boots: '战靴' };

/** Four parts, seven qualities, each in three steps: 40PQS. */
export const equip_base = Object.fromEntries(
  PARTS.flatMap(([part, word], position) =>
    GRADES.flatMap((grade, index) =>
      [1, 2, 3].map(step => {
        const id = 40_000 + position * 1000 + (index + 1) * 100 + step;
        const name = grade + KINDS[part];
        const power = (index + 1) * 120 * step;
        return [
          id,
          {
            id,
            name,
            icon: `item_${word}_png`,
            quality: index + 1,
            type: 4,
            position: position + 1,
            equipstar: step,
            attr: `${[101, 301, 201, 401][position]}:${power}`,
            desc: `${name}，${step}星。`,
            next: step < 3 ? id + 1 : index < 6 ? id + 98 : 0,
          },
        ];
      }),
    ),
  ),
);

// ---- artifacts and books -------------------------------------------------------------------------------------------

const ARTIFACTS =
  '青龙偃月刀 丈八蛇矛 方天画戟 倚天剑 青釭剑 雌雄双股剑 古锭刀 七星宝刀 羽扇 龙胆枪 养由基弓 玉琴 霓裳 贪狼戟 铁脊蛇矛 白虹剑'.split(
    ' ',
  );
const ARTIFACT_WORDS: ItemWord[] = [
  'halberd',
  'spear',
  'halberd',
  'sword',
  'sword',
  'saber',
  'saber',
  'saber',
  'feather',
  'spear',
  'bow',
  'harp',
  'robe',
  'halberd',
  'spear',
  'sword',
];

export const artifact_base = Object.fromEntries(
  ARTIFACTS.map((name, index) => {
    const id = 50_001 + index;
    return [
      id,
      {
        id,
        name,
        icon: `item_${ARTIFACT_WORDS[index]}_png`,
        quality: 5 + (index % 2),
        type: 5,
        hero: heroes[index]!.id,
        attr: '101:1200;201:9600',
        desc: `传说中的神兵${name}。`,
      },
    ];
  }),
);

const BOOKS = '孙子兵法 吴子 六韬 三略 司马法 尉缭子 遁甲天书 太平要术 孟德新书 兵法二十四篇 青囊书 水镜八奇'.split(
  ' ',
);

export const book_base = Object.fromEntries(
  BOOKS.map((name, index) => {
    const id = 55_001 + index;
    return [
      id,
      {
        id,
        name,
        icon: `item_${index % 3 ? 'book' : 'warbook'}_png`,
        quality: 3 + (index % 4),
        type: 13,
        position: 1 + (index % 8),
        booktype: 1,
        limit: 50,
        attr: '102:0.04',
        desc: `${name}，研读可提升战力。`,
      },
    ];
  }),
);

const SOULS = '破军 贪狼 七杀 武曲 廉贞 文曲 禄存 巨门'.split(' ');

export const soul_base = Object.fromEntries(
  SOULS.map((name, index) => {
    const id = 60_001 + index;
    return [
      id,
      { id, name, icon: 'item_soul_png', quality: 4 + (index % 4), type: 6, applyhero: '-1', desc: `战魂${name}。` },
    ];
  }),
);
