import { App } from '../core/App';
import { setting } from '../core/GameData';
import { isSceneUncovered } from '../core/views/isNothingOpen';
import { COVERING_LAYERS, LayerManager } from '../core/views/LayerManager';
import { BATTLE, CITY } from '../core/views/screens';
import { clock } from '../engine';
import { closeButtonIn } from './fingers';
import { GuideConfig } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import { currentMission, GuideUtil } from './GuideUtil';
import { pointer } from './Pointer';
import { IDLE_HINT_IN_CITY, IDLE_HINT_IN_FIELD } from './triggers';

/** How long a player may look at a popup that has opened by itself, such as a new general. */
const POPUP_READING_MS = 60_000;
/** How long after the gains of a completed mission the hand leads to its award. */
const AWARD_HINT_MS = 2000;

/** Shows the next step to a player who has not touched anything for a while. */
export function doIdleGuide(): void {
  const patience = Number(setting('mission_init', 'guideTime'));
  const isNovice = !GuideUtil.finishRedPointMission();
  if (!patience || clock.now - GuideUtil.STAGE_LAST_CLICK < (isNovice ? novicePatience(patience) : patience)) return;
  GuideUtil.STAGE_LAST_CLICK = clock.now;
  if (GuideUtil.switchedOff() || GuideUtil.GUIDE_HAND?.visible || App.ViewMgr.isOpen(BATTLE)) return;
  // The tutorial is asking for a change of the line-up, which may take time. Without generals it is impossible.
  if (GuideUtil.step72Judege(false) && App.UserData.hero.hs.length) return;
  // During the first missions, the hand leads back to the mission panel.
  if (isNovice) pointer.leadOut() || App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, -1);
  else if (hasHintLevel()) showNextStage();
}

function novicePatience(usual: number): number {
  // A popup that has opened by itself closes after any tap, so it has no close button.
  const views = COVERING_LAYERS.flatMap(layer => App.ViewMgr.viewsIn(LayerManager.getLayer(layer)));
  if (views.some(view => !closeButtonIn(view))) return POPUP_READING_MS;
  return currentMission()?.f && isSceneUncovered() ? AWARD_HINT_MS : usual;
}

/** Whether the next stage is shown to idle players of this level. */
function hasHintLevel(): boolean {
  const [from = 1, to = 0] = setting('mission_init', 'guideLv').split(',').map(Number);
  const { level } = App.UserData.avatar;
  return level >= from && level <= to;
}

/** Points at the campaign's next stage if the player can challenge it and has no window open. */
export function showNextStage(): void {
  if (!GuideUtil.functionMode() || !isSceneUncovered() || !App.UserData.idle.canAttack()) return;
  const row = GuideConfig.step[App.ViewMgr.isOpen(CITY) ? IDLE_HINT_IN_CITY : IDLE_HINT_IN_FIELD];
  if (row) pointer.setFingerHand(row);
}
