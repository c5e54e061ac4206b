import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';

/** How far today is: signed once, a second reward may be open. */
const [UNSIGNED, SIGNED] = [0, 1];

const START = {
  /** What each day of the calendar brings, and each day signed in a row. */
  dr: {} as Record<string, KV[]>,
  cdr: {} as Record<string, KV[]>,
  /** Today, its state, and whether its second reward is open. */
  d: 1,
  s: UNSIGNED,
  r: 0,
  /** Rewards for days in a row that were reached, and that were taken. */
  cd: 0,
  cdg: 0,
};

type Calendar = DataOf<typeof START>;

const dailyRed = ({ s, r }: Calendar): boolean => s === UNSIGNED || (s === SIGNED && r !== 0);
const sevenRed = ({ cd, cdg }: Calendar): boolean => cdg < cd;

/** Once a day a place in the calendar, and something for every day in a row. */
export const signDaily = new Activity({
  id: ActivityIds.SignIn,
  field: 'signDaily',
  ctrl: 10055,
  jumps: { 2200: [], 2201: [true] },
  operations: { open: (seven?: boolean | number, toast = true) => signDaily.open(toast, seven) },
  event: event('SIGN_DAILY_UPDATE'),
  data: START,
  red: data => dailyRed(data) || sevenRed(data),
  requests: {
    dailySignGetRewardReq: { type: 2113, body: () => ({}) },
    dailySignContinuerSignGetRewardReq: { type: 2114, body: () => ({}) },
  },
});

export const reds = { daily: () => dailyRed(signDaily.data), seven: () => sevenRed(signDaily.data) };

interface Today {
  /** It was signed, and more waits for who recharges. */
  more: boolean;
  done: boolean;
}

export function today(): Today {
  const { s, r } = signDaily.data;
  return { more: s === SIGNED && r !== 1, done: s !== UNSIGNED && s !== SIGNED };
}
