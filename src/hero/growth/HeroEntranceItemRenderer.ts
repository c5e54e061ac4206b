import { classes, ItemRenderer } from '../../engine';
import { withSkin } from '../../ui';

/** A way from a general to something that he wears. */
export class HeroEntranceItemRenderer extends withSkin(
  ItemRenderer<{ img: string; name: string; red: boolean; isLock: boolean }>,
  'HeroEntranceItemRendererSkin',
) {
  protected override dataChanged(): void {
    const { img, name, red, isLock } = this.data;
    this.imgIcon.source = img;
    this.labName.text = name;
    this.imgRed.visible = red;
    this.imgLock.visible = isLock;
  }
}

classes.add({ HeroEntranceItemRenderer });
