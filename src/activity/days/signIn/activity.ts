import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';

/** States of today: before the first claim, and after it. A third state follows the second claim. */
const [UNSIGNED, SIGNED] = [0, 1];

const INITIAL_DATA = {
  /** Rewards by day of the calendar, and by the number of consecutive days. */
  dr: {} as Record<string, KV[]>,
  cdr: {} as Record<string, KV[]>,
  /** Current day, its state, and whether its second reward is available. */
  d: 1,
  s: UNSIGNED,
  r: 0,
  /** Rewards for consecutive days: how many have been earned, and how many claimed. */
  cd: 0,
  cdg: 0,
};

type Calendar = DataOf<typeof INITIAL_DATA>;

const dailyRed = ({ s, r }: Calendar): boolean => s === UNSIGNED || (s === SIGNED && r !== 0);
const sevenRed = ({ cd, cdg }: Calendar): boolean => cdg < cd;

/** Daily rewards from a calendar, and rewards for consecutive days. */
export const signDaily = new Activity({
  id: ActivityIds.SignIn,
  field: 'signDaily',
  ctrl: 10055,
  jumps: { 2200: [], 2201: [true] },
  operations: { open: (seven?: boolean | number, toast = true) => signDaily.open(toast, seven) },
  event: event('SIGN_DAILY_UPDATE'),
  data: INITIAL_DATA,
  red: data => dailyRed(data) || sevenRed(data),
  requests: {
    dailySignGetRewardReq: { type: 2113, body: () => ({}) },
    dailySignContinuerSignGetRewardReq: { type: 2114, body: () => ({}) },
  },
});

export const reds = { daily: () => dailyRed(signDaily.data), seven: () => sevenRed(signDaily.data) };

interface Today {
  /** Whether today's first reward has been claimed, and the player must recharge for the second one. */
  more: boolean;
  /** Whether both rewards of today have been claimed. */
  done: boolean;
}

export function today(): Today {
  const { s, r } = signDaily.data;
  return { more: s === SIGNED && r !== 1, done: s !== UNSIGNED && s !== SIGNED };
}
