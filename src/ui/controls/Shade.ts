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
    this.wire(UIEvent.ADDED, this.#follow, this);
    this.wire(UIEvent.REMOVED, this.#leave, this);
  }

  #follow(): void {
    stage.wire(UIEvent.RESIZE, this.#reach, this);
    this.#reach();
  }

  #leave(): void {
    stage.off(UIEvent.RESIZE, this.#reach, this);
  }

  #reach(): void {
    this.left = this.right = -stage.beside;
  }
}

classes.add({ Shade });
