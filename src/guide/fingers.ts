import { CommonTipView } from '../common/CommonTipView';
import { GAINS_WINDOW } from '../common/gains';
import { ITEM_WINDOW } from '../common/items/window';
import { contributions } from '../core/contributions';
import {
  BATTLE,
  BOTTOM_BAR,
  CITY,
  GENERALS_TAB,
  IDLE_BATTLEFIELD,
  LINE_UP,
  MAZE_MAP,
  SHOP_WINDOW,
  TOP_BAR,
  VIP_WINDOW,
} from '../core/views/screens';
import { type Display, Group, List, type Point, Scroller } from '../engine';
import { ATTRIBUTES_PAGE, GENERAL_DETAILS } from '../hero/details';
import { Button } from '../ui';
import type { GuideStep } from './GuideConfig';

type Find = (view: any) => Display | undefined;

/** Target of the hand: a part of an open screen. */
export interface Finger {
  /** Name of the target for the authors of steps. */
  name: string;
  view: number;
  /** Names of parts, starting at the view. A number is the index of a child, or of a row in a list. */
  path: string;
  /** Offset from the target's middle, in the coordinates of its parent. */
  shift?: readonly [number, number];
  /** Condition for a row, if the path leads to a list. The first row that fits is the target. */
  row?: (data: any) => boolean;
  /** Part of the row at which the hand points. */
  inRow?: string;
  /** Whether a tap goes to the whole row, although the hand points at a part of it. */
  tapsWholeRow?: boolean;
  /** Finds the target, if a path cannot describe it. */
  find?: Find;
}

const partTarget = (name: string, view: number, path: string, ...shift: [] | [number, number]): Finger => ({
  name,
  view,
  path,
  ...(shift.length ? { shift: shift as [number, number] } : {}),
});
const rowTarget = (
  name: string,
  view: number,
  path: string,
  row: Finger['row'],
  inRow?: string,
  ...shift: [] | [number, number]
): Finger => ({ ...partTarget(name, view, path, ...shift), row, inRow });
const customTarget = (
  name: string,
  view: number,
  path: string,
  find: Find,
  ...shift: [] | [number, number]
): Finger => ({
  ...partTarget(name, view, path, ...shift),
  find,
});

const CHALLENGES = 40002;
const TREASURES = 44002;

/** Picture of all buttons that close a screen. */
const CROSS = 'com_btn_close_png';

/** State of the campaign's next stage. */
const CURRENT = 2;

const claimable = ({ f, r }: { f?: number; r?: number } = {}): boolean => Boolean(f) && !r;

/** Offset to the arrow on the button, which is to the left of its middle. */
const ARROW_SHIFT = [-12, -3] as const;
const hallEntry = (name: string, view: number, system: number): Finger =>
  rowTarget(name, view, 'commonList.itemList', ({ sysid }) => sysid === system, 'gobtn', ...ARROW_SHIFT);

/** Returns the target for an activity's icon above the city. The row also contains the button that folds the row. */
const activityIcon = (name: string, entrance: number): Finger =>
  customTarget(
    name,
    CITY,
    'actlist',
    ({ actlist }) =>
      actlist.children
        .map((holder: Group) => holder.getChildAt(0) as Display & { data?: any; box?: Display })
        .find(({ data }: { data?: any }) => data?.msg?.eId === entrance)?.box,
    0,
    -10,
  );

const heroRow = (name: string, id: number): Finger =>
  rowTarget(name, GENERALS_TAB, 'itemList.itemList', ({ inf }) => inf?.id === id);

/** Returns the first place on the map with a fight. */
const openPlace = (map: Group): Display | undefined =>
  map.children.slice(1).find(place => place instanceof Group && place.getChildAt(2)?.visible);

/** Returns the first enemy in the tomb, whose places are named by numbers. */
const firstMonster = ({ gMonster }: { gMonster: Group }): Display | undefined =>
  Array.from({ length: gMonster.numChildren + 1 }, (_, index) => gMonster.getChildByName(String(index))).find(
    place => place?.visible,
  );

