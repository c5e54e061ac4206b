import type { KV } from '../core/kv';
import { DialogView, StringUtils, showItems, withSkin } from '../ui';

const CELL_WIDTH = 108;
const GAP = 25;
const MAX_WIDTH = 580;

/** Shows the contents of a chest, and why the player cannot open it now. */
export class UnioCommonTipsView extends withSkin(DialogView, 'UnioCommonTipsViewSkin') {
  override open(items: readonly KV[] = [], title = '', note = ''): void {
    super.open();
    this.frame!.title = title;
    this.currentState = note ? 'words' : 'goods';
    this.labelTips.visible = Boolean(note);
    this.labelTips.textFlow = StringUtils.formatTextFlow(note);
    this.listGoods.width = Math.min(MAX_WIDTH, CELL_WIDTH * items.length + GAP * (items.length - 1));
    showItems(this.scope, this.listGoods, items, { gap: GAP });
  }
}
