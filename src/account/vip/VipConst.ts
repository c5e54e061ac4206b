import { event } from '../../core/EventMgr';

/** The card in view, the first dot of those that are seen, and how long they take to turn. */
export interface VipPoint {
  i: number;
  ni: number;
  t: number;
}

/** What happens to the player's rank of nobility. */
export const VipConst = {
  /** The level rose: privileges are to be read again. */
  VIP_LVUP: event('VIP_LVUP'),
  VIP_LVUP_STOP: event('VIP_LVUP_STOP'),
  /** Missions or gift packs changed. */
  VIP_UPDATE: event('VIP_UPDATE'),
  VIP_SHOW: event('VIP_SHOW'),
  VIP_RED: event('VIP_RED'),
  VIP_POINT: event<VipPoint>('VIP_POINT'),
  VIP_MOVRITEM_EFFECT: event('VIP_MOVRITEM_EFFECT'),
  VIP_GETGIFT: event('VIP_GETGIFT'),
} as const;
