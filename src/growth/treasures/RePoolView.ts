import { App } from '../../core/App';
import { DialogView, icons, listIn, Row, withSkin } from '../../ui';
import { type Extract, GuoQiConfig, percent } from './GuoQiConfig';

const isTreasure = (id: number): boolean => id > 70_000 && id < 72_000;

/** Cell of an item that can be drawn, with its chance. */
export class PoolItemRenderer extends withSkin(Row<Extract>, 'PoolItemSkin') {
  protected draw({ id, count, show }: Extract): void {
    const [cell] = icons([{ k: id, v: isTreasure(id) ? 0 : count }], { isBottom: false });
    if (cell) this.itemIV.data = cell;
    this.gailv.text = percent(show);
  }
}

const GRID = { requestedColumnCount: 5, horizontalGap: 8, verticalGap: 8 };

/** List of everything that can be drawn. */
export class RePoolView extends withSkin(DialogView, 'RePoolSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { title: 1141 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.guoqi.textFlow = App.tr2(1142);
    this.daoju.textFlow = App.tr2(1143);
  }

  override open(): void {
    super.open();
    for (const [kind, group] of [this.gqList, this.djList].entries())
      listIn<Extract>(this.scope, group, { row: PoolItemRenderer, grid: GRID }).refreshList(
        GuoQiConfig.getExtracts(kind),
      );
  }
}
