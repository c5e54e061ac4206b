export const BagEvent = {
  BAG_UPDATE: 'BAG_UPDATE',
  /** Holdings changed; carries the whole push. */
  DAOJU_GX: 'DAOJU_GX',
  BAG_EQUIPSELL: 'BAG_EQUIPSELL',
  BAG_UPDATECITY: 'BAG_UPDATECITY',
  BAG_OPENRED: 'BAG_OPENRED',
  BAG_CLOSERED: 'BAG_CLOSERED',
} as const;
