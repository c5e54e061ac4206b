import { type Display, Group, List, Scroller } from '../engine';
import type { GuideStep } from './GuideConfig';

/** Where the hand points: a part of a screen that is open. */
export interface Finger {
  view: number;
  /** Parts from the view down; a number is a child, or a row of a list. */
  path: string;
  /** From the target's middle, in the units of what holds it. */
  shift?: readonly [number, number];
  /** The path leads to a list: points at its first row that fits. */
  row?: (data: any) => boolean;
  inRow?: string;
}

const at = (view: number, path: string, ...shift: [] | [number, number]): Finger => ({
  view,
  path,
  ...(shift.length ? { shift: shift as [number, number] } : {}),
});
const rowOf = (view: number, path: string, row: Finger['row'], inRow?: string): Finger => ({ view, path, row, inRow });

const CITY = 20100;
const BAR = 20101;
const FIELD = 30200;
const HEROES = 30101;
const HERO = 30103;
const ATTRIBUTES = 30107;
const LINE_UP = 10024;

/** The stage of the field that is to be won next. */
const CURRENT = 2;

const claimable = ({ f, r }: { f?: number; r?: number }): boolean => Boolean(f) && !r;

/** By the finger id of a step. */
export const FINGERS: Record<number, Finger> = {
  1: at(47202, 'tips'),
  2: at(CITY, 'jxggp'),
  3: at(30306, 'btnLowFree'),
  4: at(30301, 'goods.btnSure'),
  5: at(BAR, 'zhucBtn'),
  6: rowOf(FIELD, 'gCs', ({ state }) => state === CURRENT),
  7: at(FIELD, 'gReward', 0, -30),
  9: at(BAR, 'bagBtn'),
  12: at(20104, 'useBtn'),
  14: at(ATTRIBUTES, 'btn'),
  15: at(HERO, 'gEquips.0'),
  16: at(30122, 'itemGroup.0.itemList.0'),
  17: at(HERO, 'btnEquip'),
  18: at(LINE_UP, 'myCamp.4.0.groupBtn'),
  19: at(10023, 'btnBattle'),
  20: at(LINE_UP, 'keyBattle'),
  21: at(LINE_UP, 'saveBattle'),
  22: at(FIELD, 'onlineGiftBtn'),
  23: at(30206, 'getBtn'),
  24: at(CITY, 'xsgp'),
  25: at(41300, 'goodsGrp.0.itemList.0.item'),
  26: at(41301, 'useBtn'),
  27: at(FIELD, 'btnSweep'),
  28: at(30201, 'btnSweep'),
  30: at(BAR, 'vipBtn'),
  33: at(41600, 'getGrp'),
  35: at(BAR, 'wujiangBtn'),
  36: at(FIELD, 'carriage'),
  39: at(10020, 'btnJump'),
  41: rowOf(41701, 'itemList.itemList', claimable, 'useBtn'),
  42: rowOf(41701, 'itemList.itemList', ({ f }) => !f, 'useBtn'),
  43: at(CITY, 'bwcgp', -20, 0),
  49: at(CITY, 'yzgp', -25, 0),
  55: at(30307, 'btnDraft'),
  58: at(CITY, 'xbgp'),
  67: at(CITY, 'guoqigp', -30, 0),
  71: at(HERO, 'btnClose'),
  82: at(ATTRIBUTES, 'btnTalent'),
  83: at(ATTRIBUTES, 'btn'),
  84: at(30108, 'btn'),
  85: at(CITY, 'tjpgp', -50, 0),
  86: at(30124, 'btnAuto'),
  87: at(30128, 'btnConfirm'),
  88: at(HEROES, 'itemList.itemList.0'),
  89: at(HEROES, 'itemList.itemList.1'),
  90: at(20102, 'getMoneyBtn'),
};

const FREE_HIGH_DRAW = [46, 125];

export function fingerOf({ fingerid, step }: GuideStep): Finger | undefined {
  return fingerid === 3 && FREE_HIGH_DRAW.includes(step) ? at(30306, 'btnHighFree') : FINGERS[fingerid];
}

/** Follows a path of parts; nothing where one is missing. */
export function follow(from: Display | undefined, path: string): Display | undefined {
  let part: unknown = from;
  for (const name of path.split('.')) {
    if (/^\d+$/.test(name)) part = childAt(part, Number(name));
    else part = (part as Record<string, unknown> | undefined)?.[name];
  }
  return part as Display | undefined;
}

function childAt(group: unknown, index: number): Display | undefined {
  if (group instanceof List) return bringIntoSight(group, index);
  return group instanceof Group ? group.getChildAt(index) : undefined;
}

/** Scrolls no further than the row needs, and ends a throw that would carry it off. */
function bringIntoSight(list: List, index: number): Display | undefined {
  const row = list.getVirtualElementAt(index);
  if (!row) return undefined;
  const most = Math.max(0, list.contentHeight - list.height);
  const top = row.y - row.anchorOffsetY;
  if (top < list.scrollV || top + row.height > list.scrollV + list.height) list.scrollV = Math.min(top, most);
  if (list.parent instanceof Scroller) list.parent.stopAnimation();
  return row;
}

export function targetOf(view: Display, { path, row, inRow }: Finger): Display | undefined {
  const found = follow(view, path);
  if (!row) return found;
  const element = found instanceof List ? fittingRow(found, row) : fittingChild(found, row);
  return inRow ? element && follow(element, inRow) : element;
}

function fittingRow(list: List, fits: (data: any) => boolean): Display | undefined {
  const index = list.rows.source.findIndex(fits);
  return index < 0 ? undefined : bringIntoSight(list, index);
}

const fittingChild = (group: Display | undefined, fits: (data: any) => boolean): Display | undefined =>
  group instanceof Group
    ? group.children.find(child => 'data' in child && Boolean(child.data) && fits(child.data))
    : undefined;