declare module '../core/contributions' {
  interface Contributions {
    /** Conditions for the rows of a module at which the hand points, by target id. */
    pointsAt?: Record<number, (row: any) => boolean>;
  }
}

/** Returns a condition that the module with the rows provides, because it knows which row is next. */
const isNextRow =
  (finger: number): Finger['row'] =>
  row =>
    contributions.all('pointsAt').some(rules => rules[finger]?.(row));

/** Targets by the `fingerid` of a step. */
export const FINGERS: Record<number, Finger> = {
  1: partTarget('setStepGetItemAward', GAINS_WINDOW, 'tips'),
  2: partTarget('setStepJuXianGe', CITY, 'jxggp'),
  3: partTarget('setStepJuXianGeRecruitOne', 30306, 'btnLowFree'),
  4: partTarget('setStepJuXianObtain', 30301, 'goods.btnSure'),
  5: partTarget('setStepFightCity', BOTTOM_BAR, 'zhucBtn'),
  6: rowTarget('setStepIdleChallegeBoss', IDLE_BATTLEFIELD, 'gCs', ({ state }) => state === CURRENT),
  7: partTarget('setStepIdlePassAward', IDLE_BATTLEFIELD, 'gReward', 0, -30),
  8: partTarget('setStepIdlePassAwardFirst', 30205, 'rectRoller.0.0.0.btnGet'),
  9: partTarget('setStepBagBtn', BOTTOM_BAR, 'bagBtn'),
  11: partTarget('setStepHeroFragmentFirstMergeBtn', 30156, 'itemGroup.0.itemList.0.btnMerge'),
  12: partTarget('setStepFragmentFrameMergeBtn', 20104, 'useBtn'),
  13: heroRow('setStepHeroID21008', 21008),
  14: partTarget('setStepHeroDetailUpBtn', ATTRIBUTES_PAGE, 'btn'),
  15: partTarget('setStepHeroDetailEquip', GENERAL_DETAILS, 'gEquips.0'),
  16: partTarget('setStepHeroEquipFirst', 30122, 'itemGroup.0.itemList.0'),
  17: partTarget('setStepHeroDetailOneEauip', GENERAL_DETAILS, 'btnEquip'),
  18: partTarget('setStepLayoutSecondCeil', LINE_UP, 'myCamp.4.0.groupBtn'),
  19: partTarget('setStepHeroUpBattle', 10023, 'btnBattle'),
  20: partTarget('setStepFightLayoutOneUp', LINE_UP, 'keyBattle'),
  21: partTarget('setStepFightLayoutChallenge', LINE_UP, 'saveBattle'),
  22: partTarget('setStepOnlineGift', IDLE_BATTLEFIELD, 'onlineGiftBtn'),
  23: partTarget('setStepOnlineGiftOneGet', 30206, 'getBtn'),
  24: partTarget('setStepBuildXuShi', CITY, 'xsgp'),
  25: partTarget('setStepFirstProBuyItem', SHOP_WINDOW, 'goodsGrp.0.itemList.0.item'),
  26: partTarget('setStepProBuyPopBuyBtn', ITEM_WINDOW, 'useBtn'),
  27: partTarget('setStepIdleSweep', IDLE_BATTLEFIELD, 'btnSweep'),
  28: partTarget('setStepSweepPopSweep', 30201, 'btnSweep'),
  30: partTarget('setStepVipBtn', BOTTOM_BAR, 'vipBtn'),
  31: rowTarget('setStepVipFirstGetBtn', VIP_WINDOW, 'missionItemList.itemList', ({ m }) => claimable(m), 'getBtn'),
  32: rowTarget('setStepVipFirstGoBtn', VIP_WINDOW, 'missionItemList.itemList', ({ m }) => !m?.f, 'goBtn'),
  33: partTarget('setStepVipLvUp', VIP_WINDOW, 'getGrp'),
  34: heroRow('setStepHeroID22006', 22006),
  35: partTarget('setStepHeroBtn', BOTTOM_BAR, 'wujiangBtn'),
  36: partTarget('setStepIdleCarriage', IDLE_BATTLEFIELD, 'carriage'),
  37: partTarget('setStepBaiJiangTai', 30306, 'group3.0'),
  38: partTarget('setStepHeroUpFirstJiBan', 10023, 'restrainGroup.0'),
  39: partTarget('setStepSkipFight', BATTLE, 'btnJump'),
  40: rowTarget('setStepTaskBtn', CITY, 'featuresList', ({ view }) => view === 41700),
  41: rowTarget('setStepTaskDayFirstGetBtn', 41701, 'itemList.itemList', claimable, 'useBtn'),
  42: rowTarget('setStepTaskDayFirstGoBtn', 41701, 'itemList.itemList', ({ f }) => !f, 'useBtn'),
  43: partTarget('setStepBuildTournament', CITY, 'bwcgp', -20, 0),
  44: partTarget('setStepTournamentFirstChallengeBtn', 41501, 'list.0.btn'),
  45: partTarget('setStepDelegateBtn', IDLE_BATTLEFIELD, 'btnDelegate'),
  46: rowTarget('setStepDelFirstDispatchBtn', 41400, 'list', ({ state }) => state !== 1, 'btn'),
  47: partTarget('setStepDelDetailQuickSelBtn', 41401, 'btnQuick'),
  48: partTarget('setStepDelDetailDispatchBtn', 41401, 'btnDispatch'),
  49: partTarget('setStepBuildExpedition', CITY, 'yzgp', -25, 0),
  50: hallEntry('setStepExpeditionDayDragon', CHALLENGES, 15),
  51: rowTarget(
    'setStepDayDragonFirstChallengeBtn',
    40102,
    'commonList.itemList',
    ({ status }) => status === 1,
    'gobtn',
    ...ARROW_SHIFT,
  ),
  52: hallEntry('setStepExpeditionDifficult', CHALLENGES, 23),
  53: rowTarget('setStepDifficultFirstChallengeBtn', 42001, 'checkPointGroup', isNextRow(53), 'fightBtn'),
  54: partTarget('setStepDifficultDetailChallengeBtn', 42002, 'btnBattle'),
  55: partTarget('setStepJuXianGeDraftBtn', 30307, 'btnDraft'),
  56: hallEntry('setStepExpeditionWuHuan', CHALLENGES, 25),
  57: customTarget('setStepWuHuanFirstIcon', 41710, 'map1', ({ map1, map2 }) => openPlace(map1) ?? openPlace(map2)),
  58: partTarget('setStepBuildTreasure', CITY, 'xbgp'),
  59: hallEntry('setStepTreasureTomb', TREASURES, 26),
  60: partTarget('setStepTombSelOneUpBtn', 40900, 'btnQuick'),
  61: partTarget('setStepTombSelJoinBtn', 40900, 'btnOK'),
  62: customTarget('setStepTombFirstMonster', 40901, 'gMonster', firstMonster),
  63: partTarget('setStepTombDetailChallengeBtn', 40905, 'btn'),
  64: hallEntry('setStepTreasureCampTrial', TREASURES, 36),
  65: customTarget(
    'setStepCampTrialFirstCamp',
    43200,
    'groupType',
    ({ groupType }) => groupType.children.find(({ imgSuo }: any) => imgSuo && !imgSuo.visible)?.btnType,
    0,
    -30,
  ),
  66: rowTarget('setStepCampTrialDetailFirstChallengeBtn', 43201, 'listLevel.0.itemList', isNextRow(66), 'btnClick'),
  67: partTarget('setStepBuildGuoQi', CITY, 'guoqigp', -30, 0),
  68: partTarget('setStepGuoQiZHFirstZHBtn', 30705, 'oneBtn'),
  69: rowTarget('setStepGuoQiZHTab', 30700, 'btnList.list', ({ view }) => view === 30705),
  70: activityIcon('setStepActSevenGoal', 104),
  71: partTarget('setStepHeroDetailBackBtn', GENERAL_DETAILS, 'btnClose'),
  72: rowTarget(
    'setStepFightFailHeroDetailOption',
    47211,
    'commonList.itemList',
    ({ jumpid }) => Number(jumpid) === 700,
    'gobtn',
    -24,
    -13,
  ),
  73: activityIcon('setStepActSevenDay', 103),
  74: partTarget('setStepActSevenDayGetBtn', 20116, 'getBtn'),
  75: partTarget('setStepActSevenDayCloseBtn', 20116, 'closeBtn'),
  76: activityIcon('setStepActLimit', 111),
  77: rowTarget('setStepLvGiftFirstExchangeBtn', 20156, 'list', ({ state }) => state === 1, 'btnGet'),
  78: partTarget('setStepActLimitBackBtn', 20107, 'dlg.btnBack'),
  79: activityIcon('setStepActVorovedovo', 119),
  80: rowTarget(
    'setStepActVorovedovoFirstGetBtn',
    45300,
    'itemList.itemList',
    ({ ms }) => claimable(ms),
    'eventBtn',
    -25,
    -10,
  ),
  81: partTarget('setStepActVorovedovoCloseBtn', 45300, 'closeBtn', 0, -20),
  82: partTarget('setStepHeroDetailTalentBtn', ATTRIBUTES_PAGE, 'btnTalent'),
  83: partTarget('setStepHeroDetailAdvanceBtn', ATTRIBUTES_PAGE, 'btn'),
  84: partTarget('setStepHeroDetailAdvanceConfirmBtn', 30108, 'btn'),
  85: partTarget('setStepEquipMerge', CITY, 'tjpgp', -50, 0),
  86: partTarget('setStepEquipMergeOneBtn', 30124, 'btnAuto'),
  87: partTarget('setStepEquipMergeConfirmBtn', 30128, 'btnOK'),
  88: partTarget('setStepHeroListFirst', GENERALS_TAB, 'itemList.itemList.0'),
  89: partTarget('setStepHeroListSecond', GENERALS_TAB, 'itemList.itemList.1'),
  90: partTarget('setStepBusinessMoneyBtn', TOP_BAR, 'getMoneyBtn'),
  91: rowTarget(
    'setStepBusinessFreeBtn',
    20112,
    'listExchange',
    ({ price }) => Number.parseInt(price, 10) === -1,
    'btnClick',
  ),
  92: rowTarget('setStepActRecruitGiftFirstGetBtn', 20157, 'fettersList.itemList', isNextRow(92), 'getBtn'),
  93: activityIcon('setStepBaZhenTu', 120),
  94: partTarget('setStepBaZhenTuFirstMonster', MAZE_MAP, 'monstersCeil.ceil4_3'),
  95: { ...partTarget('setStepLvGiftSecondRewardColumn', 20156, 'list.0'), inRow: 'btnGet', tapsWholeRow: true },
  96: partTarget('setStepActVorovedovoStarUp', 45300, 'iconbtn'),
  97: {
    ...partTarget('setStepActVorovedovoStarUpFirstRewardColumn', 45301, 'itemList.itemList.1'),
    inRow: 'eventBtn',
    tapsWholeRow: true,
  },
  98: partTarget('setStepBaZhenTuFirstTreasureChest', MAZE_MAP, 'awardsCeil.ceil4_2'),
  99: activityIcon('setStepFirstCharge', 106),
  100: partTarget('setStepFirstChargePreViewBtn', 20121, 'previewBtn', -25, -20),
  101: partTarget('setStepBaZhenTuDetailChallengeBtn', 45403, 'btnBattle'),
  102: partTarget('setStepBaZhenTuBattleChallengeBtn', 10027, 'saveBattle'),
  103: partTarget('setStepBaZhenTuLeftTopHeroIcon', MAZE_MAP, 'effGp'),
  104: partTarget('setStepBaZhenTuPreHeroCloseBtn', 30134, 'btnClose'),
  105: partTarget('setStepBaZhenTuPreHeroTalentBtn', 30134, 'skill3'),
  106: partTarget('setStepTalentCloseBtn', 30158, 'bg', 0, 480),
  107: partTarget('setStepRedPacketYiYuanGetBtn', 49503, 'btn'),
  108: partTarget('setStepRedPacketYiYuanCloseBtn', 49503, 'rectBg', 0, 200),
  109: partTarget('setStepRedPacketCloseBtn', 49500, 'closeBtn', 0, -30),
};

