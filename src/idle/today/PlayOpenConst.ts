import { event } from '../../core/EventMgr';

export const PlayOpenConst = {
  /** The panel was opened or closed. */
  PLAYOPEN_CHANGE_STATE: event('PLAYOPEN_CHANGE_STATE'),
  /** A mode has been added to today's modes, or removed. */
  PLAYOPEN_SHOW_PLAY_CHANGE: event('PLAYOPEN_SHOW_PLAY_CHANGE'),
  /** The player has visited a task for the first time since the login. */
  PLAYOPEN_TASK_CLICK: event('PLAYOPEN_TASK_CLICK'),
} as const;
