import { event } from '../../core/EventMgr';

export const ShopEvent = {
  /** The player has bought something. */
  SHOP_BUY: event('SHOP_BUY'),
  /** Goods, counts or times of a shop have changed. */
  SHOP_SHUAXIN: event('SHOP_SHUAXIN'),
  /** A free refresh has become available, or the player has seen it. */
  SHOP_REDUPDATE: event('SHOP_REDUPDATE'),
  /** The server has changed the red dots of shops. */
  SHOP_CHANGERED: event('SHOP_CHANGERED'),
} as const;
