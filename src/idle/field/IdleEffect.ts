import { BattleConfig } from '../../battle/BattleConfig';
import { Clip, loadClip, UIEvent } from '../../engine';
import { IdleConst } from '../IdleConst';
import type { IdleBattleView } from './IdleBattleView';
import { EFFECT_LAYER, IdleUnit } from './IdleUnit';

/** Height above a figure's feet at which it is hit. */
export const HIT_HEIGHT = 40;
const HIT_DISTANCE = 20;
const DEGREES = 180 / Math.PI;

/**
 * An effect on the idle battlefield. After playing, it stays there invisibly until it is reused, because adding and
 * removing display objects many times a second costs more than drawing them.
 */
export class IdleEffect extends IdleUnit {
  effect = '';
  target: IdleUnit | undefined;
  isUnused = false;
  /** Number of plays; -1 loops. */
  protected readonly times: number = 1;
  #clip: Clip | undefined;

  constructor(battle: IdleBattleView) {
    super();
    this.setBattle(battle).setLayer(EFFECT_LAYER);
  }

  setEffect(effect: string): this {
    this.isUnused = false;
    this.alpha = 1;
    this.rotation = 0;
    this.setTargetOffset(0, 0);
    if (this.#clip) this.#clip.play('', this.times);
    else if (!this.effect) void this.#load(effect);
    this.effect = effect;
    return this;
  }

  /** An effect that fails to load ends at once, because a caller may be waiting for its end. */
  async #load(effect: string): Promise<void> {
    const data = await loadClip(effect);
    if (!this.parent) return;
    if (!data) {
      this.onComplete();
      return;
    }
    this.#clip = this.addChild(new Clip(data));
    this.#clip.frameRate = data.fps * BattleConfig.speed;
    if (this.times > 0) this.#clip.on(UIEvent.COMPLETE, this.onComplete, this);
    if (!this.isUnused) this.#clip.play('', this.times);
  }

  setTarget(target: IdleUnit | undefined): this {
    this.target = target;
    return this;
  }

  /** Draws the effect beside its position. */
  setTargetOffset(x: number, y: number): this {
    this.anchorOffsetX = -x;
    this.anchorOffsetY = -y;
    return this;
  }

  onComplete(): void {
    this.remove();
    this.emit(UIEvent.COMPLETE);
  }

  /** Hides the effect until it is reused. */
  remove(): void {
    this.target = undefined;
    this.isUnused = true;
    this.alpha = 0;
    this.#clip?.stop();
  }

  override close(): void {
    super.close();
    this.offAll();
    this.remove();
    this.removeFromParent();
  }
}

/** A projectile. It flies until it reaches its target, even if the target has died. */
export class IdleBulletEffect extends IdleEffect {
  protected override readonly times = -1;

  override update(seconds: number): void {
    if (!this.target) return;
    const { x, y } = this;
    const [dx, dy] = [this.target.x - x, this.target.y - HIT_HEIGHT - y];
    const distance = Math.hypot(dx, dy);
    if (distance <= HIT_DISTANCE) {
      this.onComplete();
      return;
    }
    const step = Math.min(distance, IdleConst.BulletSpeed * seconds);
    this.rotation = Math.atan2(-dy, -dx) * DEGREES;
    this.pos(x + (dx / distance) * step, y + (dy / distance) * step);
  }
}
