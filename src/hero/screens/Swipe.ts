import type { Scope } from '../../core/scope';
import { type Display, Finger, stage, TouchEvent } from '../../engine';

/** Share of the width that a swipe has to cross. */
const MIN_SWIPE = 0.25;
const BACK_MS = 160;

/** Calls `turn` when the player swipes the picture of a general: 1 for the next general, -1 for the previous one. */
export class Swipe {
  #startX = 0;

  constructor(scope: Scope, area: Display, picture: Display, turn: (step: number) => void) {
    const offsetOf = ({ stageX }: TouchEvent) => stageX - this.#startX;
    const onMove = (event: TouchEvent) => {
      const offset = offsetOf(event);
      const { touches } = stage;
      if (Math.abs(offset) < touches.touchSlop || !touches.claim(event.touchId, this)) return;
      picture.horizontalCenter = offset / 2;
    };
    const onLift = (event: TouchEvent) => {
      const offset = offsetOf(event);
      scope.tween(picture).to({ horizontalCenter: 0 }, BACK_MS, 'sineInOut');
      if (Math.abs(offset) >= area.width * MIN_SWIPE) turn(offset < 0 ? 1 : -1);
    };
    const finger = new Finger(area, onMove, onLift);
    scope.listen(area, TouchEvent.BEGIN, event => {
      this.#startX = (event as TouchEvent).stageX;
      finger.follow(event as TouchEvent);
    });
    scope.onEnd(() => {
      finger.letGo();
      picture.horizontalCenter = 0;
    });
  }
}
