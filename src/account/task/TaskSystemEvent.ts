import { event } from '../../core/EventMgr';

/** Tasks elsewhere in the game use the same names. */
export const TaskSystemEvent = {
  /** A task changed. */
  TASK_GETREWARE: event('TASK_GETREWARE'),
  /** Activity points or the day's chests changed. */
  TASK_GETHY: event('TASK_GETHY'),
  /** Dots are to be counted anew. */
  TASK_RED: event('TASK_RED'),
} as const;
