import { event } from '../../../core/EventMgr';
import { ActivityIds } from '../../framework/ActivityConst';
import { firstToday } from '../../framework/define';
import { PackStore } from './PackStore';

export const act10099 = new PackStore({
  id: ActivityIds.act10099,
  field: 'act10099',
  event: event('act10099_UPDATE'),
  claim: 2292,
  skin: 'Act10099MainSkin',
  rowSkin: 'Act10099ItemSkin',
});

export const act10103 = new PackStore({
  id: ActivityIds.act10103,
  field: 'act10103',
  event: event('Act10103_UPDATE'),
  claim: 2223,
  skin: 'Act10103Skin',
  rowSkin: 'Act10103ItemSkin',
  fresh: firstToday,
  // Only the first free pack calls the player.
  red({ vo, bt }) {
    const free = Object.keys(vo).find(id => !vo[id]!.pid && !vo[id]!.price);
    return free !== undefined && !(free in bt);
  },
});
