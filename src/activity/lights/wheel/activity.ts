import { ActivityIds } from '../../../common/activity/ActivityConst';
import { event } from '../../../core/EventMgr';
import { type Drawn, Wheel } from './Wheel';

export const act10094 = new Wheel({
  id: ActivityIds.act10094,
  field: 'act10094',
  ctrl: 10132,
  jumps: { 4544: [] },
  event: event('ACT10094_UP'),
  draw: 2286,
  drawn: event<Drawn>('ACT10094_UPDATE'),
  skin: 'act10094MainSkin',
  texts: { time: 18700, draws: 18702, noDraws: 18715, missingProgress: 18703, earnProgress: 18701, allWon: 18704 },
});

export const act10095 = new Wheel({
  id: ActivityIds.act10095,
  field: 'act10095',
  ctrl: 10133,
  jumps: { 4545: [] },
  event: event('ACT10095UP'),
  draw: 2287,
  drawn: event<Drawn>('ACT10095UPADATE'),
  skin: 'Act10095MainSkin',
  texts: { time: 18707, draws: 18709, noDraws: 18714, missingProgress: 18710, earnProgress: 18708, allWon: 18711 },
});
