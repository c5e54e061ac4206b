import { App } from '../../../core/App';
import { GameUtils } from '../../../core/GameUtils';
import type { KV } from '../../../core/kv';
import type { Group, Label } from '../../../engine';
import type { Button } from '../../../ui';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { payStep } from '../costs';
import { attributeLine, MAIN, showAttributes, strengthNow } from '../strength';
import { StarStepView } from './StarStepView';

const DETAILS_POPUP = 30167;

interface RiseParts {
  btn: Button;
  btnStarPre: Button;
  btnEffect: Button;
  grpAttrB: Group;
  grpAttrA: Group;
}

/** A star more, or a degree: what the general is now, beside what he would be. */
export abstract class StarRiseView extends StarStepView {
  type: number = HeroConst.Details;
  readonly #asking = this.scope.child();

  /** The pages that show all steps, and the popup after one. */
  protected abstract readonly rise: { preview: number; result: number };
  protected abstract send(id: number, material: string): Promise<{ hid: number } | undefined>;
  /** All but the attributes, which are the same for both. */
  protected abstract show(): void;
  /** Whether they are the right ones is for the server to say. */
  protected agree(go: () => void): void {
    go();
  }

  get #parts(): RiseParts {
    return this as unknown as RiseParts;
  }

  override open(id: number, type: number = HeroConst.Details): void {
    super.open(id, type);
    const { btn, btnStarPre, btnEffect } = this.#parts;
    this.scope.tap(btn, this.onClickUp, this);
    this.scope.tap(btnStarPre, () => App.EventMgr.event(HeroEvent.CLICK_STAR_PRE, this.rise.preview));
    this.scope.tap(btnEffect, () => App.ViewMgr.open(DETAILS_POPUP, this.type, this.id, true));
    // Whoever shows this page may open it anew for the same reason: then that is enough.
    this.scope.on(HeroEvent.UPSTAR_FIN, () => this.scope.frames(1, this.#rebuild, this));
    this.set(id, type);
  }

  /** Turns to another general. */
  set(id: number, type = this.type): void {
    Object.assign(this, { id, type });
    this.#rebuild();
  }

  #rebuild(): void {
    if (!this.hero) return;
    this.updateMaterial();
    this.show();
    this.showPrice();
    this.updateCost();
    this.#showAttributes();
    this.#asking.clear();
    if (this.isHighest) return;
    this.#asking.wait(HeroProxy.inst().getNextStarAttr(this.id), reply => this.#showAttributes(reply?.av?.ats));
  }

  #showAttributes(next?: KV[]): void {
    const { grpAttrB, grpAttrA } = this.#parts;
    showAttributes(grpAttrB, 11102, strengthNow(this.id).stats);
    const after = next && GameUtils.getAttr4v(next);
    for (const [index, k] of MAIN.entries()) {
      const label = grpAttrA.children[index] as Label;
      label.textFlow = after ? attributeLine(11102, k, GameUtils.getVByK(after, k)) : [];
    }
  }

  /** Whether as many have been chosen as he needs. */
  override updateBtnRed(): boolean {
    const ready = !this.isHighest && this.slots.chosen >= this.slots.needed;
    this.#parts.btn.setRedPoint(ready);
    return ready;
  }

  /** A yes is given to those who stand in the slots when he is asked. */
  onClickUp(): void {
    const { id, slots } = this;
    const { text } = slots;
    payStep(this.price, () => this.agree(() => void this.#advance(id, text)));
  }

  async #advance(id: number, material: string): Promise<void> {
    const { power, stats } = strengthNow(id);
    const reply = await this.send(id, material);
    // The page may have closed over it, or opened anew; the popup is about him in any case.
    if (reply?.hid === id && this.id === id) App.ViewMgr.open(this.rise.result, id, power, stats);
  }
}
