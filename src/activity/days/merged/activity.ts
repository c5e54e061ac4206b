import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { replace } from '../../../core/merge';
import { patchRows } from '../../framework/tasks';

/** How far a day is. */
export const [OPEN, SIGNED, TAKEN] = [0, 1, 2];

export interface SignedDay {
  d: number;
  st: number;
  /** What was recharged on it. */
  m: number;
}

interface Plan {
  register: Record<string, KV[]>;
  /** For so many signed days. */
  reward: KV[];
  day: number;
  condition: number;
  /** The product that signs a missed day. */
  pid: string;
  linked: number | string;
}

const START = {
  vo: { register: {}, reward: [], day: 0, condition: 0, pid: '', linked: 0 } as Plan,
  day: 1,
  drm: mergedFrom({} as Record<string, SignedDay>, { drm: replace, dr: patchRows('d') }),
  /** The last reward was taken. */
  fg: 0,
  red: 0,
};

export const signedDays = ({ drm }: DataOf<typeof START>): number =>
  Object.values(drm).filter(({ st }) => st !== OPEN).length;

/** Days to sign in by recharging, after servers have merged. */
export const mergecharge = new Activity({
  id: ActivityIds.mergecharge,
  field: 'mergecharge',
  event: event('MERGE_REGISTER_GET_DAY_REWARD'),
  data: START,
  red: ({ red, drm }) => Boolean(red) || Object.values(drm).some(({ st }) => st === SIGNED),
  hide: isPreview,
  markSeen: { type: 6113, lit: ({ red }) => Boolean(red) },
  claim: { name: 'mergeRegisterGetDayRewardReq', type: 6108, field: 'd' },
  requests: {
    mergeRegisterGetFinalRewardReq: { type: 6109, body: () => ({}) },
    /** Tells which day the next payment signs. */
    mergeRegisterConfirmSingDayReq: { type: 6110, body: (d: number) => ({ d }) },
  },
});
