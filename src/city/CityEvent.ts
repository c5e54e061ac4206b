import { event } from '../core/EventMgr';

/** Events that the bars at the top and the bottom of the screen listen to. */
export const CityEvent = {
  /** Another scene has come to the front. */
  SWITCH: event('CITY_SWITCH'),
  /** The chat strip must be redrawn. */
  CITY_SHOWCHAT: event('CITY_SHOWCHAT'),
} as const;
