import { event } from '../../core/EventMgr';

/** Other tasks of the game use these names too. */
export const TaskSystemEvent = {
  /** A task has changed. */
  TASK_GETREWARE: event('TASK_GETREWARE'),
  /** The activity points or the day's chests have changed. */
  TASK_GETHY: event('TASK_GETHY'),
  /** The red dots must be checked again. */
  TASK_RED: event('TASK_RED'),
} as const;
