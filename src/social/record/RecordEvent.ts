import { event } from '../../core/EventMgr';

/** Events after replies and pushes about stored fights, which are called videos here. */
export const RecordEvent = {
  VIDEO_VIEW_PERSONAL_RECORDS: event<object>('VIDEO_VIEW_PERSONAL_RECORDS'),
  VIDEO_VIEW_PERSONAL_COLLECTIONS: event<object>('VIDEO_VIEW_PERSONAL_COLLECTIONS'),
  VIDEO_VIEW_STYLE_RECORD: event<object>('VIDEO_VIEW_STYLE_RECORD'),
  VIDEO_LIKE: event<object>('VIDEO_LIKE'),
  VIDEO_COLLECT: event<object>('VIDEO_COLLECT'),
  VIDEO_PUSH: event('VIDEO_PUSH'),
};
