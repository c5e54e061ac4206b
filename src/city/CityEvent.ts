import { event } from '../core/EventMgr';

/** What the city tells the bars around it. */
export const CityEvent = {
  /** Another scene came to the front. */
  SWITCH: event('CITY_SWITCH'),
  /** The chat strip is to be drawn anew. */
  CITY_SHOWCHAT: event('CITY_SHOWCHAT'),
} as const;
