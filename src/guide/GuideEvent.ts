import { event } from '../core/EventMgr';
import type { KV } from '../core/kv';
import type { GuideStep } from './GuideConfig';

export const GuideEvent = {
  /** The server has reported progress, so the step of the hand may be done. */
  GUIDE_PUSH: event('GUIDE_PUSH'),
  /** The server has received the report of this step. */
  GUIDE_MISSION_OPT_FINISH_RES: event<number>('GUIDE_MISSION_OPT_FINISH_RES'),
  /** An award has been claimed; carries its items and the mission's last step. */
  GUIDE_GET_AWARD_RES: event<{ ob?: KV[]; endStep?: GuideStep }>('GUIDE_GET_AWARD_RES'),
  GUIDE_DO_NEXT_STEP: event<number>('GUIDE_DO_NEXT_STEP'),
  GUIDE_HAND_HIDE: event('GUIDE_HAND_HIDE'),
  /** The tutorial continues after a battle, and after a level-up. */
  GUIDE_HAND_SHOW_BY_FIGHT: event('GUIDE_HAND_SHOW_BY_FIGHT'),
  GUIDE_HAND_SHOW_BY_LVUP: event('GUIDE_HAND_SHOW_BY_LVUP'),
  /** The tutorial continues with the given step, or with the step after the current one. */
  GUIDE_HAND_SHOW_BY_CLIENT: event<{ step: number } | undefined>('GUIDE_HAND_SHOW_BY_CLIENT'),
  /** The line-up must show how to swap two generals; the player has swapped them. */
  GUIDE_LAYOUT_CHANGE_ANI: event('GUIDE_LAYOUT_CHANGE'),
  GUIDE_LAYOUT_CHANGE_FINISH: event('GUIDE_LAYOUT_CHANGE_FINISH'),
  /** The main task has changed, which needs no hand. */
  GUIDE_MAIN_TASK_PUSH: event('GUIDE_MAIN_TASK_PUSH'),
  GUIDE_MAIN_TASK_REWAREWARDRD: event('GUIDE_MAIN_TASK_REWAREWARDRD'),
  GUIDE_FIGHT_FAIL: event('GUIDE_FIGHT_FAIL'),
  /** The player has closed the screen that welcomes him to a new chapter. */
  GUIDE_CHAPTER_FINISH: event('GUIDE_CHAPTER_FINISH'),
} as const;
