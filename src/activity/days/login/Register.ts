import type { ActivityVo } from '../../../common/activity/ActivityVo';
import { Activity, type ActivityRules, type DataOf } from '../../../common/activity/define';
import { fieldAt, mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { replace } from '../../../core/merge';
import type { Requests } from '../../../core/requests';

const INITIAL_DATA = {
  /** Days whose rewards have been claimed. `dy` is the latest one. */
  rw: mergedFrom([] as number[], { rw: replace, dy: (days: number[], day: number) => [...new Set([...days, day])] }),
  /** Day whose reward can be claimed now, or 0. */
  gt: 0,
  reward: fieldAt<Record<string, KV[]>>('vo.reward', {}),
};

/** Settings of one `Register`. */
interface RegisterRules<C extends Requests>
  extends Pick<ActivityRules<typeof INITIAL_DATA, C>, 'id' | 'field' | 'ctrl' | 'event' | 'requests'> {
  days: number;
  /** Whether each day has its own button. */
  buttonPerDay?: boolean;
  skin: string;
  scale: number;
  /** Whether enough time remains for another day. By default, at least 24 hours must remain. */
  hasNextDay?: (data: ActivityVo) => boolean;
  /** Ids of the days' names. */
  names: readonly number[];
}

/** Returns the day that can be claimed now, or 0. The server may still name a day that has been claimed. */
export const claimableDay = ({ gt, rw }: DataOf<typeof INITIAL_DATA>): number => (rw.includes(gt) ? 0 : gt);

/** Rewards for numbered days. The server opens one at a time. */
export class Register<const C extends Requests = Requests> extends Activity<typeof INITIAL_DATA, C> {
  constructor(readonly registerRules: RegisterRules<C>) {
    super({ ...registerRules, data: INITIAL_DATA, red: data => claimableDay(data) !== 0 });
  }
}
