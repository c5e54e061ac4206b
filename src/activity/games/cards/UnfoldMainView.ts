import { follow, RULES_TITLE } from '../../../common/activity/follow';
import { reveal } from '../../../common/activity/reveal';
import { ask } from '../../../common/ask';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { pleaseWait } from '../../../core/locks';
import type { Scope } from '../../../core/scope';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemConfig, withSkin } from '../../../ui';
import {
  getBugAllPrice,
  getCurPrice,
  isRequestPending,
  openRankView,
  quiet,
  SHUFFLE,
  TURN,
  TURN_ALL,
  type Turned,
  UnfoldConst,
  unfold,
} from './activity';
import { FLIP_MS, POP_MS, RARE_DELAY_MS, UnfoldRewardItemRenderer } from './card';

/** How long the new prizes are shown, and how long the cards gather, shake and return, each in ms. */
const [SEEN_MS, GATHER_MS] = [500, 500];
/** Index of the card to which all others move. */
const MIDDLE_CARD = 4;

/** Plays an animation, whose bindings end with `animation`. Calls `end` when the animation is over. */
type Play = (animation: Scope, end: () => void) => void;

export class UnfoldMainView extends withSkin(BaseUiView, 'UnfoldMainSkin') {
  /** Number of running animations. While there are any, `#draw` does not change the cards. */
  #runningAnimations = 0;

