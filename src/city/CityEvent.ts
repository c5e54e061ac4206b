import { event } from '../core/EventMgr';

/** Events of the city for the bars around it. */
export const CityEvent = {
  /** Another scene has come to the front. */
  SWITCH: event('CITY_SWITCH'),
  /** The chat strip must be redrawn. */
  CITY_SHOWCHAT: event('CITY_SHOWCHAT'),
} as const;
