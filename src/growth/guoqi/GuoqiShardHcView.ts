import { App } from '../../core/App';
import { Rows, type TileLayout } from '../../engine';
import { BagEvent } from '../../player/bag/BagEvent';
import { Amount, DialogView, fourSteps, ItemIconView, type ItemRow, wearing } from '../../ui';
import { wareIcons } from './GuoQiConfig';
import { GuoQiProxy } from './GuoQiProxy';

/** One row of goods needs no tall window. */
const HEIGHT = 540;
/** It stands in the middle. */
const ASIDE = 211;

/** Makes treasures of fragments, as many as the player likes. */
export class GuoqiShardHcView extends wearing(DialogView, 'BagBoxsMsgSkin') {
  protected override readonly dialog = { title: 2304 };

  constructor() {
    super();
    this.setResGp('release_guoqiIcon');
  }

  override open(row: ItemRow): void {
    super.open();
    this.currentState = 'type2';
    this.box.height = this.view.dlgHeight = HEIGHT;
    this.shuliang.text = App.tr(3314);
    this.useBtn.label = App.tr(2304);
    this.bide.textFlow = App.tr2(144011, row['param']);
    this.list.renderer = ItemIconView;
    (this.list.layout as TileLayout).paddingLeft = ASIDE;
    this.list.rows = new Rows(wareIcons([row['ware']], { isBottom: true }));
    const possible = () => App.UserData.guoqi.getdsNum(row.id) / Number(row['param']);
    const amount = new Amount(this.scope, { label: this.num, steps: fourSteps(this), most: possible() });
    this.scope.on(BagEvent.DAOJU_GX, () => amount.reset(possible(), amount.value));
    this.scope.tap(this.useBtn, () => void GuoQiProxy.inst().hecheng(row['ware'], amount.value));
  }
}
