import { countdownText } from '../../../common/activity/follow';
import { boughtOf } from '../../../common/offerRow';
import { listView } from '../../framework/listView';
import { saleRow } from '../../framework/sales';
import { monthGift, weekGift } from './activity';

/** Returns a view. The arguments are the ids of the texts for the remaining purchases. */
const giftView = (left: number, none: number) =>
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
      limit: ['limitLb', left, none],
      textValues: boughtOf,
      button: 'buyBtn',
      texts: { money: 3001 },
    }),
  });

export default [
  weekGift.screens({ tab: { 20114: { WeekGiftMainView: giftView(3003, 3007) } } }),
  monthGift.screens({ tab: { 20113: { MonthGiftMainView: giftView(3002, 3006) } } }),
];
