import { TaskSystemConfig } from '../account/task/TaskSystemConfig';
import { ask } from '../common/ask';
import { AvatarEvent } from '../common/players/AvatarEvent';
import { App } from '../core/App';
import type { RowOf } from '../core/GameData';
import { Scope } from '../core/scope';
import { ui } from '../core/ui';
import { BATTLE } from '../core/views/screens';
import { Component, Image, stopTweens, tween, UIEvent } from '../engine';
import { BATTLEFIELD_JUMP, ItemConfig, JumpUtils } from '../ui';
import { withSkin } from '../ui/withSkin';
import { GuideConfig } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import type { Mission } from './GuideModel';
import { GuideProxy } from './GuideProxy';
import { currentMission, GuideUtil } from './GuideUtil';
import { showNextStage } from './idleGuide';
import { GudieBattleMissionIds } from './triggers';

const GUIDE_CTRL = 10067;
/** Type of missions that count nothing: they are completed or not. */
const DONE_OR_NOT = 27;

const GLOW = 'rwt_mc_jllq';
const GLOW_MS = 700;
const GLOW_PAUSE_MS = 600;

/** Panel in the corner of the city with the main task, its progress and its award. */
export class GuideMission extends withSkin(Component, 'GuideMissionSkin') {
  #scope = new Scope();

  guideStart(): void {
    this.left = 7;
    this.bottom = 260;
    if (!currentMission()) {
      this.#removeGuide();
      return;
    }
    this.#scope.tap(this.grpClick, this.#tapped, this);
    this.#scope.listen(this, UIEvent.REMOVED, this.#stopGlow, this);
    this.#scope.on([GuideEvent.GUIDE_MAIN_TASK_PUSH, AvatarEvent.AVATAR_UPDATE_PUSH], () => this.updateDesc(true));
    if (GuideUtil.functionMode()) this.updateDesc();
    else App.DelayOptManager.addDelayOptFunction(this, this.#showFirstStep);
  }

  #showFirstStep(): void {
    const mission = currentMission();
    const first = mission && GuideConfig.getGuideStepByMid(mission.id);
    App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, first?.specialstep ? first.step : -1);
  }

  removeEvent(): void {
    this.#scope.clear();
  }

  #removeGuide(): void {
    App.CtrlMgr.getCtrl(GUIDE_CTRL)?.removeGuide();
  }

  get #row() {
    return TaskSystemConfig.base[currentMission()?.id ?? 0];
  }

  get #isLevelTooLow(): boolean {
    return App.UserData.avatar.level < (this.#row?.unlock ?? 0);
  }

  // ---- text ----------------------------------------------------------------------------------------------------------

  updateDesc(forced = false): void {
    const mission = currentMission();
    if (!mission) {
      this.#removeGuide();
      return;
    }
    // The server reports a victory before the player has seen the battle.
    if (mission.f && GudieBattleMissionIds.includes(mission.id) && !forced && !GuideUtil.IS_FIRST_MISSION) return;
    GuideUtil.IS_FIRST_MISSION = false;
    const withoutHand = GuideUtil.functionMode();
    if (this.#row) this.#describe(mission, this.#row, withoutHand);
    this.#stopGlow();
    if (mission.f && !(withoutHand && this.#isLevelTooLow)) this.#glow();
  }

  #describe({ f = 0, p = 0 }: Mission, row: RowOf<'mission_base'>, withoutHand: boolean): void {
    const { desc, value, type, unlock, reward } = row;
    const [done, all] = type === DONE_OR_NOT ? [f, 1] : [f ? value : p, value];
    const levelTooLow = withoutHand && this.#isLevelTooLow;
    this.desc2.visible = this.desc2.includeInLayout = !levelTooLow;
    if (levelTooLow) this.desc1.textFlow = App.tr2(8010, unlock);
    else if (!withoutHand) {
      this.desc1.textFlow = App.tr2(8003, desc);
      this.desc2.textFlow = f ? App.tr2(8004, `(${done}/${all})`) : App.tr2(8013, done, all);
    } else {
      this.desc1.textFlow = f ? App.tr2(8008, desc, `(${done}/${all})`) : App.tr2(8012, desc, done, all);
      const [item = '', count = ''] = String(reward).split(';')[0]!.split(':');
      this.desc2.textFlow = App.tr2(8009, ItemConfig.getItemName(item), count);
    }
  }

  /** Highlights the panel while an award can be claimed. */
  #glow(): void {
    const light = Object.assign(new Image('rwt_mc_jllq_10_png'), { verticalCenter: 0, blend: 'add', alpha: 0 });
    const { width, height } = this.effectgp;
    void App.MCUtils.addUIEffect(this.effectgp, GLOW, width / 2, height / 2);
    this.effectgp.addChild(light);
    const [middle, end] = [width / 4, width / 2];
    tween(light, { loop: true })
      .set({ alpha: 0, x: 0 })
      .to({ alpha: 1, x: middle }, GLOW_MS)
      .to({ alpha: 0, x: end }, GLOW_MS)
      .wait(GLOW_PAUSE_MS);
  }

  #stopGlow(): void {
    App.MCUtils.removeEffect(this.effectgp, GLOW);
    for (const part of this.effectgp.children) stopTweens(part);
    this.effectgp.removeChildren();
  }

  // ---- taps ----------------------------------------------------------------------------------------------------------

  #tapped(): void {
    const mission = currentMission();
    if (!mission) return;
    const withoutHand = GuideUtil.functionMode();
    const adviceOnly = GuideUtil.checkNoForceGuide();
    if (!withoutHand && App.ViewMgr.isOpen(BATTLE)) ui.toast(App.tr(8006));
    else if (withoutHand || (adviceOnly && mission.f)) this.mainTask(mission);
    else {
      const first = adviceOnly && GuideConfig.getGuideStepByMid(mission.id)?.step;
      App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, first || -1);
    }
  }

  /** Opens the screen of the main task, or claims its award. Today's tasks call this, also where this panel is hidden. */
  followMission(): void {
    const mission = currentMission();
    if (!mission) return;
    this.mainTask(mission);
    // If the player is on the battlefield already, a link to it has no effect.
    if (!mission.f && this.#row?.linked === BATTLEFIELD_JUMP) showNextStage();
  }

  /** Opens the screen of the task, or claims its award, without the hand. */
  mainTask({ id, f, r }: Mission): void {
    if (this.#isLevelTooLow) ask(App.tr(8011), () => JumpUtils.jumpToView(BATTLEFIELD_JUMP));
    else if (!f) void JumpUtils.jumpToView(this.#row?.linked ?? 0);
    else if (!r) void GuideProxy.inst().claim(id);
  }
}
