import { ActivityIds } from '../../../common/activity/ActivityConst';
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
  ms: allTasks(),
  hidesExpired: true,
  claim: { name: 'getRe', type: 2219, field: 'tid', silent: true },
});

export const versiontask2 = new TaskList({
  id: ActivityIds.VersionTask2,
  field: 'versiontask2',
  ctrl: 10120,
  jumps: { 4536: [] },
  event: event('VERSIONTASK2_UPDATE'),
  ms: allTasks(),
  hidesExpired: true,
  claim: { name: 'getRe', type: 2252, field: 'tid', silent: true },
});
