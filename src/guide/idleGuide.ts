import { App } from '../core/App';
import { setting } from '../core/GameData';
import { LayerManager } from '../core/views/LayerManager';
import { BATTLE, CITY, FIELD } from '../core/views/screens';
import { clock } from '../engine';
import { GuideConfig } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import { GuideUtil } from './GuideUtil';
import { pointer } from './Pointer';

const IN_CITY = 9001;
const IN_FIELD = 9002;

/** Layers on which an open view means that the player is busy. */
const BUSY = [
  LayerManager.UI,
  LayerManager.UI_Main,
  LayerManager.UI_Main_Pop,
  LayerManager.UI_Main_Top,
  LayerManager.UI_Popup_Top,
];

/** How long a player may look at a popup that has opened by itself, such as a new general. */
const READER_MS = 60_000;
/** How long after the gains of a completed mission the hand leads to its award. */
const WINNER_MS = 2000;

const has = (layer: string): boolean => LayerManager.getLayer(layer)!.numChildren > 0;

/** Shows the next step to a player who has not touched anything for a while. */
export function doIdleGuide(): void {
  const patience = Number(setting('mission_init', 'guideTime'));
  const isNovice = !GuideUtil.finishRedPointMission();
  if (!patience || clock.now - GuideUtil.STAGE_LAST_CLICK < (isNovice ? patienceWithNovice(patience) : patience))
    return;
  GuideUtil.STAGE_LAST_CLICK = clock.now;
  if (GuideUtil.switchedOff() || GuideUtil.GUIDE_HAND?.visible || App.ViewMgr.isOpen(BATTLE)) return;
  // The tutorial is asking for a change of the line-up, which may take time. Without generals it is impossible.
  if (GuideUtil.step72Judege(false) && App.UserData.hero.hs.length) return;
  // During the first missions, the hand leads back to the mission panel.
  if (isNovice) App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, -1);
  else if (GuideUtil.functionMode() && isIdle()) showBoss();
}

function patienceWithNovice(usual: number): number {
  if (has(LayerManager.UI_Popup_Top)) return READER_MS;
  return App.UserData.guide.gm?.f && seesScene() ? WINNER_MS : usual;
}

/** Whether nothing is open above the city or the idle battlefield. */
function seesScene(): boolean {
  const scenes: unknown[] = [App.ViewMgr.getOpenView(CITY), App.ViewMgr.getOpenView(FIELD)];
  return LayerManager.getLayer(LayerManager.Fight)!.children.every(view => scenes.includes(view)) && !BUSY.some(has);
}

function isIdle(): boolean {
  const [from = 1, to = 0] = setting('mission_init', 'guideLv').split(',').map(Number);
  const { level } = App.UserData.avatar;
  return level >= from && level <= to && seesScene() && App.UserData.idle.canAttack();
}

/** Points at the next stage, which the player can challenge. */
function showBoss(): void {
  const row = GuideConfig.step[App.ViewMgr.isOpen(CITY) ? IN_CITY : IN_FIELD];
  if (row) pointer.setFingerHand(row);
}
