import { App } from '../../core/App';
import { ItemConfig, ItemIconView, withSkin } from '../../ui';

/** Cell of an artifact, with the name of the general for whom it is made. */
export class BagArtifactListItemRenderer extends withSkin(ItemIconView, 'BagArtifactListItemRendererSkin') {
  protected override dataChanged(): void {
    this.icon.data = this.data;
    this.zhuanshu.text = App.tr(1596, ItemConfig.getItemName(this.data.itemData.hero));
    this.zhuanshu.scale = this.data.scale ?? 1;
  }
}
