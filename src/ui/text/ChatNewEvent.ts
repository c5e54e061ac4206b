import { event } from '../../core/EventMgr';
import type { ItemRow } from '../items/ItemConfig';

/** Events of the chat windows. */
export const ChatNewEvent = {
  /** The player has selected an item to mention in his message. */
  CLICK_PROP: event<ItemRow>('ChatNewEvent_CLICK_PROP'),
  CLICK_EQUIP: event<ItemRow>('ChatNewEvent_CLICK_EQUIP'),
  CLICK_EMOJI: event<string>('ChatNewEvent_CLICK_EMOJI'),
  /** Messages were added or removed in these channels. */
  MESSAGE_PUSH: event<number[]>('ChatNewEvent_MESSAGE_PUSH'),
  /** The server has accepted the player's message in a channel. */
  SEND_MEG_RES: event<number>('ChatNewEvent_SEND_MEG_RES'),
  /** The player has selected the private chat with the player of this id. */
  SELECT_PRIVATE: event<number>('ChatNewEvent_SELECT_PRIVATE'),
  /** Another private conversation has opened, or none is open any more. */
  PARTNER_CHANGED: event('ChatNewEvent_PARTNER_CHANGED'),
  LOAD_PRIVATE_CHAT_RES: event('ChatNewEvent_LOAD_PRIVATE_CHAT_RES'),
  CHAT_PRIVATE_DEL_RES: event('ChatNewEvent_CHAT_PRIVATE_DEL_RES'),
  /** There are new messages below the visible ones, there are none any more, or the player wants to see them. */
  CHAT_SHOW_NEW_TIP: event('ChatNewEvent_CHAT_SHOW_NEW_TIP'),
  CHAT_HIDE_NEW_TIP: event('ChatNewEvent_CHAT_HIDE_NEW_TIP'),
  CHAT_UPDATE_NEW_MSG: event('ChatNewEvent_CHAT_UPDATE_NEW_MSG'),
  /** The server has sent new notices, or the player has read one. */
  CHAT_NOTICE_PUSH: event('CHAT_NOTICE_PUSH'),
  CHAT_DEL_NOTICE_RED_DOT: event('CHAT_DEL_NOTICE_RED_DOT'),
  /** The text of a horn, a paid message to all players, may be sent. */
  CHAT_HORN_WORD_CHECK_PASS: event<string>('ChatNewEvent_CHAT_HORN_WORD_CHECK_PASS'),
} as const;
