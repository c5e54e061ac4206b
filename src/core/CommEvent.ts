import { event } from './EventMgr';
import type { Reply } from './wire/frame';

/** Events that every module sends to the common screens. */
export class CommEvent {
  /** A refused request, as its whole reply. */
  static readonly SHOW_TIPS = event<Reply>('SHOW_TIPS');
  static readonly SHOW_GET_ITEM = event('SHOW_GET_ITEM');
  /** A question, or with one button a message. */
  static readonly SHOW_CommonTipsForm = event('SHOW_CommonTipsForm');
  static readonly SHOW_EXCHANGE_FORM = event('SHOW_EXCHANGE_FORM');
  static readonly SHOW_HELP_FORM = event('SHOW_HELP_FORM');
  static readonly EXP_EXCHANGE = event('EXP_EXCHANGE');
  static readonly CommEvent_ITEM_TIPS = event('CommEvent_ITEM_TIPS');
  static readonly CommEvent_ITEM_BAGTIPS = event('CommEvent_ITEM_BAGTIPS');
  /** A view opens or closes: the top bar looks whether it should show. */
  static readonly CommEvent_TOP_CHANGE = event('CommEvent_TOP_CHANGE');
  /** The player has seen what was won: what waited for that may show now. */
  static readonly AWARD_VIEW_CLOSED = event('CommEvent_AWARD_VIEW_CLOSED');
  static readonly CommEvent_TIPSVIEW_CLOSED = event('CommEvent_TIPSVIEW_CLOSED');
}
