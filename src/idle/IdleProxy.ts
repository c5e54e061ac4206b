import { App } from '../core/App';
import { BaseProxy } from '../core/BaseProxy';
import type { KV } from '../core/kv';
import { IdleEvent } from './IdleEvent';
import { type IdleNews, idle } from './IdleModel';
import { showFight, showGains } from './results';

/** Requests and pushes of the campaign. */
export class IdleProxy extends BaseProxy {
  override pushes = { 5202: (news: IdleNews) => idle().update(news) };

  load = this.loginRequest(5200, (body: IdleNews) => idle().update(body));

  /** Gets two hours' income at once. */
  sweep = this.request(5201, () => ({}), {
    store: ({ bo = [], ...news }: IdleNews & { bo?: KV[] }) => {
      idle().update(news);
      showGains(bo, { withExp: false });
    },
  });

  /** Challenges the defenders of the stage. `hids` lists the generals by place, joined by ";". */
  attack = this.request(5203, (hids: string) => ({ hids }), { store: showFight });

  /** Empties the carriage. */
  onlineReward = this.request(5204, () => ({}), {
    store: ({ bo = [] }: { bo?: KV[] }) => {
      idle().bot = 0;
      App.EventMgr.event(IdleEvent.DRAGON_ONLINE_FIN);
      showGains(bo, { withExp: true });
    },
  });

  /** Claims a reward for passed stages. */
  reward = this.request(5206, (id: number) => ({ id }), {
    lock: 'eachTap',
    gains: 'ob',
    store: (news: IdleNews) => {
      // `false` fires no `IDLE_REFRESH`: the event below is enough.
      idle().update(news, false);
      App.EventMgr.event(IdleEvent.DRAGON_REWARD_FIN);
    },
  });
}
