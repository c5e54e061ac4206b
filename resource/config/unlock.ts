/** Functions by number: what the player needs for them. A missing row means closed. */
type Gate = [id: number, name: string, level: number, day?: number, condition?: string];

const GATES: Gate[] = [
  [1, '武将升级', 1],
  [3, '神器', 20],
  [4, '战魂', 40],
  [5, '国器阁', 35],
  [7, '聚贤阁', 1],
  [9, '答题', 20],
  [10, '好友', 1],
  [11, '军团', 30],
  [12, '商店', 1],
  [13, '藏珍秘宝', 25],
  [14, '比武场', 15],
  [16, '商团兑换', 12],
  [17, '排行榜', 1],
  [19, '天下第一', 60],
  [20, '任务', 1],
  [23, '险路', 45],
  [24, '远征大厅', 22],
  [25, '北伐', 55],
  [26, '盗墓', 38],
  [27, '铁匠铺', 10],
  [28, '限时大厅', 28],
  [29, '集市', 1],
  [35, '兵符', 48],
  [36, '阵营试炼', 50],
  [44, '推荐阵容', 1],
  [45, '战书', 45],
  [48, '图腾', 52],
  [53, '公告', 1],
  [57, '封国', 80],
  [58, '战报厅', 20],
  [69, '将魂录', 70],
  [70, '无双', 90],
  [72, '武将进修', 75],
  [75, '军衔', 65],
];

export const open_base = Object.fromEntries(
  GATES.map(([id, name, openlv, openday = 0, condition = '-1']) => [
    id,
    { id, name, openlv, openday, condition, hide: 0 },
  ]),
);
