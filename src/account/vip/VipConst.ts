import { event } from '../../core/EventMgr';

/** Index of the current card, index of the first visible dot, and duration of the animation. */
export interface VipPoint {
  i: number;
  ni: number;
  t: number;
}

/** Events of the VIP level. */
export const VipConst = {
  /** The level has risen, so the privileges must be read again. */
  VIP_LVUP: event('VIP_LVUP'),
  /** The animation of a new level has ended. */
  VIP_LVUP_STOP: event('VIP_LVUP_STOP'),
  /** Missions or gift packs have changed. */
  VIP_UPDATE: event('VIP_UPDATE'),
  /** The level has risen, so labels with the level must be updated. */
  VIP_SHOW: event('VIP_SHOW'),
  /** The red dot must be checked again. */
  VIP_RED: event('VIP_RED'),
  /** The current card has changed, so the dots must move. */
  VIP_POINT: event<VipPoint>('VIP_POINT'),
  /** The new level has reached its card, which plays its own animation. */
  VIP_MOVRITEM_EFFECT: event('VIP_MOVRITEM_EFFECT'),
  /** The player has bought a gift pack. */
  VIP_GETGIFT: event('VIP_GETGIFT'),
} as const;
