import { App } from '../core/App';
import { contributions } from '../core/contributions';
import type { EventName } from '../core/EventMgr';
import { GameUtils } from '../core/GameUtils';
import { EXPEDITION_HALL, SHOP_WINDOW, TIMED_HALL, TREASURE_HALL, TREASURES_WINDOW } from '../core/views/screens';
import { Feature, platform } from '../start/platform';
import { JumpUtils } from '../ui';
import { CityTreasureUtil, ExpeditionUtil, hallEvents } from './halls/reds';

export interface Building {
  system: number;
  /** Picture of the building's name. */
  icon: string;
  /** Called on a tap if the system is open. */
  enter: () => void;
  red: () => boolean;
}

/** Targets of jumps. */
const ARENA_JUMP = 2100;
const TAVERN_JUMP = 902;

/** Whether one of these systems is open and has a red dot. */
const anyRed = (...systems: number[]): boolean =>
  systems.some(system => GameUtils.systemCanOpen(system, false) && contributions.isRed(system));

/** Numbers of systems. */
const MARKET = 29;
const TAVERN = 7;
const SMITHY = [27, 35];
const TREASURY_MODES = [26, 52, 62];

/**
 * Buildings by the prefix of their parts in the skin ("yz" has `yzgp` and `yzBtn`), in the order of redrawing: halls of
 * expeditions, arena, smithy, hall of timed modes, market, tavern, treasury, and hall of state treasures.
 */
export const BUILDINGS = {
  yz: {
    system: 24,
    icon: 'zjm_font_yzdt_png',
    enter: () => App.ViewMgr.open(EXPEDITION_HALL),
    red: () => ExpeditionUtil.getHallSysRed(24) > 0,
  },
  bwc: {
    system: 14,
    icon: 'zjm_font_bwc_png',
    enter: () => void JumpUtils.jumpToView(ARENA_JUMP),
    red: () => contributions.isRed(14),
  },
  tjp: {
    system: 27,
    icon: 'zjm_font_tjp_png',
    enter: () => App.ViewMgr.open(30137),
    red: () => anyRed(...SMITHY),
  },
  hd: {
    system: 28,
    icon: 'zjm_font_xshd_png',
    enter: () => App.ViewMgr.open(TIMED_HALL),
    red: () => contributions.isRed(28),
  },
  xs: {
    system: MARKET,
    icon: 'zjm_font_xs_png',
    enter: () => {
      if (platform.checkFuncON(Feature.cityShop)) App.ViewMgr.open(SHOP_WINDOW, 2);
    },
    red: () => contributions.isRed(MARKET),
  },
  jxg: {
    system: TAVERN,
    icon: 'zjm_font_jxg_png',
    enter: () => void JumpUtils.jumpToView(TAVERN_JUMP),
    red: () => contributions.isRed(TAVERN),
  },
  xb: {
    system: 13,
    icon: 'zjm_font_czmb_png',
    enter: () => App.ViewMgr.open(TREASURE_HALL),
    red: () => CityTreasureUtil.getRedPoint() > 0 || anyRed(...TREASURY_MODES),
  },
  guoqi: {
    system: 5,
    icon: 'zjm_font_gqg_png',
    enter: () => App.ViewMgr.open(TREASURES_WINDOW),
    red: () => contributions.isRed(5),
  },
} satisfies Record<string, Building>;

export type BuildingName = keyof typeof BUILDINGS;
export const buildings = Object.entries(BUILDINGS) as [BuildingName, Building][];

/** The market and the tavern have separate events, because these show their red dots even during the tutorial. */
export const marketEvents = (): EventName[] => contributions.redEvents([MARKET]);
export const tavernEvents = (): EventName[] => contributions.redEvents([TAVERN]);

export const plateEvents = (): EventName[] => [
  ...new Set([...hallEvents(), ...contributions.redEvents([14, ...SMITHY, 28, 5, ...TREASURY_MODES])]),
];
