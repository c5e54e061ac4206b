import { ActivityIds } from '../../../common/activity/ActivityConst';
import { ActivityUtil } from '../../../common/activity/ActivityUtil';
import { Activity, type DataOf } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { defineModule } from '../../../core/module';
import { DateUtils } from '../../../ui';
import { demoFight } from '../../framework/fight';

type Gifts = Record<string, KV[]>;

const INITIAL_DATA = {
  /** Whether enough has been recharged for the first tier, and for the high one. */
  first: false,
  high: false,
  /** Number of days since then, including the first one. There may be more days than gifts. */
  fd: 0,
  hd: 0,
  /** Days whose gifts have been claimed. */
  f: [] as number[],
  h: [] as number[],
  /** Gifts by day, the texts of the conditions, and the total value of each tier's gifts. */
  vo: { f: {} as Gifts, h: {} as Gifts, c: [] as string[], op: [] as (number | string)[] },
};

const TIERS = [
  { type: 1, reached: 'first', days: 'fd', gifts: 'f' },
  { type: 2, reached: 'high', days: 'hd', gifts: 'h' },
] as const;

export const tiersOf = (data: DataOf<typeof INITIAL_DATA>) =>
  TIERS.map(({ type, reached, days, gifts }, index) => {
    const byDay = Object.values(data.vo[gifts]);
    const openDays = Math.min(data[days], byDay.length);
    const taken = data[gifts];
    return {
      byDay,
      openDays,
      taken,
      reached: data[reached],
      price: data.vo.c[index] ?? '',
      worth: data.vo.op[index],
      canClaim: data[reached] && taken.length < openDays,
      done: taken.length >= byDay.length,
      take: (): unknown => firstCharge.proxy.firstChargeRewardReq(data[days], type),
    };
  });

export type Tier = ReturnType<typeof tiersOf>[number];

/** The card in the city that advertises this activity. Once removed, it stays away until the page reloads. */
const cityCard = { wanted: true, since: 0 };

export const removeCityCard = (): void => {
  cityCard.wanted = false;
};

/** Gifts on three days for a player's first payment, and again for a larger sum. */
export const firstCharge = new Activity({
  id: ActivityIds.FirstCharge,
  field: 'firstCharge',
  ctrl: 10034,
  jumps: { 3300: [] },
  event: event('FIRSTCHARGE_GET_REWARD'),
  data: INITIAL_DATA,
  red: data => tiersOf(data).some(({ canClaim }) => canClaim),
  hide: data => tiersOf(data).every(({ done }) => done),
  requests: {
    firstChargeRewardReq: { type: 2132, body: (days: number, type: number) => ({ days, type }), lock: 'row' },
    FirstChargePlayVideoReq: demoFight(2145),
  },
  model: Base =>
    class extends Base {
      /** Whether to show the card: only at certain levels, and for a limited time after it first appeared. */
      showTipsCard(): boolean {
        if (!cityCard.wanted || !ActivityUtil.activityCanOpen(ActivityIds.FirstCharge, false)) return false;
        const [levels = '', seconds] = firstCharge.params;
        const [least = 0, most = 0] = levels.split(',').map(Number);
        const { level } = App.UserData.avatar;
        if (level < least || level > most) return false;
        const now = DateUtils.getTime(true);
        cityCard.since ||= now;
        return now - cityCard.since <= Number(seconds) && !this.actData!.first;
      }
    },
});

export default defineModule({ firstChargeCard: () => firstCharge.model.showTipsCard() });
