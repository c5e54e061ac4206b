import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { fieldAt } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { RewardState } from '../../../ui';
import { demoFight } from '../../framework/fight';
import { claimState } from '../../framework/tasks';

/** Number of the last target, the only one with a reward of its own. */
export const LAST = 3;
/** Claims the common reward for all targets, instead of the reward for one of them. */
export const ALL = -1;

const INITIAL_DATA = {
  /** Targets that have been reached. */
  t: [] as number[],
  /** Targets whose own reward has been claimed. */
  gift: [] as number[],
  /** Whether the reward for all targets has been claimed. */
  tf: 0 as number | boolean,
  /** Items of the reward for all targets. */
  show: fieldAt('vo.show', [] as KV[]),
  /** Targets of this version, by number. The values are unused. */
  task: fieldAt('vo.task', {} as Record<string, unknown>),
  /** Links to the screens where each target can be reached. */
  linked: fieldAt('vo.linked', [] as (number | string | undefined)[]),
};

type Company = DataOf<typeof INITIAL_DATA>;

/** Returns the state of a target's own reward. Without one, a reached target counts as claimed. */
export function targetState({ t, gift }: Company, target: number): RewardState {
  const reached = t.includes(target);
  return claimState(reached, reached && (target !== LAST || gift.includes(LAST)));
}

export const commonRewardState = ({ t, tf }: Company): RewardState =>
  claimState(t.length >= LAST, t.length >= LAST && tf);

const rewardStates = (data: Company) => [commonRewardState(data), targetState(data, LAST)];

/** Three targets with a common reward. The last one also has its own. */
export const heroesActivity = new Activity({
  id: ActivityIds.HeroesActivity,
  field: 'heroesActivity',
  ctrl: 10036,
  jumps: { 3400: [] },
  event: event('HEROES_ACTIVITY_REFRESH'),
  data: INITIAL_DATA,
  red: data => rewardStates(data).includes(RewardState.CAN_GET),
  hide: data => rewardStates(data).every(state => state === RewardState.GOT),
  // After the end, -1 lets the entrance show the remaining time of another activity.
  time: data => data.getActivityLeftCD() || -1,
  requests: {
    heroesActicityRewardReq: rewardClaim(2133, 'target', { silent: true }),
    HeroPreviewReq: demoFight(2144),
  },
});
