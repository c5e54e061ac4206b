import { event } from '../../core/EventMgr';

/** The request that caused an event, for views that confirm it to the player. */
export interface CausingRequest {
  protoType: number;
  /** In an answer to a friend request, `ac` is 1 to accept it and 0 to refuse. */
  body: { ac?: number };
}

export const FriendEvent = {
  OPEN_FRIEND_VIEW: event('OPEN_FRIEND_VIEW'),
  OPEN_FRIEND_GIFT_VIEW: event('OPEN_FRIEND_GIFT_VIEW'),
  /** Friends, gifts, requests, suggestions or blocked players have changed. */
  UPDATE_FRIEND_VIEW: event<CausingRequest | undefined>('UPDATE_FRIEND_VIEW'),
  /** Gifts from friends were claimed. */
  UPDATE_FRIEND_GIFT_VIEW: event<CausingRequest | undefined>('UPDATE_FRIEND_GIFT_VIEW'),
  /** The player has blocked or unblocked the player with this id, sent him a friend request, or removed a friend. */
  ADD_BLACK_RES: event<number | string>('FriendEvent_ADD_BLACK_RES'),
  REMOVE_BLACK_RES: event<number | string>('FriendEvent_REMOVE_BLACK_RES'),
  ADD_FRIEND_RES: event<number | string>('FriendEvent_ADD_FRIEND_RES'),
  REMOVE_FRIEND_RES: event<number | string>('FriendEvent_REMOVE_FRIEND_RES'),
  /** The server has reported new friends or requests. */
  FRIEND_PUSH: event('FriendEvent_FRIEND_PUSH'),
} as const;
