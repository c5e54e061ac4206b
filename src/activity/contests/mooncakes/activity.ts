import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isOver, RUNNING } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf, rewardClaim } from '../../../common/activity/define';
import { showGained } from '../../../common/gains';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import type { RewardState } from '../../../ui';
import { canMake } from '../../framework/making';
import { canBeTaken, claimState } from '../../framework/tasks';

export const RECIPES = [1, 2, 3, 4, 5, 6, 7];
/** Number of the ranking. */
export const BOARD = 43;

interface BakerySettings {
  /** Names and pictures of the recipes in the form "id:name;id:name", and their ingredients. */
  n: string;
  ic: string;
  c: Record<string, KV[]>;
  /** Rewards by the number of pastries made, and prizes by place. */
  rw: Record<string, KV[]>;
  rk: string;
}

const INITIAL_DATA = {
  temp: { n: '', ic: '', c: {}, rw: {}, rk: '' } as BakerySettings,
  /** Number of pastries made, and the numbers whose rewards have been claimed. */
  mn: 0,
  ag: [] as number[],
};

type BakeryData = DataOf<typeof INITIAL_DATA>;

export const stepsOf = ({ temp, mn, ag }: BakeryData): { at: number; items: KV[]; state: RewardState }[] =>
  Object.entries(temp.rw).map(([count, items]) => {
    const at = Number(count);
    return { at, items, state: claimState(mn >= at, ag.includes(at)) };
  });

export const canClaimStep = (data: BakeryData): boolean => data.actState === RUNNING && stepsOf(data).some(canBeTaken);

/** Seven kinds of pastries, and a ranking of the players who make most. */
export const act10104 = new Activity({
  id: ActivityIds.act10104,
  field: 'act10104',
  event: event('ACT_10104_MAKEUPDATE'),
  data: INITIAL_DATA,
  red: data => (!isOver(data) && RECIPES.some(recipe => canMake(data.temp.c[recipe] ?? []))) || canClaimStep(data),
  requests: {
    lingqu: rewardClaim(6092, 'target', { silent: true }),
    /** Makes pastries. Afterwards a popup shows the gained items, instead of the usual lines of text. */
    choujiang: {
      type: 6091,
      body: (mcId: number, num: number) => ({ mcId, num }),
      silent: true,
      gains: false,
      then: showGained,
    },
  },
});
