import { Component } from '../display/component';
import { TouchEvent, UIEvent } from '../events';
import type { Label } from '../text/label';
import type { PushButton } from './button';

/** A framed window with a title. Its close button sends `CLOSE`. */
export class Panel extends Component {
  declare titleDisplay?: Label;
  declare closeButton?: PushButton;

  #title = '';

  get title(): string {
    return this.#title;
  }
  set title(value: string) {
    this.#title = value;
    if (this.titleDisplay) this.titleDisplay.text = value;
  }

  protected override partsReady(): void {
    this.title = this.#title || (this.titleDisplay?.text ?? '');
    this.closeButton?.onPermanent(TouchEvent.TAP, () => this.emit(UIEvent.CLOSE), this);
  }
}
