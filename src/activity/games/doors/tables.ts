import { tabsAt } from '../../../../resource/config/_activity';
import { byId, IN_BAG, opensView, texts } from '../../../../resource/config/_rows';

const [TICKET, PASS] = [30_401, 30_402];

export const activity_base = tabsAt('festivals', {
  id: 10_097,
  name: '命运之门',
  icon: 'hd_icon_door_命_png',
  describe:
    '消耗命运钥匙进入宝塔，每层都有几道门。\n出口：离开宝塔，获得所在楼层的全部奖励。\n传送门：通往哪一层全凭运气，六成机会向上一至三层，四成机会向下一至两层。\n楼层越高，奖励越好；中途离开，下次从原处继续。\n部分楼层可以直接进入，需另付通行令。',
});

const item = (id: number, name: string, icon: string, quality: number, desc: string) => ({
  ...IN_BAG,
  id,
  name,
  icon,
  quality,
  desc,
  ...opensView(5500),
  get: '命运之门任务',
  linked: '49401',
});

export const item_base = byId([
  item(TICKET, '命运钥匙', 'item_key_png', 4, '进入命运之门时消耗。'),
  item(PASS, '通行令', 'item_order_通_green_png', 5, '直接进入命运之门的高层时消耗。'),
]);

export const door_manage = byId([{ id: 1, frequency: `${TICKET};1`, price: `${PASS},1:50` }]);

/**
 * Floors: additional items needed, whether players can start there, rewards, and ids of the doors. With patience, every
 * key leads to the highest floor, so its reward suits four keys a day.
 */
const FLOORS: [passes: number, isOpen: boolean, reward: string, delivery: string][] = [
  [0, true, '2:50000;30201:5', '2,6'],
  [0, false, '30201:15;2:80000', '1,4'],
  [2, true, '30202:2;30205:5', '3,5'],
  [0, false, '30101:2;1:10', '2,4,6'],
  [5, true, '30202:4;1:15', '1,7'],
  [0, false, '30204:3;1:20', '3,4,5'],
  [0, false, '30206:15;1:25', '2,6'],
  [0, false, '30207:4;1:30', '1,4,7'],
  [0, false, '30203:1;1:40', '4'],
];

export const door_information = byId(
  FLOORS.map(([passes, isOpen, reward, delivery], index) => ({
    id: index + 1,
    ver: 1,
    layer: index + 1,
    reward,
    delivery,
    admission: passes ? `${PASS}:${passes}` : '',
    switch: Number(isOpen),
  })),
);

const mission = (id: number, tabs: number, desc: string, value: number, reward: string, linked: number) => ({
  id,
  tabs,
  desc,
  value,
  reward,
  linked: String(linked),
});

export const door_mission = byId([
  mission(1, 1, '每日登录', 1, `${TICKET}:1`, 5500),
  mission(2, 1, '快速征战三次', 3, `${TICKET}:1`, 102),
  mission(3, 1, '招募武将两次', 2, `${TICKET}:1;${PASS}:1`, 900),
  mission(4, 1, '升级武将五次', 5, `${TICKET}:1;2:30000`, 700),
  mission(11, 2, '到达第五层', 5, `${PASS}:2`, 5500),
  mission(12, 2, '到达第九层', 9, `${PASS}:3;1:200`, 5500),
  mission(13, 2, '走过十道传送门', 10, `${TICKET}:2`, 5500),
]);

export const i18n_local = texts(`
19000 剩余时间：<font color="#FFE08A">{0}</font>
19001 命运钥匙：{0}
19002 通行令
19003 {0}
19004 你在这里
19005 进入
19006 第{0}层
19007 点击门前往，点击地面行走
19008 剩余{0}
19009 任务
19010 每日任务
19011 活动任务
19012 每日零点重置
19013 活动期间只能完成一次
19014 楼层奖励
19015 楼层
19016 奖励
19017 从出口离开时，获得所在楼层的全部奖励
19018 领取
19019 前往
19020 <font color="#3F8000">{0}/{1}</font>
19021 {0}/{1}
19022 从这里离开宝塔，带走本层奖励？
19023 门后不知是哪一层。要进去吗？
19024 {0}不足，花费{1}{2}补足{3}个，进入第{4}层？
19025 命运钥匙不足
19026 上升了{0}层
19027 下降了{0}层
`);
