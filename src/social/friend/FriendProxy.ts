import { App } from '../../core/App';
import { BaseProxy, type RequestRules, unlessRefused } from '../../core/BaseProxy';
import type { EventName } from '../../core/EventMgr';
import { FriendEvent } from './FriendEvent';
import type { FriendModel, FriendNews } from './FriendModel';

const { UPDATE_FRIEND_VIEW, UPDATE_FRIEND_GIFT_VIEW } = FriendEvent;

const friends = (): FriendModel => App.UserData.friend;
const tell = (...names: EventName[]): void => {
  for (const name of names) App.EventMgr.event(name);
};

interface NewsRules extends Pick<RequestRules, 'lock'> {
  /** Events fire only if the reply has this field. */
  needs?: string;
  /** Whether the event contains the request, so that views can confirm it. */
  named?: boolean;
  then?: EventName[];
}

export class FriendProxy extends BaseProxy {
  protected override pushes = {
    5451: unlessRefused((news: FriendNews) => {
      friends().take(news, true);
      tell(UPDATE_FRIEND_VIEW, FriendEvent.FRIEND_PUSH);
    }),
    5452: unlessRefused((news: FriendNews) => {
      friends().take(news, true);
      tell(UPDATE_FRIEND_VIEW);
    }),
  };

  redPos = this.loginRequest(5464, flags => friends().take(flags), { body: {} });

  /** Declares a request whose reply updates the model and fires events. */
  #asks<A extends unknown[]>(
    protoType: number,
    body: (...args: A) => object,
    { needs, named = false, then = [], lock = 'row' }: NewsRules = {},
  ) {
    return this.request(protoType, body, {
      lock,
      store(news: FriendNews & { se?: unknown }, ...args: A) {
        friends().take(news);
        if (needs && !news[needs as keyof FriendNews]) return;
        App.EventMgr.event(UPDATE_FRIEND_VIEW, named ? { protoType, body: body(...args) } : undefined);
        tell(...then);
      },
    });
  }

  /** With `ty`, the reply also contains the friends invited to the farm. */
  #load = this.request<[ty?: number]>(5453, ty => (ty === undefined ? {} : { ty }), {
    lock: 'reads',
    store({ iv, ...news }: FriendNews & { iv?: number[] }) {
      friends().take(news, true);
      if (iv) Object.assign(App.UserData.find('farm') ?? {}, { iv });
      tell(UPDATE_FRIEND_VIEW);
    },
  });
  loadFriend = (ty?: number): Promise<unknown> => this.#load(ty);

  solveApply = this.#asks(5454, (answer: { tid: number; ac: 0 | 1 }) => answer, { named: true });
  addFriend = this.#asks(5455, (tids: number | string) => ({ tids }), {
    named: true,
    then: [FriendEvent.ADD_FRIEND_RES],
  });
  deleteFriend = this.#asks(5456, (tid: number) => ({ tid }), {
    needs: 'rf',
    named: true,
    then: [FriendEvent.REMOVE_FRIEND_RES],
  });
  loadRecommend = this.#asks(5457, () => ({}));

  search = this.request(5458, (name: string) => ({ name }), {
    lock: 'reads',
    store({ se }) {
      if (!se) return;
      friends().rc = [se];
      tell(UPDATE_FRIEND_VIEW);
    },
  });

  giveGift = this.#asks(5459, (tids: string) => ({ tids }), { needs: 's', named: true });

  recieveGift = this.request(5460, (tids: string) => ({ tids }), {
    lock: 'row',
    gains: 'ob',
    store(news: FriendNews, tids: string) {
      friends().take(news);
      if (!news.g) return;
      tell(UPDATE_FRIEND_VIEW);
      App.EventMgr.event(UPDATE_FRIEND_GIFT_VIEW, { protoType: 5460, body: { tids } as object });
    },
  });

  loadApply = this.#asks(5461, () => ({}), { lock: 'reads' });
  addToBlack = this.#asks(5462, (tid: number) => ({ tid }), { then: [FriendEvent.ADD_BLACK_RES] });
  removeFromBlack = this.#asks(5463, (tid: number) => ({ tid }), {
    named: true,
    then: [FriendEvent.REMOVE_BLACK_RES],
  });
}
