import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { DialogView, icons, listIn, Row, withSkin } from '../../ui';

interface Day extends KV {
  day: number;
}

const GRID = { requestedColumnCount: 5, horizontalGap: 10, verticalGap: 10 };

/** List of all daily rewards of a fund. */
export class MonthlyFundPreviewView extends withSkin(DialogView, 'MonthlyFundPreviewViewSkin') {
  protected override readonly dialog = { shade: 'rt' };

  override open(rewards: readonly KV[] = []): void {
    super.open();
    const list = listIn<Day>(this.scope, this.listGrp, { row: MonthlyFundPreviewItemRenderer, grid: GRID });
    list.refreshList(rewards.map((item, index) => ({ ...item, day: index + 1 })));
  }
}

export class MonthlyFundPreviewItemRenderer extends withSkin(Row<Day>, 'MonthlyFundPreviewItemSkin') {
  protected override draw({ day, ...item }: Day): void {
    this.dayLb.text = App.tr(3612, day);
    const [icon] = icons([item], { isBottom: false, scale: 0.85 });
    if (icon) this.icon.data = icon;
  }
}
