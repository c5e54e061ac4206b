import { event } from '../core/EventMgr';

export const IdleEvent = {
  // ---- requests of the player ------------------------------------------------------------------------------------
  /** The player starts a sweep, which brings two hours' income at once. */
  DRAGON_HANDFAST_REQ: event('IdleEvent_DRAGON_HANDFAST_REQ'),
  /** The player challenges the defenders of the stage; carries his line-up as text. */
  DRAGON_ATKBOSS_REQ: event<string>('IdleEvent_DRAGON_ATKBOSS_REQ'),

  // ---- the campaign ----------------------------------------------------------------------------------------------
  /** The player's progress in the campaign has changed. */
  IDLE_REFRESH: event('IdleEvent_IDLE_REFRESH'),
  /** The carriage has been emptied. */
  DRAGON_ONLINE_FIN: event('IdleEvent_DRAGON_ONLINE_FIN'),
  /** A reward for passed stages has been claimed. */
  DRAGON_REWARD_FIN: event('IdleEvent_DRAGON_REWARD_FIN'),
  /** The carriage has become full, or is no longer full. */
  UPDATE_ONLINE_REWARD_STATE: event('IDLE_UPDATE_ONLINE_REWARD_STATE'),

  // ---- after a victory -------------------------------------------------------------------------------------------
  /** The battle for a won stage has closed; carries the stage's id. */
  CLEAR: event<number>('IdleEvent_CLEAR'),
  /** The player has won a whole chapter. The squads now march out of it. */
  CLEAR_CHAPTER: event('IdleEvent_CLEAR_CHAPTER'),
  /** The map of chapters was closed. */
  CLOSE_CHAPTER: event('IdleEvent_CLOSE_CHAPTER'),
  /** The player has arrived in the new chapter. */
  DRAGON_INTOCHAPTER_FIN: event('IdleEvent_DRAGON_INTOCHAPTER_FIN'),

  // ---- the battlefield -------------------------------------------------------------------------------------------
  /** An enemy squad has died. */
  DIED: event('IdleEvent_DIED'),
  /** Items drop at the point where a squad has died. */
  DRAW_ITEM: event<{ x: number; y: number }>('IdleEvent_DRAW_ITEM'),
  /** All items on the battlefield move into the carriage. */
  ALL_GET: event('IdleEvent_ALL_GET'),
  /** The line-up that marches on the battlefield has changed. */
  CHNAGED_LINE: event('IdleEvent_CHNAGED_LINE'),
} as const;
