import { event } from '../core/EventMgr';

export const IdleEvent = {
  // ---- what the player asks for ----------------------------------------------------------------------------------
  DRAGON_HANDFAST_REQ: event('IdleEvent_DRAGON_HANDFAST_REQ'),
  /** The line-up that is to beat the stage's last fight, as text. */
  DRAGON_ATKBOSS_REQ: event<string>('IdleEvent_DRAGON_ATKBOSS_REQ'),

  // ---- the campaign ----------------------------------------------------------------------------------------------
  IDLE_REFRESH: event('IdleEvent_IDLE_REFRESH'),
  /** The carriage was emptied. */
  DRAGON_ONLINE_FIN: event('IdleEvent_DRAGON_ONLINE_FIN'),
  /** A reward for stages passed was claimed. */
  DRAGON_REWARD_FIN: event('IdleEvent_DRAGON_REWARD_FIN'),
  /** The carriage has become full, or is so no longer. */
  UPDATE_ONLINE_REWARD_STATE: event('IDLE_UPDATE_ONLINE_REWARD_STATE'),

  // ---- the way on, after a stage was won -------------------------------------------------------------------------
  /** The stage left behind. */
  CLEAR: event<number>('IdleEvent_CLEAR'),
  CLEAR_CHAPTER: event('IdleEvent_CLEAR_CHAPTER'),
  CLOSE_CHAPTER: event('IdleEvent_CLOSE_CHAPTER'),
  /** The player has arrived in the new chapter. */
  DRAGON_INTOCHAPTER_FIN: event('IdleEvent_DRAGON_INTOCHAPTER_FIN'),

  // ---- the field -------------------------------------------------------------------------------------------------
  /** An enemy squad has fallen. */
  DIED: event('IdleEvent_DIED'),
  /** Where it fell, things drop. */
  DRAW_ITEM: event<{ x: number; y: number }>('IdleEvent_DRAW_ITEM'),
  /** All that lies on the field goes into the carriage. */
  ALL_GET: event('IdleEvent_ALL_GET'),
  /** Others march from now on. */
  CHNAGED_LINE: event('IdleEvent_CHNAGED_LINE'),
} as const;
