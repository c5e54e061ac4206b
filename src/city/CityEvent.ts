/** What the city tells the bars around it. */
export const CityEvent = {
  /** Another scene came to the front. */
  SWITCH: 'CITY_SWITCH',
  /** The chat strip is to be drawn anew. */
  CITY_SHOWCHAT: 'CITY_SHOWCHAT',
} as const;
