import { BaseUiView } from '../../core/views/BaseUiView';

/** A popup that belongs to a tab. Touches beside it reach the tab, and it stays below all other popups. */
export abstract class TabPopup extends BaseUiView {
  constructor() {
    super();
    this.touchThrough = true;
  }

  override addToParent(): void {
    super.addToParent();
    this.parent?.addChildAt(this, 0);
  }
}
