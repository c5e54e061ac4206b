/** Events that every module sends to the common screens. */
export class CommEvent {
  /** A refused request, as its whole reply. */
  static readonly SHOW_TIPS = 'SHOW_TIPS';
  static readonly SHOW_GET_ITEM = 'SHOW_GET_ITEM';
  /** A question, or with one button a message. */
  static readonly SHOW_CommonTipsForm = 'SHOW_CommonTipsForm';
  static readonly SHOW_EXCHANGE_FORM = 'SHOW_EXCHANGE_FORM';
  static readonly SHOW_HELP_FORM = 'SHOW_HELP_FORM';
  static readonly EXP_EXCHANGE = 'EXP_EXCHANGE';
  static readonly CommEvent_ITEM_TIPS = 'CommEvent_ITEM_TIPS';
  static readonly CommEvent_ITEM_BAGTIPS = 'CommEvent_ITEM_BAGTIPS';
  /** A view opens or closes: the top bar looks whether it should show. */
  static readonly CommEvent_TOP_CHANGE = 'CommEvent_TOP_CHANGE';
  /** The player has seen what was won: what waited for that may show now. */
  static readonly AWARD_VIEW_CLOSED = 'CommEvent_AWARD_VIEW_CLOSED';
  static readonly CommEvent_TIPSVIEW_CLOSED = 'CommEvent_TIPSVIEW_CLOSED';
}
