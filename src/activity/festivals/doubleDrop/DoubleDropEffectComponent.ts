import { ActivityConst } from '../../../common/activity/ActivityConst';
import { Scope } from '../../../core/scope';
import { Component, UIEvent } from '../../../engine';
import { withSkin } from '../../../ui';
import { doubleDrop } from './activity';

const EFFECT = 'sbdl_mc_sbdl';
const NONE = -1;

/** Marks a screen whose drops are doubled. The screen's skin sets the kind of drops. */
export class DoubleDropEffectComponent extends withSkin(Component, 'DoubleDropEffectComponentSkin') {
  /** Kind of drops. */
  openId = NONE;
  /** Whether the mark is for a single mode of the screen, and the id of that mode. */
  isSub = false;
  subId = NONE;
  readonly #scope = new Scope();
  readonly #effectScope = new Scope();

  constructor() {
    super();
    this.onPermanent(UIEvent.ADDED, this.#start, this);
    this.onPermanent(UIEvent.REMOVED, this.close, this);
  }

  #start(): void {
    this.#scope.on([doubleDrop.changed, ActivityConst.ACTIVITY_UPDATE_CITYVIEW], this.updateDisplay, this);
    this.updateDisplay();
  }

  updateDisplay(): void {
    const mode = this.isSub && this.subId !== NONE ? this.subId : undefined;
    const isDoubled = this.openId !== NONE && doubleDrop.model.showTarget2(this.openId, mode);
    if (!isDoubled) this.#effectScope.clear();
    // Keeps the running effect, because replacing it after each event would leave a gap of one frame.
    else if (!this.effectGrp.numChildren) this.#effectScope.clip(this.effectGrp, EFFECT, { x: 113.5, y: 67 });
  }

  close(): void {
    this.#scope.clear();
    this.#effectScope.clear();
  }
}
