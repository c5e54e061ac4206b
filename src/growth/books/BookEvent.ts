import { event } from '../../core/EventMgr';

export const BookEvent = {
  BOOK_STRENGTHEN: event('BOOK_STRENGTHEN'),
} as const;
