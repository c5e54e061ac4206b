import { follow } from '../../../common/activity/follow';
import { reveal } from '../../../common/activity/reveal';
import { ask } from '../../../common/ask';
import { showGained } from '../../../common/gains';
import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import type { Scope } from '../../../core/scope';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { runLight } from '../../../recruit/draw/runningLight';
import {
  type CommonListBase,
  escapeText,
  ItemConfig,
  icons,
  listIn,
  RECHARGE_JUMP,
  RewardState,
  Row,
  UIUtils,
  withSkin,
} from '../../../ui';
import { claimState } from '../../framework/tasks';
import { tickerIn } from '../../framework/ticker';
import { lightOver } from '../lightOver';
import { premiumRebate, type Spun } from './activity';

const SLOTS = 14;
/** Slots of the most valuable prizes, which are shown larger. */
const BEST_SLOTS = [1, 5, 8, 12];
/** Scales of the icons in these slots and in all others. */
const [BEST_SCALE, OTHER_SCALE] = [0.74, (0.74 * 86) / 108];

/** A reward, the score that earns it (`condition`), and its state. */
interface Target extends KV {
  condition: number;
  st: RewardState;
}

/** Height of a line about a player's prize, and how long a new one takes to slide in. */
const [LINE_HEIGHT, SLIDE_MS] = [25, 100];

/** Width of a reward in the row, and the distance from its left edge to the middle of its icon. */
const [REWARD_WIDTH, ICON_MIDDLE] = [118, 89];

/** Returns how far the bar reaches along the row: for the score of a reward, to the middle of the reward's icon. */
export function scorePosition(scores: readonly number[], score: number): number {
  const next = scores.findIndex(wanted => wanted > score);
  if (next < 0) return Number.POSITIVE_INFINITY;
  const from = scores[next - 1] ?? 0;
  const part = (score - from) / (scores[next]! - from);
  return next ? ICON_MIDDLE + REWARD_WIDTH * (next - 1 + part) : ICON_MIDDLE * part;
}

export class PremiumRebateMainView extends withSkin(BaseUiView, 'PremiumRebateMainSkin') {
  #isSpinning = false;

