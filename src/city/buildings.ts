import type { EntranceIcon } from '../activity/ActivityModel';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { handIns } from '../core/handin';
import { platform } from '../start/platform';
import { callOrSay } from './CityCtrl';
import { CityTreasureUtil, ExpeditionUtil, hallEvents } from './halls/reds';

export interface Building {
  system: number;
  /** Its name, as a picture. */
  icon: string;
  /** What a tap does once the system is open. */
  enter: () => void;
  /** The controller behind the door tests the system itself. */
  asks?: boolean;
  red: () => boolean;
}

const MARKET_SWITCH = 10045;

const isOpen = (system: number): boolean => GameUtils.systemCanOpen(system, false);
/** A dot of a mode that is closed would lie. */
const anyRed = (...systems: number[]): boolean => systems.some(system => isOpen(system) && handIns.isRed(system));

const MARKET = 29;
const TAVERN = 7;
const SMITHY = [27, 35];
const TREASURY_MODES = [26, 52, 62];

/** By their parts' names, in the order in which they are drawn anew. */
export const BUILDINGS = {
  yz: {
    system: 24,
    icon: 'zjm_font_yzdt_png',
    enter: () => App.ViewMgr.open(40001),
    red: () => ExpeditionUtil.getHallSysRed(24) > 0,
  },
  bwc: {
    system: 14,
    icon: 'zjm_font_bwc_png',
    enter: () => callOrSay(10028, 'open'),
    asks: true,
    red: () => handIns.isRed(14),
  },
  tjp: {
    system: 27,
    icon: 'zjm_font_tjp_png',
    enter: () => App.ViewMgr.open(30137),
    red: () => anyRed(...SMITHY),
  },
  hd: { system: 28, icon: 'zjm_font_xshd_png', enter: () => App.ViewMgr.open(43001), red: () => handIns.isRed(28) },
  xs: {
    system: MARKET,
    icon: 'zjm_font_xs_png',
    enter: () => {
      if (platform.checkFuncON(MARKET_SWITCH)) App.ViewMgr.open(41300, 2);
    },
    red: () => handIns.isRed(MARKET),
  },
  jxg: {
    system: TAVERN,
    icon: 'zjm_font_jxg_png',
    enter: () => callOrSay(10012, 'openJuXianGe', 30306),
    asks: true,
    red: () => handIns.isRed(TAVERN),
  },
  xb: {
    system: 13,
    icon: 'zjm_font_czmb_png',
    enter: () => App.ViewMgr.open(44001),
    red: () => CityTreasureUtil.getRedPoint() > 0 || anyRed(...TREASURY_MODES),
  },
  guoqi: { system: 5, icon: 'zjm_font_gqg_png', enter: () => App.ViewMgr.open(30700), red: () => handIns.isRed(5) },
} satisfies Record<string, Building>;

export type BuildingName = keyof typeof BUILDINGS;
export const buildings = Object.entries(BUILDINGS) as [BuildingName, Building][];

export function enterBuilding({ system, asks, enter }: Building): void {
  // A controller that has not landed cannot say why its door is shut.
  const known = asks && GameUtils.systemCanOpen(system, false);
  if (known || GameUtils.systemCanOpen(system)) enter();
}

/** The market and the tavern have events of their own, which the tutorial does not hold back. */
export const marketEvents = (): string[] => handIns.redEvents([MARKET]);
export const tavernEvents = (): string[] => handIns.redEvents([TAVERN]);

export const plateEvents = (): string[] => [
  ...new Set([...hallEvents(), ...handIns.redEvents([14, ...SMITHY, 28, 5, ...TREASURY_MODES])]),
];

// ---- the list of features --------------------------------------------------------------------------------------------

export interface Feature {
  view: number;
  icon: string;
  red: boolean;
  sysid: number;
}

/** System, view and picture. */
const FEATURES: [sysid: number, view: number, icon: string][] = [
  [44, 20159, 'v1_img_zhenrong1_png'],
  [10, 31103, 'v1_img_haoyou_png'],
  [17, 31201, 'v1_img_paihangbang_png'],
  [20, 41700, 'v1_img_renwu_png'],
  [48, 46100, 'v1_img_tuteng_png'],
  [58, 48000, 'v1_img_zhanbaoting_png'],
  [53, 30017, 'v1_img_gonggao_png'],
  [57, 48400, 'v1_img_fenguo_png'],
  [69, 51100, 'v1_img_jianghunlu_png'],
  [72, 51600, 'v1_img_wujiangjinxiu_png'],
  [75, 52100, 'v1_img_junxian_png'],
];
const NEVER_RED = 44;

export const openFeatures = (): Feature[] =>
  FEATURES.filter(([sysid]) => isOpen(sysid)).map(([sysid, view, icon]) => ({ sysid, view, icon, red: false }));

export const featureRed = (sysid: number): boolean => sysid !== NEVER_RED && handIns.isRed(sysid);

export const featureEvents = (): string[] => handIns.redEvents(FEATURES.map(([sysid]) => sysid));

// ---- entrances of activities -----------------------------------------------------------------------------------------

export const TOP = 1;
export const RIGHT = 2;
export const DOWN = 3;

const CHANNEL_SHOP_SWITCH = 10056;
const SHOP_SWITCH = 10041;
const SHOP = 12;
export const CHANNEL_SHOP = 999_999_991;

const channelShop = (): EntranceIcon => ({
  eId: 154,
  sortId: 1,
  viewId: CHANNEL_SHOP,
  isRed: false,
  icon: 'img_hd_hdsd_png',
  time: -1,
  name: 'Orrin商城',
  special: true,
});

function shop(): EntranceIcon {
  const model = App.UserData.look('shop');
  const { icon = 'img_hd_shangdian_png', word = '商店' } = model?.init ?? {};
  return {
    eId: 1,
    sortId: 1,
    viewId: 41300,
    params: [1, 201],
    isRed: Boolean(model?.red),
    icon,
    time: -1,
    name: word,
    special: false,
  };
}

/** What stands in a row; during the first steps of the tutorial nothing there calls. */
export function entrances(position: number, held: boolean): EntranceIcon[] {
  const known: EntranceIcon[] = App.UserData.look('activity')?.getShowHeadActivityIds?.(position) ?? [];
  const list = held ? known.map(entry => ({ ...entry, isRed: false })) : [...known];
  if (position === TOP && platform.checkFuncON(CHANNEL_SHOP_SWITCH)) list.push(channelShop());
  if (position === RIGHT && isOpen(SHOP) && platform.checkFuncON(SHOP_SWITCH)) list.push(shop());
  return list;
}
