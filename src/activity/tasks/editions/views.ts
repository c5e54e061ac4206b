import { first, second } from './activity';
import { GiftsView } from './GiftsView';
import { MissionsView } from './MissionsView';

export class VorovedovoMsView extends MissionsView {
  protected override readonly edition = first;
}
export class RazovavedGiftView extends GiftsView {
  protected override readonly edition = first;
}
export class ZovoMsTwoView extends MissionsView {
  protected override readonly edition = second;
}
export class ZovoGiftTwoView extends GiftsView {
  protected override readonly edition = second;
}

export default [
  first.missions.screens({ window: { 45300: { VorovedovoMsView } } }),
  first.gifts.screens({ window: { 45301: { RazovavedGiftView } } }),
  second.missions.screens({ window: { 45302: { ZovoMsTwoView } } }),
  second.gifts.screens({ window: { 45303: { ZovoGiftTwoView } } }),
];
