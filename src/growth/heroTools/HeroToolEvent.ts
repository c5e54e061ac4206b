import { event } from '../../core/EventMgr';

export const HeroToolEvent = {
  HERO_TOOL_STRENG: event('HERO_TOOL_STRENG'),
  HERO_TOOL_PRACTICE: event('HERO_TOOL_PRACTICE'),
  HERO_TOOL_SYNTHETIC: event('HERO_TOOL_SYNTHETIC'),
  /** Tools were dismantled, or the server has refused the request. */
  HERO_TOOL_RESOLVE: event('HERO_TOOL_RESOLVE'),
  HERO_TOOL_CHANGE_COUNTRY: event<number>('HERO_TOOL_CHANGE_COUNTRY'),
  HERO_TOOL_SELECT_TOOLITEM: event<number>('HERO_TOOL_SELECT_TOOLITEM'),
} as const;
