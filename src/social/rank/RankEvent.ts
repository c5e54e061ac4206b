import { event } from '../../core/EventMgr';
import type { BoardPage } from '../../ui';

export const RankEvent = {
  OPEN_RANK_VIEW: event('RankEvent_OPEN_RANK_VIEW'),
  /** A page of some board has come. */
  UPDATE_RANK: event<BoardPage>('RankEvent_UPDATE_RANK'),
  INIT_PERSON_VIEW: event<object>('RankEvent_INIT_PERSON_VIEW'),
  /** Boards can be worshipped anew. */
  RANK_PUSH: event('RankEvent_RANK_PUSH'),
  /** The player chose another board. */
  RANK_CHANGE: event('RankEvent_RANK_CHANGE'),
  /** A friend was picked, by his id. */
  SELECT_SHARE_AID: event<number>('RankEvent_SELECT_SHARE_AID'),
  RANK_MOBAI: event<object>('RankEvent_RANK_MOBAI'),
};
