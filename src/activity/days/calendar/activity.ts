import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';

export const DAYS = 7;
/** Id of the reward for all three missions of a day. The server treats it as a fourth mission. */
export const WHOLE_DAY = 4;
/** Ids of the reward for all seven days. The server treats it as the only mission of a day 0. */
export const [ALL_DAYS, ONLY_MISSION] = [0, 0];

export interface DayTask {
  /** Whether the mission is done, whether its reward has been claimed, and the progress. */
  f: number;
  r: number;
  p: number;
  /** Whether the player can buy the completion of this missed day. */
  s: number;
}

const NOTHING: DayTask = { f: 0, r: 0, p: 0, s: 0 };

const INITIAL_DATA = {
  /** Current day, and the missions and rewards of each day. */
  d: 1,
  m: {} as Record<string, Record<string, DayTask>>,
  vo: {} as Record<string, Record<string, KV[]>>,
  /** Targets of the second and the third mission of each day. */
  l: {} as Record<string, Record<string, number>>,
  /** Product that completes a missed day, and the link of the third mission. */
  pid: '',
  lk: 0 as number | string,
};

type Calendar = DataOf<typeof INITIAL_DATA>;

export const missionOf = ({ m }: Calendar, day: number, index: number): DayTask => m[day]?.[index] ?? NOTHING;

const canClaim = ({ f, r }: DayTask): boolean => Boolean(f && !r);

/** Whether a day has a red dot. On past days, only the reward for the whole day counts. */
export const isDayRed = (data: Calendar, day: number): boolean =>
  day === data.d ? Object.values(data.m[day] ?? {}).some(canClaim) : canClaim(missionOf(data, day, WHOLE_DAY));

/** Seven days with three missions each. Missed days can be bought. */
export const act10102 = new Activity({
  id: ActivityIds.act10102,
  field: 'act10102',
  ctrl: 10138,
  event: event('ACT10102_UPDATE'),
  data: INITIAL_DATA,
  red: data => Array.from({ length: DAYS }, (_, index) => index + 1).some(day => isDayRed(data, day)),
  requests: {
    getRe: { type: 2298, body: (day: number, id: number) => ({ day, id }), lock: 'eachTap', silent: true },
    /** Announces the day that the next payment will complete. The reply changes no data. */
    getLastRe: { type: 2299, body: (day: number) => ({ day }), silent: true, record: () => ({}) },
  },
});
