import { CommEvent } from '../../core/CommEvent';
import { event } from '../../core/EventMgr';

export const BagEvent = {
  BAG_UPDATE: event('BAG_UPDATE'),
  DAOJU_GX: CommEvent.DAOJU_GX,
  BAG_EQUIPSELL: event('BAG_EQUIPSELL'),
  BAG_UPDATECITY: event('BAG_UPDATECITY'),
  BAG_OPENRED: event('BAG_OPENRED'),
  BAG_CLOSERED: event('BAG_CLOSERED'),
} as const;
