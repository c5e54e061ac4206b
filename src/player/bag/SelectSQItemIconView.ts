import { App } from '../../core/App';
import { classes, ItemRenderer } from '../../engine';
import type { SelectSQItemIconSkin } from '../../skins.gen';
import { type IconData, ItemConfig } from '../../ui';

export interface ChoiceData extends IconData {
  /** The cell can be picked; picked, it is shaded. */
  requireSelection?: boolean;
  /** Shown as what a box holds. */
  isBox?: number;
}

/** An artifact to pick, with the general to whom it belongs. */
export class SelectSQItemIconView extends ItemRenderer<ChoiceData> {
  constructor() {
    super();
    this.skinName = 'SelectSQItemIconSkin';
  }

  protected override dataChanged(): void {
    const hero = this.data.itemData['hero'];
    this.icon.data = this.data;
    this.zhuanshu.text = hero ? App.tr(10801, ItemConfig.getItemName(hero)) : '';
    this.#shade();
  }

  override invalidateState(): void {
    super.invalidateState();
    if (this.data) this.#shade();
  }

  override getCurrentState(): string {
    return this.data?.requireSelection ? super.getCurrentState() : 'up';
  }

  /** The first tap picks; once picked, a tap shows what it is. */
  #shade(): void {
    const { requireSelection } = this.data;
    this.icon.comp?.setItemGray(Boolean(requireSelection && this.selected));
    this.sele.touchEnabled = Boolean(requireSelection && !this.selected);
  }
}

export interface SelectSQItemIconView extends SelectSQItemIconSkin {}

classes.add({ SelectSQItemIconView });
