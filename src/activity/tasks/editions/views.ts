import { first, second } from './activity';
import { GiftsView } from './GiftsView';
import { MissionsView } from './MissionsView';

export default [
  first.missions.screens({ window: { 45300: { VorovedovoMsView: MissionsView.bind(null, first) } } }),
  first.gifts.screens({ window: { 45301: { RazovavedGiftView: GiftsView.bind(null, first) } } }),
  second.missions.screens({ window: { 45302: { ZovoMsTwoView: MissionsView.bind(null, second) } } }),
  second.gifts.screens({ window: { 45303: { ZovoGiftTwoView: GiftsView.bind(null, second) } } }),
];
