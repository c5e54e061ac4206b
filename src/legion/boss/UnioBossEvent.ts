import { event } from '../../core/EventMgr';
import type { BossRank } from './types';

/** Events of the legion boss. */
export const UnioBossEvent = {
  LEGION_BOSS_CHALLENGE: event('LEGION_BOSS_CHALLENGE'),
  LEGION_BOSS_BUYNUM: event('LEGION_BOSS_BUYNUM'),
  LEGION_BOSS_SET_SKILL_DEGREE: event('LEGION_BOSS_SET_SKILL_DEGREE'),
  LEGION_BOSS_LOAD_LEGMEB_RANK: event<{ as?: BossRank[] }>('LEGION_BOSS_LOAD_LEGMEB_RANK'),
  LEGION_BOSS_PUSH: event('LEGION_BOSS_PUSH'),
  /** The red dot may have changed. */
  LEGION_RED: event('LEGION_RED'),
} as const;
