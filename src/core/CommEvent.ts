import type { CommonTipOptions } from '../common/CommonTipView';
import type { Exchange } from '../common/ExpExchangeView';
import type { HelpFormData } from '../common/HelpView';
import type { ItemTipsRequest } from '../common/itemTips';
import type { ItemChange } from '../player/bag/itemChanges';
import type { IconData } from '../ui/items/ItemIconView';
import { event } from './EventMgr';
import type { Reply } from './wire/frame';

/** Events by which any module uses the shared screens. */
export class CommEvent {
  /** Shows the error text of a refused request; carries the whole reply. */
  static readonly SHOW_TIPS = event<Reply>('SHOW_TIPS');
  /** Shows any toast, for example about gained items. `source` is a picture beside the text. */
  static readonly SHOW_GET_ITEM = event<{ str: string; isTextFlow?: boolean; source?: string }>('SHOW_GET_ITEM');
  /** Opens a question, or a message if it has one button only. */
  static readonly SHOW_CommonTipsForm = event<CommonTipOptions | undefined>('SHOW_CommonTipsForm');
  /** Opens the dialog in which players at the maximum level exchange experience that they can't use. */
  static readonly SHOW_EXCHANGE_FORM = event<Exchange>('SHOW_EXCHANGE_FORM');
  static readonly SHOW_HELP_FORM = event<HelpFormData>('SHOW_HELP_FORM');
  /** The player has confirmed the exchange dialog. */
  static readonly EXP_EXCHANGE = event<Exchange>('EXP_EXCHANGE');
  /** The player's items or values have changed; carries the whole push. */
  static readonly DAOJU_GX = event<ItemChange>('DAOJU_GX');
  /** Opens the description of an item. */
  static readonly CommEvent_ITEM_TIPS = event<ItemTipsRequest>('CommEvent_ITEM_TIPS');
  /** The player tapped an item in the bag, or one of the contents of a box. */
  static readonly CommEvent_ITEM_BAGTIPS = event<IconData>('CommEvent_ITEM_BAGTIPS');
  /** A view opens or closes, so the top bar checks whether it should be visible. */
  static readonly CommEvent_TOP_CHANGE = event('CommEvent_TOP_CHANGE');
  /** The player has seen the rewards, so deferred popups may open. */
  static readonly AWARD_VIEW_CLOSED = event('CommEvent_AWARD_VIEW_CLOSED');
  /** A question or message of `SHOW_CommonTipsForm` has closed. */
  static readonly CommEvent_TIPSVIEW_CLOSED = event('CommEvent_TIPSVIEW_CLOSED');
}
