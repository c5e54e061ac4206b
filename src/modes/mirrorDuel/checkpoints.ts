import { App } from '../../core/App';
import { UIEvent } from '../../engine';
import { DialogView, listIn, Row, showItems, withSkin } from '../../ui';
import { PodiumView } from '../shared/PodiumView';
import { type Checkpoint, checkpoints, shadow } from './mode';

interface Choice {
  idx: number;
  select: boolean;
  checkpoint: Checkpoint;
}

export class ShadowSelectItemRenderer extends withSkin(Row<Choice>, 'ShadowSelectItemSkin') {
  protected draw({ select, checkpoint }: Choice): void {
    this.imgSelect.visible = select;
    this.labDesc.textFlow = App.tr2(22109, checkpoint.name, checkpoint.tips);
  }
}

/** Choice of the checkpoint for the next fight. It takes effect when it is confirmed. */
export class ShadowSelectView extends withSkin(DialogView, 'ShadowSelectSkin') {
  protected override readonly dialog = { title: 22110 };

  override open(): void {
    super.open();
    this.btnSelect.label = App.tr(22111);
    let selected = shadow.data.selectIdx;
    const list = listIn<Choice>(this.scope, this.listSelect, { row: ShadowSelectItemRenderer, gap: 10 });
    const draw = () =>
      list.refreshList(checkpoints().map(([idx, checkpoint]) => ({ idx, select: idx === selected, checkpoint })));
    this.scope.listen(list.itemList, UIEvent.ITEM_TAP, ({ data: { item } }) => {
      selected = item.idx;
      draw();
    });
    this.scope.tap(this.btnSelect, () => {
      this.closeSelf();
      shadow.applyRecord({ selectIdx: selected });
    });
    draw();
  }
}

export class ShadowRewardItemRenderer extends withSkin(Row<Checkpoint>, 'ShadowRewardItemSkin') {
  protected draw({ name, winaward, loseaward }: Checkpoint): void {
    this.labTitle.text = name;
    this.labWin.text = App.tr(22116);
    this.labLose.text = App.tr(22115);
    showItems(this.scope, this.listWin, winaward, { scale: 0.6 });
    showItems(this.scope, this.listLose, loseaward, { scale: 0.6 });
  }
}

/** Rewards of each checkpoint. */
export class ShadowRewardView extends withSkin(DialogView, 'ShadowRewardSkin') {
  protected override readonly dialog = { title: 22112 };

  override open(): void {
    super.open();
    this.labStr1.text = App.tr(22113);
    this.labStr2.text = App.tr(22114);
    const list = listIn<Checkpoint>(this.scope, this.grpItem, { row: ShadowRewardItemRenderer });
    list.refreshList(checkpoints().map(([, row]) => row));
  }
}

export class ShadowRankView extends PodiumView {
  constructor() {
    super({ skin: 'ShadowRankSkin', type: 46, title: 22117, heads: [22118, 22119, 22120, 22121] });
  }
}
