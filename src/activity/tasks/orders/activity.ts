import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import { replace } from '../../../core/merge';
import { by } from '../../../ui';
import { patchRows, type Tasks } from '../../framework/tasks';

export interface Order {
  taskId: number;
  /** Id of the bundle that contains the task. */
  pid: string;
  desc: string;
  value: number;
  icon: string;
  /** Target of the link to the task. */
  linked: number | string;
}

/** Bundles of tasks. A purchase unlocks a bundle, and completing all its tasks earns its reward. */
export const act10108 = new Activity({
  id: ActivityIds.act10108,
  field: 'act10108',
  event: event('ACT10108_UPDATEVIEW'),
  data: {
    /** Whether each bundle is unlocked, by product id. */
    w: {} as Record<string, number | boolean>,
    vo: {} as Record<string, Order>,
    ms: mergedFrom({} as Tasks, { ums: patchRows(), ms: replace }),
    /** Whether the reward of each bundle has been claimed, by product id. */
    r: {} as Record<string, number>,
  },
  hide: isPreview,
  requests: {
    act10108Finish: {
      type: 6106,
      body: (pid: string) => ({ pid }),
      lock: 'eachTap',
      silent: true,
      gains: false,
    },
  },
});

export interface Bundle {
  /** Id of the product that unlocks the bundle. */
  id: string;
  orders: Order[];
  /** The first task that is not done yet. */
  next?: Order;
  unlocked: boolean;
  claimed: boolean;
}

export const isDone = ({ taskId }: Order): boolean => Boolean(act10108.data.ms[taskId]?.f);

/** Returns the bundles that have tasks. Unlocked ones come first, and among these the ones that can be claimed. */
export function bundles(): Bundle[] {
  const { w, vo, r } = act10108.data;
  return Object.keys(w)
    .map(id => ({ id, orders: Object.values(vo).filter(({ pid }) => String(pid) === id) }))
    .filter(({ orders }) => orders.length)
    .map(bundle => ({
      ...bundle,
      next: bundle.orders.find(order => !isDone(order)),
      unlocked: Boolean(w[bundle.id]),
      claimed: Boolean(r[bundle.id]),
    }))
    .sort(
      by(
        ({ unlocked }) => Number(!unlocked),
        ({ claimed }) => Number(claimed),
        ({ next }) => Number(Boolean(next)),
      ),
    );
}
