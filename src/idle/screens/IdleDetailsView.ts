import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { BaseUiView } from '../../core/views/BaseUiView';
import { Rows } from '../../engine';
import { type CostData, ItemConfig, ItemCostItemRenderer, ItemIconView, icons, withSkin } from '../../ui';
import { IdleConfig } from '../IdleConfig';

export class IdleDetailsItemCostItemRenderer extends ItemCostItemRenderer {
  override setSkin(): void {
    this.skinName = 'IdleDetailsItemCostSkin';
  }
}

/** Like `ItemCostItemRenderer`, but without short forms of large numbers. */
export class IdleChapterItem2ItemRenderer extends ItemCostItemRenderer {
  override setSkin(): void {
    this.skinName = 'IdleChapterItem2Skin';
  }

  protected override dataChanged(): void {
    super.dataChanged();
    const { v = '', own = '', format = '{0}/{1}' } = this.data;
    this.labCount.text = format.replace('{0}', String(v)).replace('{1}', String(own));
  }
}

/** Shows the income per minute of a stage, and the typical rewards of its chapter. */
export class IdleDetailsView extends withSkin(BaseUiView, 'IdleDetailsSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tips.text = App.tr(1304);
    this.st1.text = App.tr(1311);
    this.st2.text = App.tr(1312);
    this.dgReward.renderer = ItemIconView;
    this.dgmReward.renderer = IdleDetailsItemCostItemRenderer;
  }

  override open(id: number): void {
    super.open();
    const stage = IdleConfig.stage(id);
    const chapter = IdleConfig.dragon_chapter[stage?.chapterid ?? 0];
    this.scope.tap(this.bg, this.closeSelf, this);
    this.labTitle.text = App.tr(1303, id);
    const income = pairs(stage?.income ?? '');
    this.dgmReward.rows = new Rows<CostData>(
      income.map(({ k, v }) => ({ k, v, own: 0, format: `${ItemConfig.getItemName(k)}:{0}` })),
    );
    this.dgReward.rows = new Rows(icons(chapter?.show ?? '', { scale: 0.8, isBottom: false }));
  }

  /** Shows another stage while the view is open. */
  override openAgain(id: number): void {
    this.open(id);
  }
}
