import { firstEdition, secondEdition } from './activity';
import { GiftsView } from './GiftsView';
import { MissionsView } from './MissionsView';

export default [
  firstEdition.missions.screens({ window: { 45300: { VorovedovoMsView: MissionsView.bind(null, firstEdition) } } }),
  firstEdition.gifts.screens({ window: { 45301: { RazovavedGiftView: GiftsView.bind(null, firstEdition) } } }),
  secondEdition.missions.screens({ window: { 45302: { ZovoMsTwoView: MissionsView.bind(null, secondEdition) } } }),
  secondEdition.gifts.screens({ window: { 45303: { ZovoGiftTwoView: GiftsView.bind(null, secondEdition) } } }),
];
