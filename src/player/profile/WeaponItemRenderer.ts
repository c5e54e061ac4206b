import { App } from '../../core/App';
import { ItemRenderer } from '../../engine';
import { GuoQiConfig } from '../../growth/treasures/GuoQiConfig';
import { showStars } from '../../growth/treasures/stars';
import { withSkin } from '../../ui';

/** A state treasure that another player shows. Without `tid`, the place is empty. */
export interface ShownTreasure {
  tid?: number;
  /** Stars and level. */
  s?: number;
  lv?: number;
}

const EMPTY_TEXT = 7005;

export class WeaponItemRenderer extends withSkin(ItemRenderer<ShownTreasure>, 'WeaponItemRendererSkin') {
  protected override dataChanged(): void {
    const { tid, s = 0, lv = 0 } = this.data;
    const row = tid ? GuoQiConfig.getGuoQiMsg(tid) : undefined;
    this.pinzhi.source = GuoQiConfig.getGuoqiImage(row?.quality) ?? 'gq_img_hgqbz_png';
    this.icon.source = row?.icon ?? '';
    this.lbName.text = row?.name ?? App.tr(EMPTY_TEXT);
    this.lv.text = String(lv);
    this.grpLv.visible = this.star.visible = Boolean(row);
    showStars(this.star, row ? s : 0);
  }
}
