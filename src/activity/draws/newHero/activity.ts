import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { fieldAt, timeLeft } from '../../../core/fields';
import { type KV, pairs, pairsByNumber } from '../../../core/kv';
import { anyReached } from '../../framework/tasks';

/** Draws for a new general, with a demonstration fight. */
export const newHeroCome = new Activity({
  id: ActivityIds.newHeroCome,
  field: 'newHeroCome',
  ctrl: 10087,
  operations: { openMs: (toast = true) => newHeroCome.open(toast) },
  jumps: { 4513: [] },
  event: event('NEWHEROCOME_UPDATE_ACRDATA'),
  data: {
    /** Whether the free draw has been used, and the time until the next one. */
    f: 0,
    cd: timeLeft('ms'),
    /** Number of draws made, how many more guarantee the general, and the numbers whose rewards have been claimed. */
    t: 0,
    fo: 0,
    a: [] as number[],
    /** How many more draws can be paid with a currency. `limit` is their maximum. */
    g: 0,
    upHero: fieldAt('vo.upHero', 0),
    expend: fieldAt('vo.expend', 0),
    prices: fieldAt<KV[]>('vo.cost1', [], pairs),
    limit: fieldAt('vo.limit', 0),
    rewards: fieldAt<Record<string, KV>>('vo.extReward', {}, pairsByNumber),
    tips: fieldAt('vo.tips', ''),
    videoId: fieldAt('vo.videoId', 0),
  },
  red: ({ f, cd, t, a, rewards }) => !f || !cd.left() || anyReached(rewards, t, a),
  requests: {
    newHeroUpLotteryDrawReq: {
      type: 2196,
      body: (type: number, expendId: number) => ({ type, expendId }),
      gains: false,
    },
    newHeroUpRewardReq: { type: 2197, body: (num: number) => ({ num }), lock: 'eachTap' },
    newHeroUpBuyReq: { type: 2198, body: (type: number) => ({ type }) },
    newHeroUpPreviewReq: { type: 2461, body: (vid: number) => ({ vid }), record: withoutFight },
  },
});

/** Returns a reply without its fight, or nothing while this activity does not run: `act10127` sends the request too. */
function withoutFight({ fr: _, ob: __, ...record }: Record<string, unknown>): object {
  return newHeroCome.model.actData ? record : {};
}
