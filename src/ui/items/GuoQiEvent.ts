import { event } from '../../core/EventMgr';

export const GuoQiEvent = {
  /** What is this state treasure? */
  GUOQI_TIP: event<number>('GUOQI_TIP'),
} as const;
