import { listView } from '../../framework/listView';
import { saleRow } from '../../framework/sales';
import { act10099, act10103, newHeroStore, newHeroStore2 } from './activity';

const TEXTS = { money: 1117, free: 1118, soldOut: 1110, ask: 14802 };

const row = saleRow('Act10099ItemSkin', {
  name: 'nameLb',
  items: 'itemGrp',
  icons: { scale: 0.8 },
  limit: ['limitLb', 14801, 14803],
  ends: ['cdLb', 14800],
  discount: ['discount', 1178, 'badge'],
  button: 'buyBtn',
  price: { container: 'costBtn', icon: 'costIcon', amount: 'costNum', replacesButton: true },
  texts: TEXTS,
});

const PackStoreView = listView('Act10099MainSkin', {
  banner: 'banner',
  slogan: 'slogan',
  time: ['time', 14300],
  list: 'listGrp',
  row,
});

/** Returns a view. The packs of the second edition have no times of their own. */
const heroStoreView = ({ hasTimes }: { hasTimes: boolean }) =>
  listView('newHeroStoreSkin', {
    banner: 'banner',
    slogan: 'slogan',
    time: ['time', 14300],
    list: 'list',
    row: saleRow('NewHeroStoreRendererSkin', {
      name: 'title',
      items: 'reList',
      icons: { scale: 0.8 },
      limit: ['xiangou', 14801, 14803],
      ends: hasTimes ? ['time', 14800] : undefined,
      discount: ['zhekou', 1178, 'zhekoumg'],
      button: 'getBtn',
      price: { container: 'priceBtn', icon: 'costIcon', amount: 'costLable', replacesButton: true },
      texts: TEXTS,
    }),
  });

export default [
  act10099.screens({ tab: { 49701: { Act10099MainView: PackStoreView } } }),
  act10103.screens({ tab: { 50100: { Act10103View: PackStoreView } } }),
  newHeroStore.screens({ tab: { 46605: { NewHeroStoreView: heroStoreView({ hasTimes: true }) } } }),
  newHeroStore2.screens({ tab: { 48202: { NewHeroStore2View: heroStoreView({ hasTimes: false }) } } }),
];
