import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { rewardClaim } from '../../../common/activity/define';
import { showGained } from '../../../common/gains';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import { itemsByNumber, type KV } from '../../../core/kv';
import type { MergeRule } from '../../../core/merge';
import type { RewardState } from '../../../ui';
import { canBeTaken, claimState, type Tasks, timed } from '../../framework/tasks';
import { TaskList } from '../TaskList';

/** Merge rule for tasks that contain only their changed fields. Without a new `cd`, `timed` keeps the countdown. */
const changedFields: MergeRule = (old: Tasks, changed: Tasks) =>
  timed()(
    old,
    Object.fromEntries(Object.entries(changed).map(([id, task]) => [id, { ...old[id], cd: undefined, ...task }])),
  );

/** Tasks after a merge of servers, and chests for the points that they earn. */
export const mergeweal = new TaskList({
  id: ActivityIds.mergeweal,
  field: 'mergeweal',
  ctrl: 10144,
  event: event('MERGEWELFARE_TASK_REW'),
  data: {
    ms: mergedFrom({} as Tasks, { m: (_, whole) => timed()({}, whole), sm: changedFields }),
    /** Points, and the chests that have been opened. */
    a: 0,
    re: [] as number[],
  },
  redUntilSeen: () => true,
  red: ({ a, re }): boolean => chestsFor(a, re).some(canBeTaken),
  hide: isPreview,
  requests: {
    mergeWealFareTaskReq: rewardClaim(6118, 'taskId'),
    /** Opens a chest. In the reply, `gy` are its items. */
    mergeWealFareActiveReq: {
      type: 6119,
      body: (ty: number) => ({ ty }),
      lock: 'eachTap',
      gains: false,
      then: ({ gy: ob }: { gy?: KV[] }) => showGained({ ob }),
    },
  },
});

export interface Chest {
  /** Points needed to open the chest. */
  at: number;
  items: KV[];
  state: RewardState;
}

/** Reads the chests from a text like "points,items|…". The part after # is not for the client. */
function chestsFor(points: number, opened: readonly number[]): Chest[] {
  const [text = ''] = String(mergeweal.data.atmp?.otherparam ?? '').split('#');
  return itemsByNumber(text).map(([at, items]) => ({
    at,
    items,
    state: claimState(at <= points, opened.includes(at)),
  }));
}

export const chests = (): Chest[] => chestsFor(mergeweal.data.a, mergeweal.data.re);
