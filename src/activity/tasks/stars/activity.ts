import { ActivityIds } from '../../../common/activity/ActivityConst';
import { rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { changedTasks } from '../../framework/tasks';
import { TaskList } from '../TaskList';

/** Tasks for raising the stars of generals. */
export const heroStarUp = new TaskList({
  id: ActivityIds.HeroStarUp,
  field: 'heroStarUp',
  ctrl: 10105,
  operations: { openMs: (toast?: boolean, tab = 0) => heroStarUp.open(toast, tab) },
  jumps: { 4526: [0], 4527: [1] },
  event: event('HEROES_ACTIVITY_REFRESH'),
  // After the end, -1 lets the entrance show the remaining time of another activity.
  time: (data): number => data.getActivityLeftCD() || -1,
  data: { ms: changedTasks() },
  requests: { herosuActicityRewardReq: rewardClaim(2225, 'taskId') },
});
