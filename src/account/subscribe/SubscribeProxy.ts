import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { event } from '../../core/EventMgr';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import type { SubscribeNews } from './SubscribeModel';

export const SubscribeConst = { SUBSCRIBE_UPDATE: event('SUBSCRIBE_UPDATE') } as const;

/** Change of a subscription. Only the changed fields are set. */
export interface Choice {
  kestraUid: string;
  pkgCode: string;
  subId: number;
  /** Whether the player has subscribed. */
  opt?: number;
  /** Whether the toggle is folded. */
  cut?: number;
  /** Whether the host keeps the consent without asking again. */
  fore?: number;
}

const store = (news: SubscribeNews): void => {
  App.UserData.subscribe.update(news);
  App.EventMgr.event(SubscribeConst.SUBSCRIBE_UPDATE);
};

export class SubscribeProxy extends BaseProxy {
  /** Loads the reminders. If that is refused, the login continues. */
  subscribeLoadReq = this.loginRequest(
    3150,
    ({ ob, ...news }: SubscribeNews & { ob?: KV[] }, reply) => {
      if (!GameUtils.checkMsg(reply)) return;
      ui.gains(ob);
      store(news);
    },
    { anyState: true },
  );

  subscribeResetReq = this.request(3151, (choice: Choice) => choice, { lock: 'last', gains: 'ob', store });

  subscribeFirstReq = this.request(3152, () => ({}), { gains: 'ob', store });
}
