import { countdownText } from '../../../common/activity/follow';
import { boughtOf } from '../../../common/offerRow';
import { listView } from '../../framework/listView';
import { saleRow } from '../../framework/sales';
import { monthGift, weekGift } from './activity';

/** Returns a view. The arguments are text ids for packs that can still be bought, and for sold out ones. */
const giftView = (available: number, soldOut: number) =>
  listView('MonthGiftMainSkin', {
    banner: 'banner',
    slogan: 'slogan',
    time: ['cdLb', countdownText(3004)],
    help: ['helpBtn'],
    list: 'itemGrp',
    gap: 5,
    keepsOrder: true,
    row: saleRow('MonthGiftItemSkin', {
      name: 'bm',
      items: 'giftGrp',
      icons: { gap: 11, scale: 0.8 },
      limit: ['limitLb', available, soldOut],
      textValues: boughtOf,
      button: 'buyBtn',
      texts: { money: 3001 },
    }),
  });

export default [
  weekGift.screens({ tab: { 20114: { WeekGiftMainView: giftView(3003, 3007) } } }),
  monthGift.screens({ tab: { 20113: { MonthGiftMainView: giftView(3002, 3006) } } }),
];
