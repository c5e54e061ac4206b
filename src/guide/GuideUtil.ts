import { type IdRange, TaskSystemConfig } from '../account/task/TaskSystemConfig';
import { App } from '../core/App';
import { ui } from '../core/ui';
import { LayerManager } from '../core/views/LayerManager';
import { BATTLE } from '../core/views/screens';
import { lastTouch } from '../core/views/touched';
import type { Display } from '../engine';
import { GuideConfig, type GuideStep } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import type { Mission } from './GuideModel';
import {
  ConflictMissionIds,
  GudieBattleMissionIds,
  GuideNextTriggerByClient,
  GuideStartTaskTriggerByClient,
  NoGuideMissionIds,
} from './triggers';

const LINE_UP = 10024;
/** The step at which two generals change places. */
const CHANGE_PLACES = 72;
/** Its mission is a battle that is won already: the panel would keep its old words. */
const BATTLE_WON = 172;

/** The hand that points at things. */
interface Hand extends Display {
  stepconf: GuideStep | -1 | null;
  /** When a tap on it last counted. */
  lastClickTime: number;
  /** Whether a point of the stage lies in what it points at. */
  marks(x: number, y: number): boolean;
  doGuideClick(): void;
  doNextGuide(): void;
}

/** The mission's own panel in the city. */
export interface MissionPanel extends Display {
  guideStart(): void;
  removeEvent(): void;
  /** Forced, also a finished battle mission says so. */
  updateDesc(forced?: boolean): void;
}

const mission = (): Mission | undefined => App.UserData.guide?.gm;

const within = (id: number, ranges: IdRange[]): boolean => ranges.some(([from, to]) => id >= from && id <= to);

/** What screens ask of the tutorial, and what its own parts share. */
export class GuideUtil {
  static GUIDE_HAND?: Hand;
  static GUIDE_TIP?: Display;
  static NAVIGATION_MISSION_VIEW?: MissionPanel;
  static FORCE_GUIDE_STATE = false;
  static IS_FIRST_MISSION = true;
  static IS_CLICK_PLAY_BACK = false;

  /** When the player last touched the stage or closed a view. */
  static get STAGE_LAST_CLICK(): number {
    return lastTouch.at;
  }
  static set STAGE_LAST_CLICK(at: number) {
    lastTouch.at = at;
  }

  /** The first steps are over: red dots, prompts and replays are back. */
  static finishRedPointMission(): boolean {
    const current = mission();
    return !current || !within(current.id, TaskSystemConfig.getNoviceGuideArea());
  }

  /** The hand only shows the way; nothing is held back. */
  static checkNoForceGuide(): boolean {
    const current = mission();
    if (!current || (current.f && NoGuideMissionIds.includes(current.id))) return false;
    return within(current.id, TaskSystemConfig.getNoForceGuideArea());
  }

  /** No tutorial runs, or one that needs no hand. */
  static functionMode(): boolean {
    return GuideUtil.finishRedPointMission() && !GuideUtil.checkNoForceGuide();
  }

  /** The player wants no tutorial: it neither points nor holds anything back. */
  static switchedOff(): boolean {
    return !LayerManager.getLayer(LayerManager.UI_Guild)?.visible;
  }

  static step72Judege(showTips = true): boolean {
    const step = GuideUtil.GUIDE_HAND?.stepconf;
    const asked = typeof step === 'object' && step?.step === CHANGE_PLACES && App.ViewMgr.isOpen(LINE_UP);
    const held = asked && !GuideUtil.switchedOff();
    if (held && showTips) ui.toast(App.tr(8005));
    return held;
  }

  static canChangeViewInGuide(): boolean {
    if (!App.ViewMgr.isOpen(BATTLE) || GuideUtil.finishRedPointMission()) return true;
    ui.toast(App.tr(8007));
    return false;
  }

  static setForceGuideState(forced: boolean): void {
    GuideUtil.FORCE_GUIDE_STATE = forced;
  }

  static getForceGuideState(): boolean {
    return GuideUtil.FORCE_GUIDE_STATE && !GuideUtil.switchedOff();
  }

  static checkSendLvUpGuide(): void {
    if (GuideStartTaskTriggerByClient.includes(mission()?.id ?? 0)) return;
    App.EventMgr.event(GuideEvent.GUIDE_HAND_SHOW_BY_LVUP);
  }

  /** A screen has closed: the tutorial goes on if it waited for that. A mission may begin with one of the steps given. */
  static checkSendClientGuide(firstSteps: readonly number[] = []): void {
    const current = mission();
    const [first, ...later] = current ? GuideConfig.chain(current.id) : [];
    if (first && GuideStartTaskTriggerByClient.includes(current!.id) && firstSteps.includes(first.step)) {
      App.EventMgr.event(GuideEvent.GUIDE_HAND_SHOW_BY_CLIENT, { step: first.step });
      return;
    }
    const held = GuideUtil.GUIDE_HAND?.stepconf;
    if (!held || held === -1) return;
    if (GuideNextTriggerByClient.includes(held.step)) {
      GuideUtil.checkUpdateMission(held.step);
      App.EventMgr.event(GuideEvent.GUIDE_HAND_SHOW_BY_CLIENT);
      return;
    }
    if (!current?.f || ConflictMissionIds.includes(current.id)) return;
    const waiting = later.find(({ step }) => GuideNextTriggerByClient.includes(step));
    if (!waiting) return;
    GuideUtil.checkUpdateMission(waiting.step);
    App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, waiting.nextstep || waiting.step);
  }

  static checkUpdateMission(step: number): void {
    if (step === BATTLE_WON) GuideUtil.NAVIGATION_MISSION_VIEW?.updateDesc(true);
  }

  static checkPlayBackBtn(): void {
    if (GudieBattleMissionIds.includes(mission()?.id ?? 0)) GuideUtil.IS_CLICK_PLAY_BACK = true;
  }
}

ui.guided = GuideUtil.getForceGuideState;
ui.seen = GuideUtil.checkSendClientGuide;
