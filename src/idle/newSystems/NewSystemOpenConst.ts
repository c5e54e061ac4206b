import { event } from '../../core/EventMgr';

export const NewSystemOpenConst = {
  NEWSYSTEMOPEN_DATA_UPDATE: event('NEWSYSTEMOPEN_DATA_UPDATE'),
} as const;
