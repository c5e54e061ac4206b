import { event } from '../../core/EventMgr';

export const RechargeEvent = {
  /** The recharge window must open again, on the tab for gold. */
  CHANGE_RECH: event('CHANGE_RECH'),
  /** The list of products has changed. */
  CHANGE_UPDATE: event('CHANGE_UPDATE'),
  /** The player has bought a discounted pack of the activity `LeiChong`. */
  LEICHONG_SUCCESS: event('LEICHONG_SUCCESS'),
  /** The player's privileges have changed. */
  TEQUAN_SUCCESS: event('TEQUAN_SUCCESS'),
} as const;
