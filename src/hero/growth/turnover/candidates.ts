import { classes, ItemRenderer } from '../../../engine';
import { type ItemIconView, withSkin } from '../../../ui';
import type { HeroPick } from '../../HeroUtils';

/** A general in a picker. He is marked while selected, and grey if he is locked or in a line-up. */
export abstract class CandidateCell extends ItemRenderer<HeroPick> {
  declare icon: ItemIconView;

  protected override dataChanged(): void {
    this.icon.data = this.data.item;
    this.#shade();
  }

  override invalidateState(): void {
    super.invalidateState();
    if (this.data) this.#shade();
  }

  #shade(): void {
    const { comp } = this.icon;
    if (!comp) return;
    if (this.data.item.isLock) comp.setItemGray(true);
    else comp.setPicked(this.selected);
  }
}

export class HeroStarSelectListItemRenderer extends withSkin(CandidateCell, 'HeroStarSelectListItemRendererSkin') {}
export class HeroExileItemRenderer extends withSkin(CandidateCell, 'HeroExileItemSkin') {}

classes.add({ HeroStarSelectListItemRenderer, HeroExileItemRenderer });
