import { event } from '../../core/EventMgr';

export const GuoQiEvent = {
  /** The player wants to see the details of a state treasure. */
  GUOQI_TIP: event<number>('GUOQI_TIP'),
} as const;
