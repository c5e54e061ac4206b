import { event } from '../core/EventMgr';

/** What happens to the player's generals. */
export const HeroEvent = {
  /** The equipment that nobody wears has to be counted again. */
  EQUIP_COUNT_UPDATE: event('HERO_EQUIP_COUNT_UPDATE'),
  EQUIP_UPDATE: event('HERO_EQUIP_UPDATE'),
  SOUL_SELL: event('HERO_SOUL_SELL'),
  /** A member of the generals' attributes, and its value. */
  UPDATE_ATTRIBUTE: event<[member: string, value: any]>('HERO_UPDATE_ATTRIBUTE_PRE'),
} as const;
