import { event } from '../../core/EventMgr';
import type { BoardPage } from '../../ui';

export const RankEvent = {
  OPEN_RANK_VIEW: event('RankEvent_OPEN_RANK_VIEW'),
  /** A page of a board has arrived. */
  UPDATE_RANK: event<BoardPage>('RankEvent_UPDATE_RANK'),
  /** The details of another player have arrived. */
  INIT_PERSON_VIEW: event<object>('RankEvent_INIT_PERSON_VIEW'),
  /** Boards can be worshipped again. */
  RANK_PUSH: event('RankEvent_RANK_PUSH'),
  /** The player has chosen another board. */
  RANK_CHANGE: event('RankEvent_RANK_CHANGE'),
  /** The player has picked a friend. The data is the friend's id. */
  SELECT_SHARE_AID: event<number>('RankEvent_SELECT_SHARE_AID'),
  /** The player has worshipped a board. */
  RANK_MOBAI: event<object>('RankEvent_RANK_MOBAI'),
};