  get #slots(): PremiumRebateRewardItemRenderer[] {
    return this.grpWheel.children as PremiumRebateRewardItemRenderer[];
  }

  override open(): void {
    super.open();
    this.#isSpinning = this.stopEffectGrp.visible = false;
    this.tipsLb1.text = App.tr(15000);
    this.oneBtn.label = App.tr(15002, 1);
    this.tenBtn.label = App.tr(15002, 10);
    this.moreLb.textFlow = App.tr2(15004);
    this.scope.tap(this.oneBtn, () => this.#spin(1));
    this.scope.tap(this.tenBtn, () => this.#spin(10));
    this.scope.tap(this.moreLb, () => premiumRebate.goTo(RECHARGE_JUMP));
    this.#targetList.moveHandler = () => this.#drawBar();
    const draw = () => this.#draw();
    follow(this.scope, premiumRebate, { time: [this.cdLb, 15006], help: [this.helpBtn], draw });
    this.#showTargets({ scrolls: true });
    // `v` is the number of seconds between two lines.
    this.scope.every(1000 * Math.max(1, premiumRebate.data.v), this.#showNextLine, this);
  }

  get #targetList(): CommonListBase<Target> {
    return listIn<Target>(this.scope, this.itemGrp, {
      row: PremiumRebateItemRenderer,
      across: true,
      gap: 0,
      arrows: false,
    });
  }

  #draw(): void {
    // Score, available spins, gold to recharge for a spin, and prizes by slot.
    const { s, rt, um, cPool } = premiumRebate.data;
    this.recordLb.textFlow = App.tr2(15001, s);
    this.countLb.textFlow = App.tr2(15003, rt);
    this.tipsLb2.textFlow = App.tr2(15005, um);
    this.oneBtn.setRedPoint(rt >= 1);
    this.tenBtn.setRedPoint(rt >= 10);
    if (!this.#isSpinning)
      for (const { slot, reward } of cPool) {
        const place = this.#slots[slot - 1];
        if (place) place.data = { ...reward, best: BEST_SLOTS.includes(slot) };
      }
    this.#showTargets();
    this.#showNews();
  }

  /** Shows the rewards for the score. With `scrolls`, the first one that has not been claimed becomes visible. */
  #showTargets({ scrolls = false } = {}): void {
    const { sVo, s, ar } = premiumRebate.data;
    const targets = Object.entries(sVo).map(([score, reward]) => ({
      condition: Number(score),
      ...reward,
      st: claimState(s >= +score, ar.includes(+score)),
    }));
    this.#targetList.refreshList(targets);
    const ahead = targets.findIndex(({ st }) => st !== RewardState.GOT);
    if (scrolls && ahead > 1) this.#targetList.scrollToItem2(ahead - 1, 0);
    this.#drawBar();
  }

  #drawBar(): void {
    const { sVo, s } = premiumRebate.data;
    const { width } = this.itemGrp;
    const shown = scorePosition(Object.keys(sVo).map(Number), s) - this.#targetList.itemList.scrollH;
    this.bar.maximum = 100;
    this.bar.value = (100 * Math.min(width, Math.max(0, shown))) / (width || 1);
  }

  /** Slides in the next line about a prize, or only removes expired lines if the player has scrolled down. */
  #showNextLine(): void {
    const list = tickerIn(this.scope, this.recordGrp);
    const atTop = list.getIstop();
    if (atTop && !premiumRebate.data.nr.length) return;
    premiumRebate.model.getNextNeedShowRecord(atTop ? 1 : 0);
    this.#showNews();
    if (atTop) this.scope.tween(list.itemList).set({ scrollV: LINE_HEIGHT }).to({ scrollV: 0 }, SLIDE_MS);
  }

  #showNews(): void {
    const lines = [...(premiumRebate.data.cr ?? [])].reverse().map(({ name, itemId, num }) => ({
      text: App.tr2(15007, escapeText(name), ItemConfig.getItemName(itemId), num),
      bold: false,
      textAlign: 'center' as const,
    }));
    tickerIn(this.scope, this.recordGrp).refreshList(lines);
  }

  async #spin(count: number): Promise<void> {
    if (this.#isSpinning) return;
    if (premiumRebate.data.rt < count) {
      if (premiumRebate.checkRunning()) ask(App.tr(15008), () => premiumRebate.goTo(RECHARGE_JUMP));
      return;
    }
    this.#isSpinning = true;
    const reply = premiumRebate.proxy.premiumRebateTurnReq(count);
    await reveal(this.scope, reply, this.#play, showGained);
    this.#isSpinning = false;
    App.EventMgr.event(premiumRebate.changed);
  }

  readonly #play = (animation: Scope, { slot: target, ob }: Spun, done: () => void): void => {
    if (!ob) {
      done();
      return;
    }
    this.stopEffectGrp.visible = true;
    animation.onEnd(() => {
      this.stopEffectGrp.visible = false;
    });
    animation.tap(this.stopEffectGrp, done);
    runLight(animation, { slots: SLOTS, target, light: lightOver(animation, this.#slots, 1.13), done });
  };
}

const GLOW = 'gj_mc_zqtx';

/** Slot with a prize. */
export class PremiumRebateRewardItemRenderer extends withSkin(
  Row<KV & { best: boolean }>,
  'PremiumRebateRewardItemRendererSkin',
) {
  protected override draw({ best, ...prize }: KV & { best: boolean }): void {
    const [icon] = icons([prize], { isBottom: false });
    this.itemIV.visible = Boolean(icon);
    this.rewardGrp.scale = best ? BEST_SCALE : OTHER_SCALE;
    // Set after the scale, because the size of the count depends on it.
    if (icon) this.itemIV.data = icon;
    if (best) this.scope.clip(this.effectGrp, GLOW, { x: 44, y: 44 });
  }
}

export class PremiumRebateItemRenderer extends withSkin(Row<Target>, 'PremiumRebateItemRendererSkin') {
  protected override draw({ condition, st, ...reward }: Target): void {
    this.itemIV.show(reward, { isBottom: false, scale: 0.6 });
    this.conditionLb.text = String(condition);
    this.getImg.visible = st === RewardState.GOT;
    this.touchGrp.visible = this.redImg.visible = st === RewardState.CAN_GET;
    UIUtils.setGrayFilter(this.itemIV, st === RewardState.GOT);
    this.scope.tap(this.touchGrp, () => premiumRebate.proxy.premiumRebateRewardReq(condition));
  }
}
