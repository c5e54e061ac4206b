import { ask } from '../../common/ask';
import { FREE, payFor } from '../../common/pay';
import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { DISMISSAL_JUMP, JumpUtils } from '../../ui';

/** Calls `then` if the roster has room for new generals. Otherwise offers to release some. */
export function withRoom(count: number, then: () => unknown): void {
  const { hero } = App.UserData;
  if (hero.getHeroAmount() - hero.hs.length >= count) then();
  else ask(App.tr(1840), () => JumpUtils.jumpToView(DISMISSAL_JUMP));
}

/** Rules of a pool of prizes. */
export interface DrawRules {
  /** The token, and the price of one draw. */
  price: () => KV;
  /** Whether the next single draw is free. */
  free?: () => boolean;
  /** Whether the prizes include generals. */
  generals?: boolean;
  /** Called if the player has too few tokens. */
  lack?: (id: number) => void;
  /** Returns the request that must be answered before a draw, if one is pending. */
  after?: () => Promise<unknown> | undefined;
  /** Sends the request. A `count` of 0 is the free draw. */
  send: (count: number) => unknown;
}

/** Actions for the buttons of a pool: a single draw, which may be free, or several. */
export class Draws {
  constructor(private readonly rules: DrawRules) {}

  one(): void {
    const { free, after } = this.rules;
    if (free?.()) payFor(FREE, { after: after?.(), pay: () => this.#send(0) });
    else this.pay(1);
  }

  pay(count: number): void {
    const { price, lack, after } = this.rules;
    const total = () => {
      const { k, v } = price();
      return { k, v: v * count };
    };
    payFor(total, { lack, after: after?.(), pay: () => this.#send(count) });
  }

  #send(count: number): void {
    const { generals, send } = this.rules;
    if (generals) withRoom(Math.max(1, count), () => send(count));
    else send(count);
  }
}
