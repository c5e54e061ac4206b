import { priceOf } from '../../../common/product';
import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import { DialogView, ItemConfig, listIn, Row, showItems, withSkin } from '../../../ui';
import { chosen, frontGift, type Pack, stages, type WishStage } from './activity';

interface StageRow extends WishStage {
  choice: number | undefined;
  choose: (id: number) => void;
}

/** Dialog to choose one pack for each stage. */
export class FrontGiftSelectView extends withSkin(DialogView, 'FrontGiftSelectSkin') {
  protected override readonly dialog = { title: 19912 };

  override open(): void {
    super.open();
    this.labDesc.text = App.tr(19909);
    this.btnConfirm.label = App.tr(19905);
    const picks = chosen();
    const list = listIn<StageRow>(this.scope, this.grpItem, { row: FrontGiftRankItemRenderer, gap: 10 });
    const choose = (stage: number, id: number) => {
      picks.set(stage, id);
      draw();
    };
    const draw = () =>
      list.refreshList(
        stages().map(row => ({
          ...row,
          choice: row.bought ?? picks.get(row.stage),
          choose: id => choose(row.stage, id),
        })),
      );
    const scrollTo = (wanted: (row: WishStage) => boolean) => {
      const place = stages().findIndex(wanted);
      if (place >= 0) list.scrollToItem3(place);
      return place >= 0;
    };
    const scrollToMissing = () => scrollTo(({ stage, bought }) => !bought && !picks.has(stage));
    this.scope.on(frontGift.changed, draw);
    draw();
    if (!scrollToMissing()) scrollTo(({ bought }) => !bought);
    this.scope.tap(this.btnConfirm, () => {
      if (scrollToMissing()) {
        ui.toast(App.tr(19913));
        return;
      }
      // Purchases that completed while the dialog was open replace the choice.
      for (const { stage, bought } of stages()) if (bought && picks.has(stage)) picks.set(stage, bought);
      void frontGift.proxy.frontGiftSelectReq([...picks.values()].join(':'));
    });
  }
}

export class FrontGiftRankItemRenderer extends withSkin(Row<StageRow>, 'FrontGiftRankItemRendererSkin') {
  protected override draw({ stage, bought, packs, choice, choose }: StageRow): void {
    this.labName.text = App.tr(19915, stage);
    this.labBuy.text = App.tr(19910);
    this.labBuy.visible = Boolean(bought);
    const rows = packs.map(pack => ({ ...pack, chosen: pack.taskId === choice, choose: bought ? undefined : choose }));
    listIn<PackRow>(this.scope, this.listGift, { row: FrontGiftSelectItemRenderer, across: true, gap: 8 }).refreshList(
      rows,
    );
  }
}

interface PackRow extends Pack {
  chosen: boolean;
  /** Selects a pack. Missing if a pack of this stage has been bought. */
  choose?: (id: number) => void;
}

export class FrontGiftSelectItemRenderer extends withSkin(Row<PackRow>, 'FrontGiftSelectItemRendererSkin') {
  protected override draw({ taskId, name, pid, price, reward, chosen, choose }: PackRow): void {
    const [cost] = pid ? [] : pairs(price);
    this.labName.text = name;
    this.labPriceName.text = App.tr(19911);
    this.imgBg.source = choose ? 'com_img_klss1a_png' : 'com_img_klss_png';
    this.labPrice.textFlow = cost ? [{ text: String(cost.v) }] : App.tr2(1117, priceOf(pid!) ?? '');
    this.imgIcon.visible = this.imgIcon.includeInLayout = Boolean(cost);
    if (cost) this.imgIcon.source = ItemConfig.getItemIcon(cost.k);
    this.imgSelect.visible = chosen;
    showItems(this.scope, this.grpProp, reward, { scale: 0.6, gap: 4 });
    if (choose) this.scope.tap(this.imgSelectBg, () => choose(taskId));
  }
}
