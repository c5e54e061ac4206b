import { CommEvent } from '../../core/CommEvent';
import { event } from '../../core/EventMgr';

export const BagEvent = {
  /** Items in the bag have changed. */
  BAG_UPDATE: event('BAG_UPDATE'),
  /** Items, resources or gear have changed. */
  DAOJU_GX: CommEvent.DAOJU_GX,
  BAG_EQUIPSELL: event('BAG_EQUIPSELL'),
  /** The player has seen the new items, so their marks disappear. */
  BAG_UPDATECITY: event('BAG_UPDATECITY'),
  /** Never fired, like `BAG_CLOSERED`. */
  BAG_OPENRED: event('BAG_OPENRED'),
  BAG_CLOSERED: event('BAG_CLOSERED'),
} as const;
