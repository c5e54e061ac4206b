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
  texts: { time: 18700, draws: 18702, none: 18715, missing: 18703, earn: 18701, nothing: 18704 },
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
  texts: { time: 18707, draws: 18709, none: 18714, missing: 18710, earn: 18708, nothing: 18711 },
});
