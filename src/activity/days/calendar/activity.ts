import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';

export const DAYS = 7;
/** Stands among a day's missions for the reward of all three; */
export const ALL = 4;
/** and this among the days, with one mission, for the reward of all days. */
export const [GOAL, ONLY] = [0, 0];

export interface DayTask {
  /** Done, its reward taken, and how far it is. */
  f: number;
  r: number;
  p: number;
  /** It can be made up for. */
  s: number;
}

const NOTHING: DayTask = { f: 0, r: 0, p: 0, s: 0 };

const START = {
  d: 1,
  m: {} as Record<string, Record<string, DayTask>>,
  vo: {} as Record<string, Record<string, KV[]>>,
  /** What the second and the third mission of a day ask for. */
  l: {} as Record<string, Record<string, number>>,
  /** The product that makes up for a day. */
  pid: '',
  lk: 0 as number | string,
};

type Calendar = DataOf<typeof START>;

export const missionOf = ({ m }: Calendar, day: number, index: number): DayTask => m[day]?.[index] ?? NOTHING;

const waits = ({ f, r }: DayTask): boolean => Boolean(f && !r);

/** Of days that are over, only the reward for the whole day calls. */
export const dayCalls = (data: Calendar, day: number): boolean =>
  day === data.d ? Object.values(data.m[day] ?? {}).some(waits) : waits(missionOf(data, day, ALL));

/** Seven days with three missions each; a day that was missed can be bought. */
export const act10102 = new Activity({
  id: ActivityIds.act10102,
  field: 'act10102',
  ctrl: 10138,
  event: event('ACT10102_UPDATE'),
  data: START,
  red: data => Array.from({ length: DAYS }, (_, index) => index + 1).some(day => dayCalls(data, day)),
  requests: {
    getRe: { type: 2298, body: (day: number, id: number) => ({ day, id }), lock: 'same', silent: true },
    /** Tells which day the next payment makes up for. */
    getLastRe: { type: 2299, body: (day: number) => ({ day }), silent: true, record: () => ({}) },
  },
});
