import type { Friend } from '../../common';
import { App } from '../../core/App';
import { BaseProxy, type RequestRules, type ToBody, unlessRefused } from '../../core/BaseProxy';
import type { EventName } from '../../core/EventMgr';
import { FriendEvent } from './FriendEvent';
import type { FriendModel, FriendNews, PlayerList } from './FriendModel';

const { UPDATE_FRIEND_VIEW, UPDATE_FRIEND_GIFT_VIEW } = FriendEvent;

/** Argument of `update()`: stores flags below 0 too. */
const ALL_FLAGS = true;

const friends = (): FriendModel => App.UserData.friend;
const fire = (...names: EventName[]): void => {
  for (const name of names) App.EventMgr.event(name);
};

interface NewsRules extends Pick<RequestRules, 'lock'> {
  /** The list that this request loads. */
  loads?: PlayerList;
  /** Events fire only if the reply has this field. */
  needs?: string;
  /** Whether the event contains the request, so that views can confirm it. */
  sendsRequest?: boolean;
  /** Further event with the first argument of the request, the id of the other player. */
  event?: EventName<number | string>;
}

export class FriendProxy extends BaseProxy {
  override pushes = {
    5451: unlessRefused((news: FriendNews) => {
      friends().update(news, ALL_FLAGS);
      fire(UPDATE_FRIEND_VIEW, FriendEvent.FRIEND_PUSH);
    }),
    5452: unlessRefused((news: FriendNews) => {
      friends().update(news, ALL_FLAGS);
      fire(UPDATE_FRIEND_VIEW);
    }),
  };

  /** Loads the flags for the red dots. */
  redPos = this.loginRequest(5464, (flags: FriendNews) => friends().update(flags), { body: {} });

  /** Declares a request whose reply updates the model and fires events. */
  #changeRequest<N extends number, Q extends ToBody>(
    protoType: N,
    body: Q,
    { loads, needs, sendsRequest = false, event, lock = 'row' }: NewsRules = {},
  ) {
    return this.request(protoType, body, {
      lock,
      store(news: FriendNews, ...args) {
        friends().update(news);
        if (loads) friends().loaded.add(loads);
        if (needs && !news[needs as keyof FriendNews]) return;
        App.EventMgr.event(UPDATE_FRIEND_VIEW, sendsRequest ? { protoType, body: body(...args) } : undefined);
        if (event) App.EventMgr.event(event, args[0] as number | string);
      },
    });
  }

  /** With `ty`, the reply also contains the friends invited to the farm. */
  loadFriend = this.request(5453, (ty?: number) => (ty === undefined ? {} : { ty }), {
    lock: 'reads',
    store({ iv, ...news }: FriendNews & { iv?: number[] }) {
      friends().update(news, ALL_FLAGS);
      friends().loaded.add('f').add('b');
      if (iv) Object.assign(App.UserData.find('farm') ?? {}, { iv });
      fire(UPDATE_FRIEND_VIEW);
    },
  });

  /** Accepts a friend request (`ac` 1) or refuses it (0). The id -1 stands for all requests. */
  solveApply = this.#changeRequest(5454, (answer: { tid: number; ac: 0 | 1 }) => answer, { sendsRequest: true });
  addFriend = this.#changeRequest(5455, (tids: number | string) => ({ tids }), {
    sendsRequest: true,
    event: FriendEvent.ADD_FRIEND_RES,
  });
  deleteFriend = this.#changeRequest(5456, (tid: number) => ({ tid }), {
    lock: 'removal',
    needs: 'rf',
    sendsRequest: true,
    event: FriendEvent.REMOVE_FRIEND_RES,
  });
  loadRecommend = this.#changeRequest(5457, () => ({}), { loads: 'rc' });

  search = this.request(5458, (name: string) => ({ name }), {
    lock: 'reads',
    // `se` is the player who was found.
    store({ se }: { se?: Friend }) {
      if (!se) return;
      friends().rc = [se];
      fire(UPDATE_FRIEND_VIEW);
    },
  });

  giveGift = this.#changeRequest(5459, (tids: string) => ({ tids }), { needs: 's', sendsRequest: true });

  recieveGift = this.request(5460, (tids: string) => ({ tids }), {
    lock: 'row',
    gains: 'ob',
    store(news: FriendNews, tids: string) {
      friends().update(news);
      if (!news.g) return;
      fire(UPDATE_FRIEND_VIEW);
      App.EventMgr.event(UPDATE_FRIEND_GIFT_VIEW, { protoType: 5460, body: { tids } as object });
    },
  });

  loadApply = this.#changeRequest(5461, () => ({}), { loads: 'a', lock: 'reads' });
  addToBlack = this.#changeRequest(5462, (tid: number) => ({ tid }), { event: FriendEvent.ADD_BLACK_RES });
  removeFromBlack = this.#changeRequest(5463, (tid: number) => ({ tid }), {
    lock: 'removal',
    sendsRequest: true,
    event: FriendEvent.REMOVE_BLACK_RES,
  });
}
