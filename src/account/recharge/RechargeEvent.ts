import { event } from '../../core/EventMgr';

export const RechargeEvent = {
  /** The recharge window is to open anew, on what is sold for money. */
  CHANGE_RECH: event('CHANGE_RECH'),
  /** What the recharge list shows has changed. */
  CHANGE_UPDATE: event('CHANGE_UPDATE'),
  LEICHONG_SUCCESS: event('LEICHONG_SUCCESS'),
  TEQUAN_SUCCESS: event('TEQUAN_SUCCESS'),
} as const;
