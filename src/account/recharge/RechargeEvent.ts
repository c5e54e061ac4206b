import { event } from '../../core/EventMgr';

export const RechargeEvent = {
  /** The recharge window must open again, on the tab for gold. */
  CHANGE_RECH: event('CHANGE_RECH'),
  /** The list of products has changed. */
  CHANGE_UPDATE: event('CHANGE_UPDATE'),
  /** The player has bought a pack of the activity `LeiChong`, which sells to players who have recharged enough. */
  LEICHONG_SUCCESS: event('LEICHONG_SUCCESS'),
  /** The player's privileges have changed. */
  TEQUAN_SUCCESS: event('TEQUAN_SUCCESS'),
} as const;
