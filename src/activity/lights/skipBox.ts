import type { Scope } from '../../core/scope';
import { type CheckBox, UIEvent } from '../../engine';

/** Binds a box that skips an animation. The player's choice stays when the screen closes. */
export function bindSkipBox(scope: Scope, box: CheckBox, model: { isSkip: boolean }): void {
  box.selected = model.isSkip;
  scope.listen(box, UIEvent.CHANGE, () => {
    model.isSkip = box.selected;
  });
}
