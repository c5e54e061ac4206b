import { event } from '../../core/EventMgr';
import type { ItemChange } from './itemChanges';

export const BagEvent = {
  BAG_UPDATE: event('BAG_UPDATE'),
  /** Holdings changed, the player's record among them; carries the whole push. */
  DAOJU_GX: event<ItemChange>('DAOJU_GX'),
  BAG_EQUIPSELL: event('BAG_EQUIPSELL'),
  BAG_UPDATECITY: event('BAG_UPDATECITY'),
  BAG_OPENRED: event('BAG_OPENRED'),
  BAG_CLOSERED: event('BAG_CLOSERED'),
} as const;
