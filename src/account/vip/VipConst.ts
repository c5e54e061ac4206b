/** What happens to the player's rank of nobility. */
export const VipConst = {
  /** The level rose: privileges are to be read again. */
  VIP_LVUP: 'VIP_LVUP',
  VIP_LVUP_STOP: 'VIP_LVUP_STOP',
  /** Missions or gift packs changed. */
  VIP_UPDATE: 'VIP_UPDATE',
  VIP_SHOW: 'VIP_SHOW',
  VIP_RED: 'VIP_RED',
  VIP_POINT: 'VIP_POINT',
  VIP_MOVRITEM_EFFECT: 'VIP_MOVRITEM_EFFECT',
  VIP_GETGIFT: 'VIP_GETGIFT',
} as const;
