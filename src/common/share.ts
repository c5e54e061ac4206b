import type { Scope } from '../core/scope';
import { classes, type Display, type Group, TouchEvent } from '../engine';

const MENU = 'ChatShareView';
/** Space between the button and the menu above it. */
const GAP = 5;

/**
 * Lets a button share something in the chat. A menu of channels appears above the button until the player taps
 * elsewhere. `getMessage` is called at the tap, and returns the id of the template and its values.
 */
export function bindShareButton(
  scope: Scope,
  view: Group,
  button: Display,
  getMessage: () => [share: unknown, ...values: unknown[]],
) {
  // Without the chat module nothing can be shared.
  if (!classes.get(MENU)) button.visible = false;
  let menu: Display | undefined;
  const hide = () => {
    menu?.removeFromParent();
    menu = undefined;
  };
  scope.onEnd(hide);
  scope.listen(view, TouchEvent.TAP, hide);
  scope.tap(button, event => {
    event.stopPropagation();
    const wasOpen = Boolean(menu);
    hide();
    if (wasOpen) return;
    const opened: Display = classes.create(MENU, ...getMessage());
    menu = view.addChild(opened);
    const corner = button.localToStage(button.width, 0);
    const { x, y } = view.stageToLocal(corner.x, corner.y);
    Object.assign(opened, { x: Math.max(0, x - opened.width), y: y - opened.height - GAP });
  });
}
