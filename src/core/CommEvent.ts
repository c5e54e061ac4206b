import type { CommonTipOptions } from '../common/CommonTipView';
import type { Exchange } from '../common/ExpExchangeView';
import type { HelpFormData } from '../common/HelpView';
import type { ItemTipsRequest } from '../common/itemTips';
import type { ItemChange } from '../player/bag/itemChanges';
import type { IconData } from '../ui/items/ItemIconView';
import { event } from './EventMgr';
import type { Reply } from './wire/frame';

/** Events that every module sends to the common screens. */
export class CommEvent {
  /** A refused request, as its whole reply. */
  static readonly SHOW_TIPS = event<Reply>('SHOW_TIPS');
  static readonly SHOW_GET_ITEM = event<{ str: string; isTextFlow?: boolean; source?: string }>('SHOW_GET_ITEM');
  /** A question, or with one button a message. */
  static readonly SHOW_CommonTipsForm = event<CommonTipOptions | undefined>('SHOW_CommonTipsForm');
  static readonly SHOW_EXCHANGE_FORM = event<Exchange>('SHOW_EXCHANGE_FORM');
  static readonly SHOW_HELP_FORM = event<HelpFormData>('SHOW_HELP_FORM');
  static readonly EXP_EXCHANGE = event<Exchange>('EXP_EXCHANGE');
  /** Holdings changed, the player's record among them; carries the whole push. */
  static readonly DAOJU_GX = event<ItemChange>('DAOJU_GX');
  /** What is this thing? */
  static readonly CommEvent_ITEM_TIPS = event<ItemTipsRequest>('CommEvent_ITEM_TIPS');
  /** A tap on a thing that lies in the bag, or in a box there. */
  static readonly CommEvent_ITEM_BAGTIPS = event<IconData>('CommEvent_ITEM_BAGTIPS');
  /** A view opens or closes: the top bar looks whether it should show. */
  static readonly CommEvent_TOP_CHANGE = event('CommEvent_TOP_CHANGE');
  /** The player has seen what was won: what waited for that may show now. */
  static readonly AWARD_VIEW_CLOSED = event('CommEvent_AWARD_VIEW_CLOSED');
  static readonly CommEvent_TIPSVIEW_CLOSED = event('CommEvent_TIPSVIEW_CLOSED');
}
