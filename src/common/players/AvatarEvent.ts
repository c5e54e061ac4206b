import { event } from '../../core/EventMgr';
import type { KV } from '../../core/kv';

/** Events about the player's record. */
export const AvatarEvent = {
  AVATAR_LOAD_FIN: event('AVATAR_LOAD_FIN'),
  AVATAR_UPDATE_PUSH: event('AVATAR_UPDATE_PUSH'),
  AVATAR_RENAME_FIN: event('AVATAR_RENAME_FIN'),
  AVATAR_CHOOSE_AREA_FIN: event('AVATAR_CHOOSE_AREA_FIN'),
  AVATAR_SWITCH_SETTING_FIN: event('AVATAR_SWITCH_SETTING_FIN'),
  AVATAR_CDKEY_GETAWARD_FIN: event('AVATAR_CDKEY_GETAWARD_FIN'),
  /** The player has saved a new appearance, such as the frame of his chat messages. */
  AVATAR_SAVE_OPT_FIN: event('AVATAR_SAVE_OPT_FIN'),
  AVATAR_FEEDBACK_PROBLEM_FIN: event('AVATAR_FEEDBACK_PROBLEM_FIN'),
  AVATAR_REFRESH_APPEAR: event('AVATAR_REFRESH_APPEAR'),
  AVATAR_RANDOM_NAME: event<string>('AVATAR_RANDOM_NAME'),
  /** The red dots on the player's portrait may have changed. */
  RED: event('RED'),
  /** The player has traded with the merchants. The data is the item he received. */
  EXCHANGE: event<KV>('EXCHANGE'),
  /** The server has changed what the merchants trade. */
  EXCHANGE_PUSH: event('EXCHANGE_PUSH'),
  /** The red dot for the merchants may have changed. */
  EXCHANGERED: event('EXCHANGERED'),
  UPDATE_ATTRIBUTE: event('AVATAR_UPDATE_ATTRIBUTE'),
  /** The player has reached a new level, and the view that says so has opened. */
  LVCHANGE: event('LVCHANGE'),
  /** The view of the new level has closed: the first event fires before the tutorial continues, `CLOSELVUP` after. */
  AVATAR_LVUP_CLOSE: event('AVATAR_LVUP_CLOSE'),
  CLOSELVUP: event('CLOSELVUP'),
  /** The player previews a portrait, frame or other part of his appearance. The data is its kind and its id. */
  HEAD: event<[number, number]>('HEAD'),
  HEADFRAMWE: event<[number, number]>('HEADFRAMWE'),
  IMAGE: event<[number, number]>('IMAGE'),
  HEADTITLE: event<[number, number]>('HEADTITLE'),
  CHATFRAME: event<[number, number]>('CHATFRAME'),
  AVATAR_CREATE_FIN: event('AVATAR_CREATE_FIN'),
  ITEM_UPDATE_PUSH: event('ITEM_UPDATE_PUSH'),
  LOAD_EXCHANGE: event('LOAD_EXCHANGE'),
} as const;

/** Events after the player has chosen another appearance, or his old one has expired. */
export const APPEARANCE_EVENTS = [AvatarEvent.AVATAR_SAVE_OPT_FIN, AvatarEvent.AVATAR_REFRESH_APPEAR];
