import type { Scope } from '../../core/scope';
import { type Group, ItemRenderer, type TextRun } from '../../engine';
import { type CommonListBase, listIn, withSkin } from '../../ui';

/** Line about a player's prize. */
export interface TickerLine {
  text: TextRun[];
  bold: boolean;
  textAlign: 'left' | 'center';
}

export class TreasureTipsListItemRenderer extends withSkin(ItemRenderer<TickerLine>, 'TreasureTipsListItemSkin') {
  protected override dataChanged(): void {
    if (!this.data) return;
    const { text, bold, textAlign } = this.data;
    Object.assign(this.recordLb, { textFlow: text, bold, textAlign });
  }
}

export const tickerIn = (scope: Scope, group: Group): CommonListBase<TickerLine> =>
  listIn<TickerLine>(scope, group, { row: TreasureTipsListItemRenderer, gap: 0, arrows: false });
