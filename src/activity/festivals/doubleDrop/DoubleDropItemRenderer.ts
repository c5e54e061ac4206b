import { App } from '../../../core/App';
import { Row, withSkin } from '../../../ui';
import { doubleDrop, type ListedDrops } from './activity';

/** A mode with doubled drops, and a button that leads there. */
export class DoubleDropItemRenderer extends withSkin(Row<ListedDrops>, 'DoubleDropItemSkin') {
  protected override draw({ title, desc, icon, unlock, linked, open }: ListedDrops): void {
    this.titleLb.textFlow = App.tr3(title);
    this.descLb.textFlow = App.tr3(desc);
    this.iconImg.source = icon;
    this.limitLb.text = App.tr(17102, unlock);
    this.limitLb.visible = !open;
    this.jumpBtn.setAction(App.tr(17103), open, false);
    if (open) doubleDrop.labelJumpButton(this.jumpBtn);
    this.scope.tap(this.jumpBtn, () => doubleDrop.goTo(linked));
  }
}