/** Steps with target 3, the free draw, that point at the better draw instead. */
const HIGH_DRAW_STEPS = [46, 125];

export function fingerOf({ fingerid, step }: GuideStep): Finger | undefined {
  const finger = FINGERS[fingerid];
  return fingerid === 3 && HIGH_DRAW_STEPS.includes(step) ? { ...finger!, path: 'btnHighFree' } : finger;
}

/** Follows a path of parts. Returns `undefined` if one is missing. */
export function partAt(from: Display | undefined, path: string): Display | undefined {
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

/** Scrolls a list just far enough to show a row, and stops its movement. */
function bringIntoSight(list: List, index: number): Display | undefined {
  const row = list.getVirtualElementAt(index);
  if (!row) return undefined;
  const max = Math.max(0, list.contentHeight - list.height);
  const top = row.y - row.anchorOffsetY;
  if (top < list.scrollV || top + row.height > list.scrollV + list.height) list.scrollV = Math.min(top, max);
  if (list.parent instanceof Scroller) list.parent.stopAnimation();
  return row;
}

/** The display that is tapped, and the part of it at which the hand points. */
export interface Target {
  part: Display;
  mark: Display;
  shift?: Finger['shift'];
  /** Whether this is the close button of a window that covers the target of the step. */
  closesCover?: boolean;
}

/** Returns the visible button with the cross that closes a screen. Screens that close after any tap have none. */
export function closeButtonIn(display: Display): Display | undefined {
  // A question needs an answer, and its cross would decline.
  if (!display.shown || display instanceof CommonTipView) return undefined;
  if (display instanceof Button) return display.bgStr === CROSS ? display : undefined;
  if (!(display instanceof Group)) return undefined;
  for (const child of display.children) {
    const button = closeButtonIn(child);
    if (button) return button;
  }
  return undefined;
}

export function targetOf(view: Display, finger: Finger): Target | undefined {
  const { path, row, inRow, tapsWholeRow, find, shift } = finger;
  const found = find ? find(view) : partAt(view, path);
  const element = row ? firstMatch(found, row) : found;
  const mark = inRow && element ? partAt(element, inRow) : element;
  return mark && { part: tapsWholeRow ? element! : mark, mark, ...(shift && { shift }) };
}

/** Returns the point of the stage at which the hand points. */
export function transfromPoint({ mark, shift: [dx, dy] = [0, 0] }: Target): Point {
  const { x, y } = mark.localToParent(mark.width / 2, mark.height / 2);
  return mark.parent?.localToStage(x + dx, y + dy) ?? { x, y };
}

/** Minimum distance between a target and the edge of the scroller around it. */
const MARGIN = 80;

/** Scrolls to a target that the player has moved out of sight. */
export function scrollTo(target: Display): void {
  for (let holder = target.parent; holder; holder = holder.parent) {
    if (!(holder instanceof Scroller) || !holder.viewport || holder.viewport instanceof List) continue;
    const { viewport, width, height } = holder;
    const middle = target.localToStage(target.width / 2, target.height / 2);
    const { x, y } = holder.stageToLocal(middle.x, middle.y);
    const distanceOutside = (at: number, size: number) =>
      at - Math.min(Math.max(at, MARGIN), Math.max(MARGIN, size - MARGIN));
    const [right, down] = [distanceOutside(x, width), distanceOutside(y, height)];
    if (right) viewport.scrollH = clamp(viewport.scrollH + right, viewport.contentWidth - viewport.width);
    if (down) viewport.scrollV = clamp(viewport.scrollV + down, viewport.contentHeight - viewport.height);
  }
}

const clamp = (scroll: number, max: number): number => Math.max(0, Math.min(scroll, max));

function firstMatch(holder: Display | undefined, matches: (data: any) => boolean): Display | undefined {
  if (holder instanceof List) {
    const index = holder.rows.source.findIndex(matches);
    return index < 0 ? undefined : bringIntoSight(holder, index);
  }
  if (!(holder instanceof Group)) return undefined;
  return holder.children.find(child => 'data' in child && Boolean(child.data) && matches(child.data));
}
