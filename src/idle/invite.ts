import type { Scope } from '../core/scope';
import { classes, type Display, type Group } from '../engine';

/** A part of a screen that another module brings. */
export interface Guest extends Display {
  open?(): void;
  close?(): void;
  /** Leaves word with the server when the screen closes. */
  send?(): void;
  subscribeId?: string;
}

/** Has another module's part in its place as long as the scope is open; nothing where there is no such module yet. */
export function invite(scope: Scope, place: Group, name: string): Guest | undefined {
  if (!classes.get(name)) return undefined;
  if (!place.numChildren) place.addChild(classes.create(name) as Guest);
  const guest = place.getChildAt(0) as Guest;
  guest.open?.();
  scope.add(() => {
    guest.send?.();
    guest.close?.();
  });
  return guest;
}
