import { classes, ItemRenderer } from '../../engine';
import { withSkin } from '../../ui';

/** A button in a general's details that opens one type of gear, such as his books. */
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
