import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf, rewardClaim, seenReport } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { replace } from '../../../core/merge';
import { patchRows } from '../../framework/tasks';

/** States of a day. Its reward can be claimed in the state `SIGNED`. */
export const [NOT_SIGNED, SIGNED, TAKEN] = [0, 1, 2];

export interface DayRecord {
  /** Number of the day, and its state. */
  d: number;
  st: number;
  /** Amount recharged on this day. */
  m: number;
}

interface Plan {
  /** Rewards by day. */
  register: Record<string, KV[]>;
  /** Final reward, and the number of signed days that earns it. */
  reward: KV[];
  day: number;
  /** Amount that must be recharged on a day. */
  condition: number;
  /** Product that signs a missed day. */
  pid: string;
  /** Jump id of the screen's button. */
  linked: number | string;
}

const INITIAL_DATA = {
  vo: { register: {}, reward: [], day: 0, condition: 0, pid: '', linked: 0 } as Plan,
  /** Current day. */
  day: 1,
  drm: mergedFrom({} as Record<string, DayRecord>, { drm: replace, dr: patchRows('d') }),
  /** Whether the final reward has been claimed. */
  fg: 0,
  /** Whether there is something new since the player last opened the screen. */
  red: 0,
};

/** Returns the number of signed days, claimed ones included. */
export const countSignedDays = ({ drm }: DataOf<typeof INITIAL_DATA>): number =>
  Object.values(drm).filter(({ st }) => st !== NOT_SIGNED).length;

/** Days that are signed by recharging, after a merge of servers. */
export const mergecharge = new Activity({
  id: ActivityIds.mergecharge,
  field: 'mergecharge',
  event: event('MERGE_REGISTER_GET_DAY_REWARD'),
  data: INITIAL_DATA,
  red: ({ red, drm }) => Boolean(red) || Object.values(drm).some(({ st }) => st === SIGNED),
  hide: isPreview,
  isUnseen: ({ red }) => Boolean(red),
  requests: {
    markSeen: seenReport(6113),
    mergeRegisterGetDayRewardReq: rewardClaim(6108, 'd'),
    mergeRegisterGetFinalRewardReq: { type: 6109, body: () => ({}) },
    /** Announces the day that the next payment will sign. */
    mergeRegisterConfirmSingDayReq: { type: 6110, body: (d: number) => ({ d }) },
  },
});
