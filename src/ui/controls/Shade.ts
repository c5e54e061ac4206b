import { classes, Rect, stage, UIEvent } from '../../engine';

declare module '../../engine/skin/components' {
  interface Components {
    Shade: Shade;
  }
}

/** Darkens the screen behind a window, including the areas beside the stage, where a map may extend. */
export class Shade extends Rect {
  constructor() {
    super();
    this.acceptsQuickTaps = true;
    this.onPermanent(UIEvent.ADDED, this.#observeStage, this);
    this.onPermanent(UIEvent.REMOVED, this.#stopObserving, this);
  }

  /** Whether it darkens anything. A transparent one only receives taps. */
  hasShade(): boolean {
    return this.fillAlpha > 0;
  }

  setShadeVisible(visible: boolean): void {
    this.visible = visible;
  }

  #observeStage(): void {
    stage.onPermanent(UIEvent.RESIZE, this.#fitWidth, this);
    this.#fitWidth();
  }

  #stopObserving(): void {
    stage.off(UIEvent.RESIZE, this.#fitWidth, this);
  }

  #fitWidth(): void {
    this.left = this.right = -stage.sideSpace;
  }
}

classes.add({ Shade });
