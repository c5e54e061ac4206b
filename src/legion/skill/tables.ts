import { byId, IN_BAG, opensView, settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [77];

const CONTRIBUTION = 8;
const QUARTER = 30_121;
const HOUR = 30_122;

export const legion_init = settings({
  techgive: 10,
  techhelp: 5,
  speedCard: `${QUARTER}:900;1:20|${HOUR}:3600;1:70`,
});

const card = (id: number, name: string, desc: string, quality: number) => ({
  ...IN_BAG,
  id,
  name,
  desc,
  quality,
  icon: `item_order_${name.slice(0, 2)}_blue_png`,
  ...opensView(1509),
  get: '军团科技',
  linked: '1509',
});

export const item_base = byId([
  card(QUARTER, '一刻令', '军团科技的研究提前一刻钟完成。', 3),
  card(HOUR, '半时令', '军团科技的研究提前一小时完成。', 4),
]);

/** Groups of skills. Those below 6 are in the first tree, the others in the second. */
const GROUPS: Record<number, string> = { 1: '兵器', 2: '阵法', 3: '骑射', 6: '粮秣', 7: '医道' };

export const legion_legionskillgroup = byId(
  Object.entries(GROUPS).map(([group, groupname]) => ({
    id: Number(group),
    group: Number(group),
    groupname,
    page: Number(group) < 6 ? 1 : 2,
  })),
);

/** How a bonus is shown. */
const PLAIN_NUMBER = 1;
const PERCENTAGE = 2;
const TYPES: [id: number, name: string, type: number][] = [
  [101, '攻击+{0}', PLAIN_NUMBER],
  [102, '攻击加成+{0}', PERCENTAGE],
  [201, '生命+{0}', PLAIN_NUMBER],
  [202, '生命加成+{0}', PERCENTAGE],
  [301, '防御+{0}', PLAIN_NUMBER],
];
export const legion_techtype = byId(TYPES.map(([id, name, type]) => ({ id, name, type, numtype: type })));

/**
 * A skill in a tree: its row, its column, the indices of the skills that it requires, and its lines. A line "1:…" leads
 * down to skills, "2:…" comes from skills above, and "1" joins the skill with its neighbours in the row.
 */
type TreeNode = [floor: number, pos: number, requiredNodes: number[], line?: string];

const TREES: TreeNode[][] = [
  [
    [0, 6, [], '1:1,2'],
    [1, 2, [0]],
    [1, 3, [0]],
    [2, 6, [1, 2], '2:1,2;1:4,5,6'],
    [3, 5, [3]],
    [3, 6, [3], '1'],
    [3, 7, [3]],
    [4, 6, [4, 5, 6]],
  ],
  [
    [0, 6, [], '1:1,2,3,4'],
    [1, 1, [0]],
    [1, 2, [0]],
    [1, 3, [0]],
    [1, 4, [0]],
    [2, 6, [1, 2, 3, 4], '2:1,2,3,4;1:6'],
    [3, 6, [5], '1:7,8'],
    [4, 5, [6]],
    [4, 7, [6]],
  ],
];

/** Names and pictures of the skills by group, in the order of their tree. */
const NAMES: Record<number, string> = {
  1: '锻铁 hammer,环首刀 saber,长矛 spear,百炼 anvil,鱼鳞甲 mail,画戟 halberd,圆盾 shield,神兵 sword',
  2: '操练 drum,方圆阵 shield,锥形阵 spear,雁行阵 feather,鹤翼阵 fan,鱼鳞阵 mail,八阵图 map,伏兵 scroll,合围 banner',
  3: '驯马 horse,角弓 bow,马镫 boots,骑射 whitehorse,轻甲 armor,连弩 bow,重甲 mail,铁骑 helmet',
  6: '垦荒 soybean,屯粮 grain,酿酒 wine,腌肉 meat,制茶 tea,粮道 map,木牛 wood,辎重 bag,粮仓 castle',
  7: '采药 herb,金疮药 potion,汤剂 cauldron,炼丹 essence,人参 ginseng,青囊书 oldbook,蟠桃 peach,回春 lamp',
};

const BONUSES = ['101:60', '201:800', '301:40', '102:0.004', '202:0.004'];

/** Research time of the first level, by row of the tree. Level n takes n times as long. */
const SECONDS = [60, 600, 1800, 3600, 7200];

const LEVELS = 10;

/** Returns the requirements: level 1 of other skills for the first level, and level 3 for the fifth. */
const needs = (ids: number[]): string =>
  ids.length ? [`1,${ids.map(id => `${id}:1`).join(';')}`, `5,${ids.map(id => `${id}:3`).join(';')}`].join('|') : '';

export const legion_legionskill = byId(
  Object.entries(NAMES).flatMap(([group, names], index) => {
    const idOf = (node: number | string) => Number(group) * 100 + Number(node) + 1;
    return names.split(',').map((entry, node) => {
      const [name = '', picture = ''] = entry.split(' ');
      const [floor, pos, requiredNodes, line = ''] = TREES[index % 2]![node]!;
      return {
        id: idOf(node),
        group: Number(group),
        name,
        icon: `item_${picture}_png`,
        floor,
        pos,
        lvlimit: LEVELS,
        line: line.replace(/(?<=[:,])\d+/g, node => String(idOf(node))),
        pretech: needs(requiredNodes.map(idOf)),
        techplus: BONUSES[node % BONUSES.length]!,
        costitemplus: `${CONTRIBUTION}:${60 + floor * 40}`,
        costtimeplus: SECONDS[floor]!,
      };
    });
  }),
);

export const secretary_base = {
  34: {
    subtype: 34,
    first: 1,
    openid: 77,
    linked: 1509,
    title: '军团科技',
    desc: '研究已经完成',
    icon: 'item_warbook_png',
  },
};

/** Error texts of the server. */
export const tips_base = {
  1661: { desc: '研究尚未完成' },
  1662: { desc: '已有科技正在研究' },
  1663: { desc: '该研究已不需要协助' },
};

export const i18n_local = texts(`
22201 军团科技
22202 军事
22203 内务
22204 尚未研究科技，点击科技图标开始研究
22205 {0}/{1}
22206 {0}
22207 完成
22208 免费加速
22209 加速
22210 当前研究
22211 {0}级
22212 科技详情
22213 科技效果
22214 当前等级：{0}
22215 当前效果：<font color=#7A4418>{0}</font>
22216 下一级：<font color=#3F8000>{0}</font>
22217 研究时间：{0}
22218 研究消耗
22219 <font color=#AD1800>{0}</font>{1}/{2}
22220 前置科技{0}
22221 研究加速
22222 {0}　<font color=#66615C>拥有{1}</font>
22223 科技协助
22224 研究：{0} {1}级
22225 还可协助：<font color={0}>{1}/{2}</font>
22226 协助
22227 已协助
22228 一键协助
22230 {0}秒后可取消研究
22231 没有正在研究的科技
22232 研究
22233 已研究至最高等级
22234 研究时间减少{0}分钟
22235 使用
22236 已满
22237 今日还可协助：<font color={0}>{1}/{2}</font>
22238 今日的协助次数已用完
22239 没有可以协助的研究
22240 暂时没有盟友需要协助
22241 请先选择数量
22242 所选加速令超出剩余的研究时间，确定使用吗？
22243 正在研究：{0}
22244 军团科技说明
22245 【研究】\\n消耗军团贡献研究科技，提升全体武将的属性。退出军团后，加成暂停生效。同一时间只能研究一项科技。\\n\\n【加速】\\n每次研究可免费加速一次，也可使用加速令。盟友的协助同样能缩短研究时间。\\n\\n【取消】\\n研究开始一段时间后可以取消，取消后返还部分消耗。
22246 是否花费{0}元宝购买{1}个{2}？
22247 {0}{1}{2}{3}
22248 <font color=#AD1800>\u2002{0}{1}级\u2002</font>
22249 <font color=#3F8000>\u2002{0}{1}级\u2002</font>
22251 取消后仅返还部分消耗，已用去的时间也将作废。确定取消研究吗？
`);
