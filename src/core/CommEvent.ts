/** Events that every module sends to the common screens. */
export class CommEvent {
  /** A refused request, as its whole reply. */
  static readonly SHOW_TIPS = 'SHOW_TIPS';
  static readonly SHOW_GET_ITEM = 'SHOW_GET_ITEM';
  static readonly CommEvent_ITEM_TIPS = 'CommEvent_ITEM_TIPS';
  static readonly CommEvent_ITEM_BAGTIPS = 'CommEvent_ITEM_BAGTIPS';
  /** A view opens or closes: the top bar looks whether it should show. */
  static readonly CommEvent_TOP_CHANGE = 'CommEvent_TOP_CHANGE';
}
