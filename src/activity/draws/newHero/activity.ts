import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { at, timeLeft } from '../../../core/fields';
import { type KV, pairs, pairsByNumber } from '../../../core/kv';
import { anyReached } from '../../framework/tasks';

/** A general who is new is drawn, and shows how he fights. */
export const newHeroCome = new Activity({
  id: ActivityIds.newHeroCome,
  field: 'newHeroCome',
  ctrl: 10087,
  operations: { openMs: (toast = true) => newHeroCome.open(toast) },
  jumps: { 4513: [] },
  event: event('NEWHEROCOME_UPDATE_ACRDATA'),
  data: {
    /** Whether the free draw was used, and when there is another. */
    f: 0,
    cd: timeLeft('ms'),
    /** Draws made, how many more bring him for certain, and the numbers whose rewards were taken. */
    t: 0,
    fo: 0,
    a: [] as number[],
    /** Draws that can still be paid in a currency. */
    g: 0,
    upHero: at('vo.upHero', 0),
    expend: at('vo.expend', 0),
    prices: at<KV[]>('vo.cost1', [], pairs),
    limit: at('vo.limit', 0),
    rewards: at<Record<string, KV>>('vo.extReward', {}, pairsByNumber),
    tips: at('vo.tips', ''),
    videoId: at('vo.videoId', 0),
  },
  red: ({ f, cd, t, a, rewards }) => !f || !cd.left() || anyReached(rewards, t, a),
  requests: {
    newHeroUpLotteryDrawReq: {
      type: 2196,
      body: (type: number, expendId: number) => ({ type, expendId }),
      gains: false,
    },
    newHeroUpRewardReq: { type: 2197, body: (num: number) => ({ num }), lock: 'same' },
    newHeroUpBuyReq: { type: 2198, body: (type: number) => ({ type }) },
    newHeroUpPreviewReq: { type: 2461, body: (vid: number) => ({ vid }), record: withoutFight },
  },
});

/** The fight says nothing of the activity, which may not even run. */
function withoutFight({ fr: _, ob: __, ...record }: Record<string, unknown>): object {
  return newHeroCome.model.actData ? record : {};
}
