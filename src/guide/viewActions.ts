import type { BattleLayoutView } from '../battle/layout/BattleLayoutView';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { ui } from '../core/ui';
import type { BaseUiView } from '../core/views/BaseUiView';
import { LayerManager } from '../core/views/LayerManager';
import {
  BAG_WINDOW,
  IDLE_BATTLEFIELD,
  LINE_UP,
  ONLINE_GIFTS,
  RECRUITING_HALL,
  SHOP_WINDOW,
  STAGE_REWARDS,
  SWEEP_WINDOW,
  TREASURES_WINDOW,
  VIP_WINDOW,
} from '../core/views/screens';
import { openGeneral } from '../hero/details';
import { JumpUtils } from '../ui';
import { GuideConfig } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import type { GuideTip } from './GuideTip';
import { currentMission, GuideUtil } from './GuideUtil';
import { SWAP_GENERALS } from './triggers';

/** Data of the tapped row. */
type Data = Record<string, any> | undefined;

const [DRAFT_JUMP, RED_PACKETS_JUMP] = [903, 5402];

/** The step after `SWAP_GENERALS`. */
const GENERALS_SWAPPED = 73;
const HAND_HIDES_MS = 200;

const close = (view: number) => (): void => App.ViewMgr.close(view);

const toField = (): void => {
  if (!App.ViewMgr.getOpenView(IDLE_BATTLEFIELD)?.visible) ui.switchTo(IDLE_BATTLEFIELD);
};

function showHero(hero: Data): void {
  if (hero) openGeneral(hero['id']);
}

function openMode(row: Data): void {
  if (row && GameUtils.systemCanOpen(row.sysid)) App.ViewMgr.open(row.view);
}

/** Calls `callback` as soon as a view is open. Stops waiting when the mission changes. */
function whenOpen(id: number, callback: (view: any) => void): void {
  const mission = currentMission()?.id;
  const check = (): void => {
    const view: BaseUiView | undefined = App.ViewMgr.getOpenView(id);
    if (!view && currentMission()?.id === mission) return;
    App.TimerManager.remove(check, whenOpen);
    if (view) callback(view);
  };
  App.TimerManager.doFrame(0, 0, check, whenOpen);
}

const chooseTab = (row: Data): void => {
  if (row) whenOpen(TREASURES_WINDOW, ({ btnList }) => btnList.openSeclectView(row.view));
};

/** Asks the player to drag a general to another place, with a text beside the arrow. */
function askForSwap({ scope, effectgp }: BattleLayoutView): void {
  const { tip = '', tippoint = '0:0' } = GuideConfig.step[SWAP_GENERALS] ?? {};
  const [dx = 0, dy = 0] = tippoint.split(':').map(Number);
  const { x, y } = effectgp.localToStage(0, 0);
  const bubble = GuideUtil.GUIDE_TIP as GuideTip | undefined;
  if (bubble) {
    LayerManager.getLayer(LayerManager.Fight)!.addChild(bubble);
    bubble.setDesc(tip);
    Object.assign(bubble, { visible: true, touchEnabled: false, touchChildren: false, x: x + dx, y: y + dy });
  }
  App.EventMgr.event(GuideEvent.GUIDE_LAYOUT_CHANGE_ANI);
  scope.on(GuideEvent.GUIDE_LAYOUT_CHANGE_FINISH, () => {
    if (!GuideUtil.step72Judege(false)) return;
    if (bubble) bubble.visible = false;
    scope.frames(1, () => App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, GENERALS_SWAPPED));
  });
}

/** Asks for the change of the line-up after the hand was hidden, because hiding it hides the text too. */
const onceHandIsGone = (): void =>
  whenOpen(LINE_UP, (view: BattleLayoutView) => view.scope.after(HAND_HIDES_MS, () => askForSwap(view)));

/** Additional actions of a tap on the hand, by step. */
const ACTIONS: [steps: number[], act: (data: Data) => void][] = [
  [[6, 48, 126], close(RECRUITING_HALL)],
  [[14, 37, 10202], toField],
  [[15, 95], () => App.ViewMgr.isOpen(STAGE_REWARDS) || ui.switchTo(IDLE_BATTLEFIELD)],
  [[20], close(BAG_WINDOW)],
  [[24, 29, 67, 87, 99, 114, 135, 141, 157, 168], showHero],
  [[38], close(ONLINE_GIFTS)],
  [[42], close(SHOP_WINDOW)],
  [[52], close(SWEEP_WINDOW)],
  [[60, 104, 122], close(VIP_WINDOW)],
  [[71], onceHandIsGone],
  [[79, 10001], openMode],
  [[10503], () => void JumpUtils.jumpToView(DRAFT_JUMP)],
  [[10803], chooseTab],
  [[191], () => void JumpUtils.jumpToView(RED_PACKETS_JUMP)],
];

/** Opens or closes the screens that go with a step. */
export function specialStepDeal(step: number, data?: Data): void {
  ACTIONS.find(([steps]) => steps.includes(step))?.[1](data);
}
