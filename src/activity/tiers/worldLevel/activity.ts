import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, rewardClaim } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { type KV, pairs } from '../../../core/kv';
import { defineModule } from '../../../core/module';
import { ItemConfig, type RewardState } from '../../../ui';
import { canBeTaken, claimState } from '../../framework/tasks';
import { Act10126Config, type LevelBand } from './Act10126Config';

const INITIAL_DATA = {
  /** Missions whose gifts have been claimed. */
  r: [] as number[],
  /** World level. */
  lv: 0,
};

/** Returns the level from which players get gold instead of experience. */
export const marginLevel = ({ lv }: DataOf<typeof INITIAL_DATA>): number =>
  lv + Number(Act10126Config.getInitValue('boundary'));

/** Returns the gifts in the order of their missions. The part before each comma is not for the client. */
export const presentsOf = (band: LevelBand, kind: 'expgift' | 'goldgift'): KV[] =>
  band[kind].split(';').flatMap(entry => pairs(entry.split(',')[1] ?? ''));

export interface WorldTask {
  id: number;
  /** Id of the required item, and its amount. */
  item: number;
  count: number;
  present?: KV;
  state: RewardState;
}

export function missionsOf(data: DataOf<typeof INITIAL_DATA>): WorldTask[] {
  const { level } = App.UserData.avatar;
  const band = Act10126Config.getWouldDate(level);
  if (!band) return [];
  const presents = presentsOf(band, marginLevel(data) > level ? 'expgift' : 'goldgift');
  return band.mission
    .split(';')
    .filter(Boolean)
    .map((text, index) => {
      const [id = 0, item = 0, count = 0] = text.split(':').map(Number);
      const state = claimState(ItemConfig.getItemCount(item) >= count, data.r.includes(id));
      return { id, item, count, present: presents[index], state };
    });
}

/** Gifts for all players, and additional experience for those below the world level. */
export const act10126 = new Activity({
  id: ActivityIds.act10126,
  field: 'act10126',
  ctrl: 10164,
  event: event('Act10126_UPDATE'),
  data: INITIAL_DATA,
  red: (data): boolean => missionsOf(data).some(canBeTaken),
  requests: { Act10126Rich: rewardClaim(6142, 'type', { event: event('WORLDGIFT_REW') }) },
  model: Base =>
    class extends Base {
      /** Returns the player's share of additional experience. */
      getNum(): number {
        return Act10126Config.bonusFor((this.actData?.lv ?? 0) - App.UserData.avatar.level);
      }
    },
});

export default defineModule({ configs: { Act10126Config } });
