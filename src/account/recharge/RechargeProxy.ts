import { ActivityIds } from '../../common/activity/ActivityConst';
import { ActivityUtil } from '../../common/activity/ActivityUtil';
import { ask } from '../../common/ask';
import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';
import { clock, stage, TouchEvent } from '../../engine';
import { FireEventType } from '../../start/FireEventType';
import { platform } from '../../start/platform';
import { settings } from '../../start/settings';
import { recharge } from './activity';
import { orderOf, placeOrder } from './order';
import { RechargeEvent } from './RechargeEvent';

/** Channels that want nothing tapped while an order is made. */
const VEIL_SWITCH = 10052;
const NO_ORDER = 1125;
const PREPARING = 1126;
const NEW_PRICE = 1115;
const SPEND = 1046;
const PRICE = 3104;
/** A channel's payment page may take so long to come: until then another order would be paid as well. */
const PAGE_MS = 5000;

/** The one way on which anything is bought for money. What was bought comes later, by push. */
export class RechargeProxy extends BaseProxy {
  protected override pushes = { 2091: this.recoverReq };
  #buying = false;
  /** When the channel's payment page must have come. */
  #pageDue = 0;
  /** He may still be on that page: it covers the game, and no channel says when it has gone. */
  #isAway = false;
  /** Products whose check was not answered in time. */
  #unanswered = new Set<string>();

  /** Without a list nothing is sold, but everybody may play. */
  rechaargeReq = this.loginRequest(
    2092,
    (body, reply) => {
      if (GameUtils.checkMsg(reply)) recharge.model.dealWithRechargeData(body);
      App.EventMgr.event(RechargeEvent.CHANGE_UPDATE);
    },
    { anyState: true },
  );

  // ---- buying ------------------------------------------------------------------------------------------------------

  get isPaying(): boolean {
    return this.#buying || clock.now < this.#pageDue;
  }

  /** A payment is being made, as far as anybody can tell: the player has not touched the game since. */
  get holdsPlayer(): boolean {
    return this.isPaying || this.#isAway;
  }

  #comeBack(): void {
    this.#isAway = false;
  }

  /**
   * Leads to the channel's payment, at the price that the player was shown or not at all. Until the payment's page stands
   * there, a second tap buys nothing, and hears why. A tap that follows quick taps on the same spot asks before it buys.
   */
  async rechargeCheckReq(pid: number | string, shown = recharge.model.getMsg(pid)?.p): Promise<void> {
    if (stage.touches.isAccidental) return;
    if (this.isPaying) {
      ui.toast(App.tr(PREPARING));
      return;
    }
    if (stage.touches.follows()) {
      ask(App.tr(SPEND, App.tr(PRICE, shown)), () => this.rechargeCheckReq(pid, shown));
      return;
    }
    this.#buying = true;
    if (platform.checkFuncON(VEIL_SWITCH)) GameUtils.openLoading();
    let pays = false;
    try {
      const product = await this.#check(pid);
      // The server may sell another one instead, and a refused check brings prices that nobody has seen.
      if (product && recharge.model.getMsg(product)?.p !== shown) ui.toast(App.tr(NEW_PRICE));
      else pays = product !== undefined && (await this.#order(product));
    } finally {
      this.#buying = false;
      // Where the channel takes over, its adapter lifts the veil.
      if (!pays) GameUtils.closeLoading();
    }
  }

  /** The product that the server lets the player buy now. A refusal may mean that our list is out of date. */
  #check(pid: number | string): Promise<string | undefined> {
    this.#unanswered.add(String(pid));
    return this.ask(2093, { pid }, reply => {
      this.#unanswered.delete(String(pid));
      if (GameUtils.checkMsg(reply)) return this.#meant(String(reply.body?.pid));
      this.rechaargeReq().catch(error => console.warn(error));
      return undefined;
    });
  }

  /** A late answer speaks of what the player wanted before: that is not sold to him in place of what he wants now. */
  #meant(product: string): string {
    return this.#unanswered.delete(product) ? '' : product;
  }

  async #order(pid: string): Promise<boolean> {
    const product = recharge.model.getSingleRecharge(pid);
    const order = product && orderOf(product);
    const reply = order && (await placeOrder(order));
    if (reply?.s === 0) {
      platform.pay(reply, order);
      this.#pageDue = clock.now + PAGE_MS;
      this.#isAway = true;
      stage.once(TouchEvent.BEGIN, this.#comeBack, this);
      return true;
    }
    console.error(App.tr(NO_ORDER));
    ui.toast(App.tr(NO_ORDER), true);
    return false;
  }

  // ---- what was bought ---------------------------------------------------------------------------------------------

  recoverReq({ ob, rs, pid }: any, reply: Reply): void {
    if (reply.head.state !== 200) return;
    ui.gains(ob);
    if (rs) App.UserData.avatar.updateAvatarData({ rs });
    if (pid) this.adjust(pid);
    App.EventMgr.event(RechargeEvent.CHANGE_UPDATE);
  }

  adjust(pid: string): void {
    const token = settings.productTokens[pid];
    if (token) void platform.fireEvent(FireEventType.ADJUSTEVENT, token);
  }

  // ---- gifts that cost items ---------------------------------------------------------------------------------------

  leichong = this.request(2108, (target: number) => ({ target }), {
    lock: 'same',
    silent: true,
    gains: 'ob',
    store(body) {
      ActivityUtil.getActivityModelById(ActivityIds.LeiChong)?.updateActivityByServer(body, 2108);
      App.EventMgr.event(RechargeEvent.LEICHONG_SUCCESS);
    },
  });

  tequan = this.request(2110, (target: number) => ({ target }), {
    lock: 'same',
    silent: true,
    gains: 'ob',
    store: ({ gift }) => ActivityUtil.getActivityModelById(ActivityIds.TeQuan)?.updateActivityByServer({ gift }, 2110),
    event: RechargeEvent.TEQUAN_SUCCESS,
  });
}

ui.paying = () => RechargeProxy.inst().holdsPlayer;
