import { event } from '../../core/EventMgr';

export const BagEvent = {
  BAG_UPDATE: event('BAG_UPDATE'),
  /** Holdings changed; carries the whole push. */
  DAOJU_GX: event('DAOJU_GX'),
  BAG_EQUIPSELL: event('BAG_EQUIPSELL'),
  BAG_UPDATECITY: event('BAG_UPDATECITY'),
  BAG_OPENRED: event('BAG_OPENRED'),
  BAG_CLOSERED: event('BAG_CLOSERED'),
} as const;
