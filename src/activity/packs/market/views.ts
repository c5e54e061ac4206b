import { App } from '../../../core/App';
import { DateUtils } from '../../../ui';
import { listView } from '../../framework/listView';
import { storeRow } from '../row';
import { marketBuy } from './activity';

const MarketBuyMainView = listView('MarketBuyMainSkin', {
  ...{ banner: 'banner', slogan: 'slogan', help: ['helpBtn'], list: 'itemGrp', gap: 5, still: true, row: storeRow },
  // Once it is over, nothing is left to buy.
  time: ['cdLb', ({ data }) => App.tr2(5909, DateUtils.getFormatBySecond15(data.getActivityLeftCD()))],
});

export default marketBuy.screens({ tab: { 20135: { MarketBuyMainView } } });
