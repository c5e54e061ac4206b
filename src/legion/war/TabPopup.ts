import { BaseUiView } from '../../core/views/BaseUiView';

/** Stands over a tab like a part of it: it leaves touches beside it alone, and lies under all other popups. */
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
