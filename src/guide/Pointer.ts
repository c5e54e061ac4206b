import { App } from '../core/App';
import { ui } from '../core/ui';
import { LAYERS, LayerManager } from '../core/views/LayerManager';
import { BATTLE, CHAPTER_MAP, CITY } from '../core/views/screens';
import { classes, type Display, stage, TouchEvent } from '../engine';
import { UIUtils } from '../ui';
import { closeButtonIn, fingerOf, scrollTo, type Target, targetOf } from './fingers';
import type { GuideStep } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import type { GuideHand } from './GuideHand';
import { currentMission, GuideUtil } from './GuideUtil';
import { GuideNextTriggerByServer } from './triggers';

/** A step, or -1 for the mission panel. */
export type Pointed = GuideStep | -1;

/** The mask below the hand, which blocks taps beside it. */
export const TUTORIAL_MASK = 44003;

/** Offset of the hand from the middle of the mission panel. */
const PANEL_SHIFT = [20, 0] as const;

/**
 * How long the hand waits for its target. Screens that a tap opens have appeared by then, or will not appear at all.
 */
const PATIENCE_MS = 6000;
/** How long a target may be missing, because a popup may be changing its content. */
const GRACE_MS = 400;
/** How long a window may cover the target before the hand points at its close button. Some close by themselves. */
const COVERED_MS = 1000;
const CHECK_MS = 200;

/** Layers that can cover the target, from top to bottom. The layers of the hand and of tips do not count. */
const LAYERS_BELOW_HAND = LAYERS.filter(
  name => name !== LayerManager.UI_Guild && name !== LayerManager.UI_Tips,
).reverse();

const missionId = (): number | undefined => currentMission()?.id;

/** Whether the push that ends this step has already arrived, and will not come again. */
const isDone = ({ step, missionid }: GuideStep): boolean => {
  const current = currentMission();
  return current?.id === missionid && Boolean(current.f) && GuideNextTriggerByServer.includes(step);
};

/**
 * Keeps the hand on the target of a step. It waits until the player can reach the target. While a popup covers the
 * target, the player can tap anywhere, and the hand points at the popup's close button. If the target does not appear at
 * all, the hand returns to the mission panel.
 */
class Pointer {
  #step: Pointed = -1;
  #mission: number | undefined;
  #target: Target | undefined;
  /** How long the player has been unable to tap the target, because it is missing or covered. */
  #unreachableMs = 0;
  #msSinceCheck = 0;
  /** Mission whose target did not appear. For this mission, the hand only gives advice from then on. */
  #failed: number | undefined;
  /** Whether the hand is pointing at the target of a step, or waiting for it. */
  isBusy = false;

