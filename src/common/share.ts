import type { Scope } from '../core/scope';
import { classes, type Display, type Group, TouchEvent } from '../engine';

const MENU = 'ChatShareView';
/** Between a button and the menu over it. */
const GAP = 5;

/**
 * Lets a button share something to the chat: a menu of channels stands over it until the player taps elsewhere. What is
 * shared is the template's number and the values that fill it, as they are at the tap.
 */
export function shares(scope: Scope, view: Group, button: Display, what: () => [share: unknown, ...values: unknown[]]) {
  // Without the chat there is nobody to share it with.
  if (!classes.get(MENU)) button.visible = false;
  let menu: Display | undefined;
  const hide = () => {
    menu?.removeFromParent();
    menu = undefined;
  };
  scope.add(hide);
  scope.listen(view, TouchEvent.TAP, hide);
  scope.tap(button, event => {
    event.stopPropagation();
    const wasOpen = Boolean(menu);
    hide();
    if (wasOpen) return;
    const opened: Display = classes.create(MENU, ...what());
    menu = view.addChild(opened);
    const corner = button.localToStage(button.width, 0);
    const { x, y } = view.stageToLocal(corner.x, corner.y);
    Object.assign(opened, { x: Math.max(0, x - opened.width), y: y - opened.height - GAP });
  });
}
