import { event } from '../../core/EventMgr';

export const ShopEvent = {
  /** The player bought something. */
  SHOP_BUY: event('SHOP_BUY'),
  /** Goods, counts or times of a shop changed. */
  SHOP_SHUAXIN: event('SHOP_SHUAXIN'),
  /** A free refresh waits, or has been noticed. */
  SHOP_REDUPDATE: event('SHOP_REDUPDATE'),
  /** The server marked shops as red, or no longer. */
  SHOP_CHANGERED: event('SHOP_CHANGERED'),
} as const;
