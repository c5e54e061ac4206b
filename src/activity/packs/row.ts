import { boughtOf } from '../../common/offerRow';
import { saleRow } from '../framework/sales';

/** Row of a pack for money, described only by its content. */
export const storeRow = saleRow('storeRendererSkin', {
  items: 'relist',
  icons: { scale: 0.9 },
  limit: ['xinagou', 14202, 14203],
  textValues: boughtOf,
  button: 'eventBtn',
  texts: { money: 1117 },
});
