import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { showGained } from '../../../common/gains';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { defineModule } from '../../../core/module';
import { ItemConfig, RewardState } from '../../../ui';
import { claimState } from '../../framework/tasks';
import { Act10121Config } from './Act10121Config';

export interface Drawn {
  ob?: KV[];
  /** Prize from the board. */
  jj?: KV[];
  /** How many of the four lamps are lit after the draw. They are only decoration. */
  yp: number;
}

/** Dialog in which the player chooses the prizes of a region. */
export const CHOICE_VIEW = 51501;

/** The player first chooses prizes, and then draws them one by one. */
export const act10121 = new Activity({
  id: ActivityIds.act10121,
  field: 'act10121',
  ctrl: 10156,
  jumps: { 4551: [] },
  event: event('Act10121Event_UPDATE'),
  data: {
    /** Chosen prizes by region, as indexes in the region's list. */
    c: {} as Record<string, number[]>,
    /** Prizes on the board, and those that have been won. */
    f: [] as KV[],
    h: [] as KV[],
    /** Number of draws made, and the numbers of draws whose rewards have been claimed. */
    t: 0,
    tr: [] as number[],
    /** Version of the prizes. */
    ver: 1,
  },
  red: ({ f, ver }) => f.length > 0 && (affordable() || Act10121Config.rewards(ver).some(({ draws }) => isDue(draws))),
  redUntilSeen: ({ f, t }) => !f.length || Act10121Config.getWishCost(t + 1) !== undefined,
  requests: {
    act10121ChoiceItemReq: {
      type: 6130,
      body: (type: string, orders: string) => ({ type, orders }),
      lock: 'last',
      closes: [CHOICE_VIEW],
      event: event('DESIRE_CHOICE_ITEM'),
    },
    /** Confirms the chosen prizes, which fill the board. */
    act10121DefineReq: { type: 6131, body: () => ({}), event: event('DESIRE_DEFINE') },
    act10121LotteryReq: {
      type: 6132,
      body: () => ({}),
      gains: false,
      record: (reply: Drawn) => reply,
      event: event<Drawn>('DESIRE_LOTTERY'),
    },
    act10121GetNumReq: {
      type: 6133,
      body: (target: string) => ({ target }),
      lock: 'eachTap',
      gains: false,
      event: event('DESIRE_GET_NUM_REW'),
      then: showGained,
    },
  },
});

export const couponId = (): number => Number(Act10121Config.getInitValue('coupon'));
export const nextPrice = (): number | undefined => Act10121Config.getWishCost(act10121.data.t + 1);

export function affordable(): boolean {
  const price = nextPrice();
  return price !== undefined && ItemConfig.getItemCount(couponId()) >= price;
}

export function drawsState(draws: number): RewardState {
  const { t, tr } = act10121.data;
  return claimState(t >= draws, tr.map(Number).includes(draws));
}

const isDue = (draws: number): boolean => drawsState(draws) === RewardState.CAN_GET;

/** Returns the chosen prizes of a region. */
export function wishes(region: string): KV[] {
  const { c, ver } = act10121.data;
  const choices = Act10121Config.choices(ver, region);
  return (c[region] ?? []).flatMap(index => choices[index] ?? []);
}

/** Returns the slots that have been won, counted from 0. Each of two equal prizes has its own slot. */
export function wonPlaces({ f, h }: { f: readonly KV[]; h: readonly KV[] }): number[] {
  const won: number[] = [];
  for (const { k, v } of h) {
    const place = f.findIndex((prize, index) => prize.k === k && prize.v === v && !won.includes(index));
    if (place >= 0) won.push(place);
  }
  return won;
}

export default defineModule({ configs: { Act10121Config } });
