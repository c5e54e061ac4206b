import { BattleConfig } from '../../battle/BattleConfig';
import { Clip, loadClip, UIEvent } from '../../engine';
import { IdleConst } from '../IdleConst';
import type { IdleBattleView } from './IdleBattleView';
import { IdleUnit } from './IdleUnit';

/** Above the feet of whoever is aimed at. */
export const BREAST = 40;
const ARRIVED = 20;
const DEGREES = 180 / Math.PI;

/** Something that flashes up on the field, once. */
export class IdleEffect extends IdleUnit {
  effect = '';
  target: IdleUnit | undefined;

  constructor(battle: IdleBattleView) {
    super();
    this.setBattle(battle);
  }

  setEffect(effect: string): this {
    return this.play(effect, 1);
  }

  protected play(effect: string, times: number): this {
    this.effect = effect;
    void this.#show(effect, times);
    return this;
  }

  /** What cannot be shown is over at once: somebody may wait for it. */
  async #show(effect: string, times: number): Promise<void> {
    const data = await loadClip(effect);
    if (!this.parent) return;
    if (!data) {
      if (times > 0) this.onComplete();
      return;
    }
    const clip = this.addChild(new Clip(data));
    clip.frameRate = data.fps * BattleConfig.speed;
    if (times > 0) clip.once(UIEvent.COMPLETE, this.onComplete, this);
    clip.play('', times);
  }

  setTarget(target: IdleUnit | undefined): this {
    this.target = target;
    return this;
  }

  /** Draws it beside its place. */
  setTargetOffset(x: number, y: number): this {
    this.anchorOffsetX = -x;
    this.anchorOffsetY = -y;
    return this;
  }

  onComplete(): void {
    this.remove();
    this.emit(UIEvent.COMPLETE);
  }

  remove(): void {
    this.target = undefined;
    this.removeFromParent();
    this.removeChildren();
    this.battle?.validateOrder();
  }

  override close(): void {
    super.close();
    this.remove();
  }
}

/** What a marksman sends: it flies until it arrives, even where its target has fallen. */
export class IdleBulletEffect extends IdleEffect {
  override setEffect(effect: string): this {
    return this.play(effect, -1);
  }

  override update(seconds: number): void {
    if (!this.target) return;
    const { x, y } = this;
    const [dx, dy] = [this.target.x - x, this.target.y - BREAST - y];
    const way = Math.hypot(dx, dy);
    if (way <= ARRIVED) {
      this.onComplete();
      return;
    }
    const step = Math.min(way, IdleConst.BulletSpeed * seconds);
    this.rotation = Math.atan2(-dy, -dx) * DEGREES;
    this.pos(x + (dx / way) * step, y + (dy / way) * step);
  }
}
