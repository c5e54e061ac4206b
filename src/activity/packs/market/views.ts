import { listView } from '../../framework/listView';
import { storeRow } from '../row';
import { marketBuy } from './activity';

const MarketBuyMainView = listView('MarketBuyMainSkin', {
  banner: 'banner',
  slogan: 'slogan',
  help: ['helpBtn'],
  list: 'itemGrp',
  gap: 5,
  keepsOrder: true,
  row: storeRow,
  time: ['cdLb', 5909],
});

export default marketBuy.screens({ tab: { 20135: { MarketBuyMainView } } });
