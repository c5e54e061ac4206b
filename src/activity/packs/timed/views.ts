import { offerRow } from '../../../common/offerRow';
import { listView } from '../../framework/listView';
import { act10099, act10103 } from './activity';

const row = offerRow('Act10099ItemSkin', {
  ...{ name: 'nameLb', items: 'itemGrp', icons: { scale: 0.8 }, limit: ['limitLb', 14801, 14803] },
  ...{ ends: ['cdLb', 14800], discount: ['discount', 1178, 'badge'], button: 'buyBtn' },
  price: { cost: 'costBtn', icon: 'costIcon', count: 'costNum', instead: true },
  texts: { money: 1117, free: 1118, soldOut: 1110, ask: 14802 },
});

const PackStoreView = listView('Act10099MainSkin', {
  ...{ banner: 'banner', slogan: 'slogan', time: ['time', 14300], list: 'listGrp', row },
});

export default [
  act10099.screens({ tab: { 49701: { Act10099MainView: PackStoreView } } }),
  act10103.screens({ tab: { 50100: { Act10103View: PackStoreView } } }),
];
