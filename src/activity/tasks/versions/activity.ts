import { ActivityIds } from '../../../common/activity/ActivityConst';
import { rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { allTasks } from '../../framework/tasks';
import { TaskList } from '../TaskList';

/** Tasks for the release of a new version of the game. */
export const versiontask = new TaskList({
  id: ActivityIds.VersionTask,
  field: 'versiontask',
  ctrl: 10100,
  jumps: { 4904: [] },
  event: event('VERSIONTASK_UPDATE'),
  data: { ms: allTasks() },
  hidesExpired: true,
  requests: { getRe: rewardClaim(2219, 'tid', { silent: true }) },
});

export const versiontask2 = new TaskList({
  id: ActivityIds.VersionTask2,
  field: 'versiontask2',
  ctrl: 10120,
  jumps: { 4536: [] },
  event: event('VERSIONTASK2_UPDATE'),
  data: { ms: allTasks() },
  hidesExpired: true,
  requests: { getRe: rewardClaim(2252, 'tid', { silent: true }) },
});
