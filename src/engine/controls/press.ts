import type { Display } from '../display/display';
import { TouchEvent } from '../events';

/** Scale of a pressed object. */
const PRESSED_SCALE = 0.9;

function shrink({ currentTarget: target }: TouchEvent): void {
  if (target.enabled === false) return;
  target.scaleX = PRESSED_SCALE * Math.sign(target.scaleX);
  target.scaleY = PRESSED_SCALE * Math.sign(target.scaleY);
}

function restore({ currentTarget: target, type, touchId, stageX, stageY }: TouchEvent): void {
  target.scaleX = Math.sign(target.scaleX);
  target.scaleY = Math.sign(target.scaleY);
  // A layout pass during the press has placed the smaller box, for example lower at the bottom of the screen.
  target.parent?.invalidate();
  // A finger that slipped off the button still counts as a tap.
  if (type === TouchEvent.RELEASE_OUTSIDE) target.bubble(new TouchEvent(TouchEvent.TAP, touchId, stageX, stageY));
}

/** Calls back when a finger presses or releases a control. */
export function watchPress(control: Display, changed: (pressed: boolean) => void): void {
  control.onPermanent(TouchEvent.BEGIN, () => changed(true), control);
  for (const type of [TouchEvent.TAP, TouchEvent.RELEASE_OUTSIDE, TouchEvent.CANCEL, TouchEvent.END])
    control.onPermanent(type, () => changed(false), control);
}

/** Adds the press effect to an object, or removes it. Mirrored objects stay mirrored. */
export function setPressEffect(target: Display, on = true): void {
  const method = on ? 'on' : 'off';
  target[method](TouchEvent.BEGIN, shrink, setPressEffect);
  target[method](TouchEvent.END, restore, setPressEffect);
  target[method](TouchEvent.RELEASE_OUTSIDE, restore, setPressEffect);
  target[method](TouchEvent.CANCEL, restore, setPressEffect);
}
