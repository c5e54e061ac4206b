import { BattleConfig } from '../../battle/BattleConfig';
import { App } from '../../core/App';
import { Clip, Component, HOUR_S, loadClip, MINUTE_S, UIEvent } from '../../engine';
import { twoDigits } from '../../ui';
import { withSkin } from '../../ui/withSkin';
import { IdleConfig } from '../IdleConfig';

type CarriageAction = 'move' | 'stand' | 'attack';

/** Clips by fill level. The last one of each row is the highest level with glitter. */
const CLIPS: Record<CarriageAction, [string, string, string, string]> = {
  move: ['wj_xgt_cj_mc_1', 'wj_xgt_cj_mc_2', 'wj_xgt_cj_mc_3', 'wj_mc_mcyichu_2'],
  stand: ['wj_xgt_cjyd_mc_1', 'wj_xgt_cjyd_mc_2', 'wj_xgt_cjyd_mc_3', 'wj_mc_mcyichu_1'],
  attack: ['wj_xgt_cjzd_mc_1', 'wj_xgt_cjzd_mc_2', 'wj_xgt_cjzd_mc_3', 'wj_mc_mcyichu_3'],
};
/** Makes a carriage of a lower fill level glitter. */
const GLITTER = 'gjjm_mc_yctxty';
const ALL_CLIPS = [...Object.values(CLIPS).flat(), GLITTER];

const [HOURS_TEXT, MINUTES_TEXT] = [1335, 1336];

/** Position of the wheels in the skin. */
const GROUND = { x: 85, y: 150 };

/** The carriage that moves with the squads, and fills with income over time. */
export class IdleCarriageView extends withSkin(Component, 'IdleCarriageSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    Object.assign(this, { anchorOffsetX: GROUND.x, anchorOffsetY: GROUND.y, includeInLayout: false });
    this.bar.slideDuration = 0;
    this.bar.labelFunction = seconds =>
      twoDigits(seconds / HOUR_S) +
      App.tr(HOURS_TEXT) +
      twoDigits((seconds % HOUR_S) / MINUTE_S) +
      App.tr(MINUTES_TEXT);
    this.gMold.onPermanent(UIEvent.CHILD_ADDED, ({ data: clip }) => {
      if (clip instanceof Clip) clip.frameRate *= BattleConfig.speed;
    });
    this.onPermanent(UIEvent.REMOVED, this.#empty, this);
  }

  setTime(seconds: number, capacity: number): void {
    this.bar.maximum = capacity;
    this.bar.value = Math.min(Math.max(0, seconds), capacity);
  }

  pos(x: number, y: number): void {
    this.x = x;
    this.y = y;
  }

  /** Returns the fill level, from 1 to 3. */
  getStage(): number {
    const share = this.bar.value / (this.bar.maximum || 1);
    const step = IdleConfig.car.findIndex(least => share < least);
    return step < 0 ? 3 : step + 1;
  }

  /** Whether there is so much income that the carriage glitters. */
  isFul(): boolean {
    return this.bar.value / 60 >= IdleConfig.effectOpen;
  }

  /** Starts a movement. The look changes with the fill level only when the next one starts. */
  set(action: CarriageAction): void {
    this.#empty();
    const [glitters, stage] = [this.isFul(), this.getStage()];
    const clipIndex = glitters && stage === 3 ? 3 : stage - 1;
    this.#play(CLIPS[action][clipIndex]!, action === 'attack' ? 1 : -1);
    // Loads the clips of the next movements, so that the carriage does not disappear in between.
    for (const clips of Object.values(CLIPS)) void loadClip(clips[clipIndex]!);
    if (glitters && stage < 3) this.#play(GLITTER, -1);
  }

  /** Stops the carriage and updates its look. */
  setMold(): void {
    this.set('stand');
  }

  #play(name: string, times: number): void {
    const done = () => this.set('stand');
    void App.MCUtils.addUIEffect(this.gMold, name, GROUND.x, GROUND.y, times, times > 0 ? done : null);
  }

  #empty(): void {
    for (const name of ALL_CLIPS) App.MCUtils.removeEffect(this.gMold, name);
  }
}
