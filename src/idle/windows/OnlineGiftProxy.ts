import { BaseProxy } from '../../core/BaseProxy';
import { type IdleNews, idle } from '../IdleModel';

/** Requests of the gifts for time online. */
export class OnlineGiftProxy extends BaseProxy {
  /** Claims one gift, or all that are ready if `num` is 0. */
  onlineGiftGetReq = this.request(5207, (num: number) => ({ num }), {
    lock: 'eachTap',
    gains: 'ob',
    store: (news: IdleNews) => idle().update(news),
  });
}
