import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, isFirstLoginToday } from '../../../common/activity/define';
import { Countdown } from '../../../core/countdown';
import { event } from '../../../core/EventMgr';
import { fieldAt, mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { append, type MergeRule } from '../../../core/merge';
import { anyReached } from '../../framework/tasks';

/** A line about a prize that a player has won. It is shown for a limited time. */
export interface News {
  name: string;
  itemId: number;
  num: number;
  time: Countdown;
}

const withCountdowns = (lines: (News & { cd: number })[]): News[] =>
  [...lines]
    .sort((one, other) => one.cd - other.cd)
    .map(({ cd, name, itemId, num }) => ({ name, itemId, num, time: new Countdown('s', cd) }));
/** Merge rule that ignores all lists after the first. */
const keepFirst: MergeRule = (old, next) => old ?? withCountdowns(next);
/** Merge rule that appends new lines to the queue. */
const appendToQueue: MergeRule = (old, next) => append()(old, withCountdowns(next));

export interface Spun {
  ob?: KV[];
  slot: number;
}

/** Recharging gives spins. Each spin wins a prize and adds to the score, which earns further rewards. */
export const premiumRebate = new Activity({
  id: ActivityIds.PremiumRebate,
  field: 'premiumRebate',
  ctrl: 10108,
  jumps: { 4519: [] },
  event: event('PREMIUM_REBATE_UPDATE'),
  data: {
    /** Available spins, and the player's score. */
    rt: 0,
    s: 0,
    /** Scores whose rewards have been claimed. */
    ar: [] as number[],
    /** Prizes by slot, and rewards by score. */
    cPool: fieldAt('rVo', [] as { slot: number; reward: KV }[]),
    sVo: {} as Record<string, KV>,
    /** How much must be recharged for a spin. */
    um: 0,
    /** Maximum number of visible lines, the visible lines, the queued ones, and the seconds until the next one appears. */
    m: 0,
    cr: mergedFrom(undefined as News[] | undefined, { cr: keepFirst }),
    nr: mergedFrom([] as News[], { cv: appendToQueue }),
    v: 0,
  },
  red: ({ rt, s, ar, sVo }) => rt > 0 || anyReached(sVo, s, ar),
  redUntilSeen: isFirstLoginToday,
  requests: {
    premiumRebateTurnReq: {
      type: 2226,
      body: (num: number) => ({ num }),
      gains: false,
      record: (reply: Spun) => reply,
    },
    premiumRebateRewardReq: { type: 2227, body: (score: number) => ({ score }), lock: 'eachTap' },
  },
  model: Base =>
    class extends Base {
      /** Moves queued lines to the visible ones, and removes expired lines. */
      getNextNeedShowRecord(count = 1): void {
        if (!this.actData) return;
        const { nr, cr = [], m } = this.actData;
        const lines = [...cr, ...nr.slice(0, count)];
        while (lines[0] && (lines.length > m || !lines[0].time.left())) lines.shift();
        Object.assign(this.actData, { nr: nr.slice(count), cr: lines });
      }
    },
});
