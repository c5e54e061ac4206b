import { event } from '../../core/EventMgr';

/** Events of the tasks. `activity/channel/launches` fires "TASK_GETREWARE" and "TASK_GETHY" too. */
export const TaskSystemEvent = {
  /** A task has changed. */
  TASK_GETREWARE: event('TASK_GETREWARE'),
  /** The activity points or the day's chests have changed. */
  TASK_GETHY: event('TASK_GETHY'),
  /** The red dots must be checked again. */
  TASK_RED: event('TASK_RED'),
} as const;
