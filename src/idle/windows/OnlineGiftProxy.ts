import { BaseProxy } from '../../core/BaseProxy';
import { idle } from '../IdleModel';

/** Presents for time online. */
export class OnlineGiftProxy extends BaseProxy {
  /** Takes one of them, or with 0 all that are ready. */
  onlineGiftGetReq = this.request(5207, (num: number) => ({ num }), {
    lock: 'same',
    gains: 'ob',
    store: body => idle().update(body),
  });
}
