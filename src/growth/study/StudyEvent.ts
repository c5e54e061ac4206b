import { event } from '../../core/EventMgr';

export const StudyEvent = {
  /** A research has begun at a desk. */
  BOOK_PRACTICE: event<{ brv: { pos: number } }>('BOOK_PRACTICE'),
  BOOK_PRACTICE_QUICKEN: event('BOOK_PRACTICE_QUICKEN'),
  BOOK_PRACTICE_REWARD: event('BOOK_PRACTICE_REWARD'),
  BOOK_DATA_PUSH: event('BOOK_DATA_PUSH'),
  /** A research has ended, or the research plan has changed. The red dot listens to this event. */
  BOOK_RESEARCH_END_PUSH: event('BOOK_RESEARCH_END_PUSH'),
  /** The research plan has changed. */
  BOOK_Plane_update: event('BOOK_Plane_update'),
  BOOK_SYNTHESIS_UPDATE: event('BOOK_SYNTHESIS_UPDATE'),
} as const;
