import { host } from '../../sandbox';

type Line = [type: number, title: string, desc: string, icon: string, linked: number, unlock: number, modes: number[]];

const LINES: Line[] = [
  [5, '快速征战', '每次征战，收获翻倍', 'item_boots_png', 102, 1, [-1]],
  [4, '比武场', '胜者所得，翻倍奉上', 'item_trophy_png', 2100, 15, [-1]],
  [2, '日常副本', '银两与将魂副本，掉落翻倍', 'item_coins_png', 1900, 12, [1, 3]],
  [1, '阵营试炼', '通关所得，翻倍奉上', 'item_banner_png', 4101, 18, [-1]],
  [3, '北伐', '沿途宝箱，所得翻倍', 'item_chest_png', 2200, 90, [-1]],
];

const vo = Object.fromEntries(
  LINES.map(([type, title, desc, icon, linked, unlock, p], index) => [
    index + 1,
    { type, title, desc, icon, linked, unlock, p },
  ]),
);

export const answers = host(10_080, () => ({ vo, red: 1 }), { 2249: () => ({ red: 0 }) });