  get #cards(): UnfoldRewardItemRenderer[] {
    return this.cardGrp.children.filter(child => child instanceof UnfoldRewardItemRenderer);
  }

  get #dealtCards(): UnfoldRewardItemRenderer[] {
    return this.#cards.slice(0, unfold.data.vo.card);
  }

  override open(): void {
    super.open();
    this.skipRt.visible = false;
    this.tipsLb1.textFlow = App.tr2(15700);
    this.tipsLb2.textFlow = App.tr2(15704);
    this.selectLb.textFlow = App.tr2(15719);
    // `washBtn` shuffles the cards, and `bugAllBtn` turns all of them.
    this.scope.tap(this.washBtn, this.#shuffle, this);
    this.scope.tap(this.bugAllBtn, this.#buyAll, this);
    this.scope.tap(this.rankBtn, () => openRankView());
    this.scope.on(UnfoldConst.UNFOLD_SELECT_FINISH, () => this.#play(Promise.resolve({}), this.#playDeal));
    follow(this.scope, unfold, {
      time: [this.cdLb, 15705],
      help: [this.helpBtn, RULES_TITLE],
      draw: () => this.#draw(),
    });
  }

  #draw(): void {
    // `ws`: prizes to choose from, `tw`: turned cards, `c`: their number, `vo`: rules.
    const { ws, tw, c, vo } = unfold.data;
    const isChoosing = Object.keys(ws).length > 0;
    const hasHiddenCards = Object.keys(tw).length < vo.card;
    this.selectLb.visible = isChoosing;
    this.washLb.visible = !isChoosing;
    this.washLb.textFlow = App.tr2(c >= vo.reset ? 15701 : 15718, c, vo.reset);
    this.expendGrp.visible = !isChoosing && hasHiddenCards;
    this.washBtn.setAction(App.tr(15702), !isChoosing && c >= vo.reset, false);
    this.bugAllBtn.setAction(App.tr(15703), !isChoosing && hasHiddenCards, false);
    // Both buttons stay disabled while cards turn, so that they do not flicker.
    if (this.#runningAnimations) this.washBtn.enabled = this.bugAllBtn.enabled = false;
    const [nextPrice, restPrice] = [getCurPrice(), getBugAllPrice()];
    this.curImg.source = ItemConfig.getItemIcon(nextPrice.k);
    this.countLb.text = String(nextPrice.v);
    this.expendImg.source = ItemConfig.getItemIcon(restPrice.k);
    this.expendLb.text = String(restPrice.v);
    // The cards change with the animation that follows the reply.
    if (!this.#runningAnimations && !isRequestPending()) this.#drawCards();
  }

  #drawCards(): void {
    for (const [index, card] of this.#cards.entries()) {
      card.visible = index < unfold.data.vo.card;
      card.data = { index: index + 1, turn: () => this.#buy(index + 1) };
    }
  }

  #buyAll(): void {
    const pay = () => this.#request(TURN_ALL, () => unfold.proxy.unfoldBuyAllReq(), this.#playTurn);
    payFor(() => getBugAllPrice(), { refused: unfold.refusal, pay });
  }

  #buy(cell: number): void {
    if (unfold.data.tw[cell]) return;
    payFor(() => getCurPrice(), {
      refused: unfold.refusal,
      ask: quiet.noShowTips ? undefined : ({ k, v }) => [15728, ItemConfig.getItemName(k), v],
      ticked: true,
      box(ticked) {
        quiet.noShowTips = ticked;
      },
      pay: () => this.#request(TURN, () => unfold.proxy.unfoldReverseReq(cell), this.#playTurn),
    });
  }

  #shuffle(): void {
    const shuffle = () => this.#request(SHUFFLE, () => unfold.proxy.unfoldWashReq(), this.#playReset);
    if (quiet.noShowWashTips || unfold.data.top) shuffle();
    else
      ask(App.tr(15729), shuffle, {
        showCk: true,
        showState: true,
        ckCallBack(ticked) {
          quiet.noShowWashTips = ticked;
        },
      });
  }

  /** Sends a request, unless one of another type is pending. The proxy handles repeated requests of the same type. */
  #request(type: number, request: () => Promise<Turned | undefined>, play: Play): void {
    if (isRequestPending() && !unfold.proxy.pending(type)) ui.toast(pleaseWait());
    else void this.#play(request(), play);
  }

  async #play(reply: Promise<Turned | undefined>, play: Play): Promise<void> {
    const begin = (animation: Scope, _: Turned, end: () => void) => {
      this.#runningAnimations++;
      animation.onEnd(() => {
        this.#runningAnimations--;
      });
      this.#draw();
      play(animation, end);
    };
    await reveal(this.scope, reply, begin, ({ ob }) => ob && ui.gains(ob));
    // Updates the cards to the current data after the animation.
    App.EventMgr.event(unfold.changed);
  }

  /** Lets the player skip the animation by a tap. */
  #letSkip(animation: Scope, end: () => void): void {
    this.skipRt.visible = true;
    animation.onEnd(() => {
      this.skipRt.visible = false;
    });
    animation.tap(this.skipRt, end);
  }

  /** Turns the new cards. A rare prize delays its card for a moment. */
  readonly #playTurn: Play = (animation, end) => {
    const { tw } = unfold.data;
    const newCards = this.#dealtCards.filter(({ isUp, data }) => !isUp && tw[data.index]);
    if (newCards.length > 1) this.#letSkip(animation, end);
    const areRare = newCards.map(card => card.reveal(animation, tw[card.data.index]![0], end));
    animation.after(FLIP_MS + (areRare.includes(true) ? RARE_DELAY_MS : 0), end);
  };

  /** Reveals the remaining cards, and then shows the next board. */
  readonly #playReset: Play = (animation, end) => {
    const hidden = this.#dealtCards.filter(({ isUp }) => !isUp);
    // Prizes under the unturned cards.
    const { wg } = unfold.data;
    this.#letSkip(animation, end);
    for (const [index, card] of hidden.entries()) if (wg[index]) card.playReverseEffect(animation, true, wg[index][0]);
    const delay = hidden.length ? FLIP_MS : 0;
    for (const card of this.#dealtCards) card.playWashEffect(animation, delay);
    animation.after(delay + POP_MS, end);
  };

  /** Puts the chosen prizes under the cards, and shuffles them. */
  readonly #playDeal: Play = (animation, end) => {
    const cards = this.#dealtCards;
    // The chosen prizes.
    const { gy } = unfold.data;
    const middle = cards[Math.min(MIDDLE_CARD, Math.floor(cards.length / 2))];
    this.#letSkip(animation, end);
    if (!middle) {
      end();
      return;
    }
    const gathering = { x: middle.x, y: middle.y };
    for (const [index, card] of cards.entries()) {
      card.setItemToUpOrDown(true, gy[index]?.[0]);
      animation.after(SEEN_MS, () => card.playReverseEffect(animation, false));
      this.#animateShuffle(animation, card, gathering);
    }
    animation.after(SEEN_MS + FLIP_MS + 3 * GATHER_MS, end);
  };

  #animateShuffle(animation: Scope, card: UnfoldRewardItemRenderer, to: { x: number; y: number }): void {
    const home = { x: card.x, y: card.y };
    animation.onEnd(() => Object.assign(card, home));
    animation
      .tween(card)
      .wait(SEEN_MS + FLIP_MS)
      .to(to, GATHER_MS)
      .call(() => card.palySelectFinishEffect(animation))
      .wait(GATHER_MS)
      .to(home, GATHER_MS);
  }
}
