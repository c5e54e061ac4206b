import { event } from '../../core/EventMgr';
import type { ItemRow } from '../items/ItemConfig';

/** What happens in the windows of the chat. */
export const ChatNewEvent = {
  /** Something was picked that the message being written shall name. */
  CLICK_PROP: event<ItemRow>('ChatNewEvent_CLICK_PROP'),
  CLICK_EQUIP: event<ItemRow>('ChatNewEvent_CLICK_EQUIP'),
} as const;
