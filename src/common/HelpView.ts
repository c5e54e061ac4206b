import { parseMarkup, UIEvent } from '../engine';
import { DialogView, withSkin } from '../ui';

/** Both fields are markup. */
export interface HelpFormData {
  title?: string;
  describ?: string;
}

const MAX_HEIGHT = 636;
/** Height of the frame and the title around the text. */
const FRAME = 115;

/** The rules of a screen. Long ones scroll by pages. */
export class HelpView extends withSkin(DialogView, 'HelpSkin') {
  protected override readonly dialog = { shade: 'bg' };

  override open({ title = '', describ = '' }: HelpFormData = {}): void {
    super.open();
    this.titleLabel.textFlow = parseMarkup(title);
    this.descLabel.textFlow = parseMarkup(describ);
    this.#fitHeight();
    this.scope.tap(this.upArrow, this.doUpArrow, this);
    this.scope.tap(this.downArrow, this.doDownArrow, this);
    this.scope.listen(this.scroller, UIEvent.CHANGE, this.endScroller, this);
  }

  #fitHeight(): void {
    const textHeight = this.descLabel.y + this.descLabel.height;
    const height = Math.min(textHeight, MAX_HEIGHT);
    this.scroller.height = height;
    this.scroller.scrollPolicyV = textHeight > MAX_HEIGHT ? 'on' : 'off';
    this.descbg.height = height + FRAME;
    this.endScroller();
  }

  /** Shows an arrow where more text is hidden. */
  endScroller(): void {
    const { scrollV, contentHeight } = this.content;
    this.upArrow.visible = scrollV > 0;
    this.downArrow.visible = contentHeight > scrollV + this.scroller.height;
  }

  doUpArrow(): void {
    this.#scrollBy(-this.scroller.height);
  }

  doDownArrow(): void {
    this.#scrollBy(this.scroller.height);
  }

  #scrollBy(distance: number): void {
    const last = this.content.contentHeight - this.scroller.height;
    this.scroller.stopAnimation();
    this.content.scrollV = Math.max(0, Math.min(this.content.scrollV + distance, last));
    this.endScroller();
  }
}