  /** Shows a step. The search is deferred, so that whatever a tap or a reply opens is open when it begins. */
  setFingerHand(step: Pointed): void {
    GuideUtil.setForceGuideState(true);
    App.DelayOptManager.addDelayOptFunction(this, this.#point, step);
  }

  #point(step: Pointed): void {
    if (step !== -1 && isDone(step)) {
      App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, step.nextstep || -1);
      return;
    }
    if (step === -1 && this.#target?.closesCover) {
      // The player may still be reading the window that the hand leads out of.
      this.#step = step;
      this.#mission = missionId();
      return;
    }
    if (step === -1) {
      if (!App.ViewMgr.isOpen(CITY)) ui.switchTo(CITY);
      App.ViewMgr.close(CHAPTER_MAP);
      UIUtils.closeWindows();
    }
    this.#begin(step);
  }

  #begin(step: Pointed): void {
    this.#step = step;
    this.#mission = missionId();
    this.#target = undefined;
    this.#unreachableMs = 0;
    this.isBusy = true;
    App.TimerManager.doFrame(0, 0, this.#update, this);
  }

  stop(): void {
    this.isBusy = false;
    App.TimerManager.remove(this.#update, this);
    this.#target = undefined;
  }

  #update(passed: number): void {
    const mission = missionId();
    if (mission !== this.#mission) {
      // There is no mission during a reconnect. Another mission has steps of its own.
      if (mission !== undefined) this.stop();
      return;
    }
    if (this.#target) this.#checkTarget(this.#target, passed);
    else this.#search(passed);
  }

  #checkTarget({ part, mark, closesCover }: Target, passed: number): void {
    this.#msSinceCheck += passed;
    if (this.#msSinceCheck < CHECK_MS) return;
    this.#unreachableMs = isVisible(part) && !coverOf(mark) ? 0 : this.#unreachableMs + this.#msSinceCheck;
    this.#msSinceCheck = 0;
    if (this.#unreachableMs < GRACE_MS) return;
    this.#target = undefined;
    suspendHand();
    // The panel is in the city. If the player stays elsewhere, the check for an idle player leads there.
    if (closesCover && this.#step === -1 && !App.ViewMgr.isOpen(CITY)) App.EventMgr.event(GuideEvent.GUIDE_HAND_HIDE);
  }

  #search(passed: number): void {
    const target = this.#find();
    const cover = target && coverOf(target.mark);
    if (target && !cover) {
      // The push that ends the step may have been lost while a window covered the target.
      if (this.#step !== -1 && isDone(this.#step)) {
        this.stop();
        this.#point(this.#step);
      } else this.#setGuideHand(target);
      return;
    }
    this.#unreachableMs += passed;
    if (this.#unreachableMs > GRACE_MS) suspendHand();
    if (this.#fighting) return;
    if (cover) this.#leadBack(cover);
    else if (this.#unreachableMs > PATIENCE_MS) this.#giveUp();
  }

  /** Points at the close button of a window that the player has opened over the target. Mere advice can wait. */
  #leadBack(cover: Display): void {
    // If a target did not appear, the player may be looking for it in this window.
    const patience = this.#failed === missionId() ? PATIENCE_MS : COVERED_MS;
    if (this.#unreachableMs < patience || GuideUtil.functionMode()) return;
    const button = closeButtonIn(cover);
    if (button && !coverOf(button)) this.#setGuideHand({ part: button, mark: button, closesCover: true });
  }

  /** Points at the close button of a window that an idle player may still be reading. Returns false if there is none. */
  leadOut(): boolean {
    const window = screenAt(stage.width / 2, stage.height / 2);
    const button = window && closeButtonIn(window);
    if (!button) return false;
    GuideUtil.setForceGuideState(true);
    this.#begin(-1);
    this.#setGuideHand({ part: button, mark: button, closesCover: true });
    return true;
  }

  #find(): Target | undefined {
    const panel = GuideUtil.NAVIGATION_MISSION_VIEW;
    const finger = this.#step === -1 ? undefined : fingerOf(this.#step);
    const view = finger && App.ViewMgr.getOpenView(finger.view);
    const target = finger ? view && targetOf(view, finger) : panel && { part: panel, mark: panel, shift: PANEL_SHIFT };
    if (!target || !isVisible(target.mark)) return undefined;
    scrollTo(target.mark);
    return target;
  }

  /** Shows mask, hand and text above everything else, in this order. */
  #setGuideHand(target: Target): void {
    this.#unreachableMs = 0;
    this.#target = target;
    const step = this.#step;
    const mask = App.ViewMgr.open(TUTORIAL_MASK);
    const layer = mask?.parent;
    if (!mask || !layer) return;
    GuideUtil.GUIDE_HAND ??= classes.create('GuideHand');
    GuideUtil.GUIDE_TIP ??= classes.create('GuideTip');
    const [hand, tip] = [GuideUtil.GUIDE_HAND as GuideHand, GuideUtil.GUIDE_TIP!];
    for (const [index, part] of [mask, hand, tip].entries()) layer.addChildAt(part, index);
    if (target.closesCover) mask.setForce(0);
    else if (step === -1) {
      const adviceOnly = GuideUtil.finishRedPointMission() && GuideUtil.checkNoForceGuide();
      mask.setForce(this.#failed === missionId() ? 0 : adviceOnly ? -1 : 1);
    } else mask.setForce(step.force);
    if (step !== -1 && !step.force) stage.on(TouchEvent.TAP, this.#endAdvice, this);
    mask.setStepConf(step === -1 ? null : step);
    // If the player has to follow the hand, a tap on the target counts even before the hand has arrived. Advice ignores
    // such a tap, because it may appear just as the player taps on something else.
    hand.expectsTap = mask.force === 1;
    hand.setPosition(step, target);
  }

  /** Hides advice after any tap, which has its usual effect. */
  #endAdvice(): void {
    stage.off(TouchEvent.TAP, this.#endAdvice, this);
    if (GuideUtil.GUIDE_HAND?.stepconf === this.#step) App.EventMgr.event(GuideEvent.GUIDE_HAND_HIDE);
  }

  get #fighting(): boolean {
    return App.ViewMgr.isOpen(BATTLE);
  }

  #giveUp(): void {
    console.warn('guide: nothing to point at for step', this.#step === -1 ? -1 : this.#step.step);
    this.stop();
    this.#failed = missionId();
    if (this.#step === -1 || GuideUtil.functionMode()) App.EventMgr.event(GuideEvent.GUIDE_HAND_HIDE);
    else App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, -1);
  }
}

export const pointer = new Pointer();

/** Hides the hand while it has no target, and lets all taps through. */
function suspendHand(): void {
  for (const part of [GuideUtil.GUIDE_HAND, GuideUtil.GUIDE_TIP]) if (part) part.visible = false;
  App.ViewMgr.getOpenView(TUTORIAL_MASK)?.setForce(0);
}

/** Whether a display is on the stage, and neither it nor a parent is hidden. */
function isVisible(target: Display): boolean {
  if (!target.stage || !target.width || !target.height) return false;
  for (let display: Display | null = target; display; display = display.parent) if (!display.shown) return false;
  return true;
}

/** Returns the screen that would receive a touch. */
function screenAt(x: number, y: number): Display | undefined {
  for (const name of LAYERS_BELOW_HAND) {
    const hit = LayerManager.getLayer(name)!.hitTest(x, y);
    if (hit && hit !== 'parent') return screenOf(hit);
  }
  return undefined;
}

/** Returns the screen that would receive a touch in the middle of the target instead of the target's own screen. */
function coverOf(target: Display): Display | undefined {
  const { x, y } = target.localToStage(target.width / 2, target.height / 2);
  const screen = screenAt(x, y);
  return screen === screenOf(target) ? undefined : screen;
}

const isLayer = (display: Display | null): boolean => LAYERS.some(name => LayerManager.getLayer(name) === display);

function screenOf(display: Display): Display {
  let view = display;
  while (view.parent && !isLayer(view.parent)) view = view.parent;
  return view;
}
