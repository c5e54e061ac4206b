import type { Scope } from '../../core/scope';
import { type Component, type Display, Finger, type Group, stage, TouchEvent } from '../../engine';

/** Distance between two cards, and how much smaller each further one is. */
const PITCH = 88;
const SHRINK = 0.1;
const SNAP_MS = 200;
/** Alpha of the shade over the selected card, over its neighbours, and over all others. */
const SHADES = [0, 0.5, 0.6];

interface Place extends Component {
  rectBg: Display;
}

/** A row of cards, with the selected one in the centre and in front. A swipe moves it by one card at most. */
export class Carousel<P extends Place = Place> {
  #places: P[] = [];
  #chosen = 0;
  /** Position of the row in cards. It is a whole number, except during touches and animations. */
  at = 0;
  #from = 0;

  constructor(
    private readonly scope: Scope,
    private readonly holder: Group,
    private readonly choose: (index: number) => void,
  ) {
    const moved = ({ stageX, touchId }: TouchEvent) => {
      const pull = this.#from - stageX;
      const { touches } = stage;
      if (Math.abs(pull) < touches.touchSlop || !touches.claim(touchId, this)) return;
      const way = Math.max(-1, Math.min(1, pull / PITCH));
      this.at = this.#within(this.#chosen + way);
      this.#lay();
    };
    const lifted = (event: TouchEvent) => {
      moved(event);
      if (this.at !== this.#chosen) this.show(this.#chosen + Math.trunc(this.at - this.#chosen));
    };
    const finger = new Finger(holder, moved, lifted);
    scope.listen(holder, TouchEvent.BEGIN, event => {
      this.#from = (event as TouchEvent).stageX;
      finger.follow(event as TouchEvent);
    });
    scope.add(() => {
      finger.letGo();
      holder.removeChildren();
    });
  }

  #within(at: number): number {
    return Math.max(0, Math.min(this.#places.length - 1, at));
  }

  /** Replaces the cards, and shows one of them at once. */
  fill(places: P[], chosen: number): void {
    this.#places = places;
    this.#chosen = this.at = this.#within(chosen);
    this.#lay();
  }

  /** Moves to a card. */
  show(index: number): void {
    const next = this.#within(index);
    const changed = next !== this.#chosen;
    this.#chosen = next;
    void this.scope.tween(this, { onStep: () => this.#lay() }).to({ at: next }, SNAP_MS, 'sineInOut');
    if (changed) this.choose(next);
  }

  #lay(): void {
    const { width, height } = this.holder;
    const far = (index: number): number => Math.abs(index - this.at);
    for (const [index, place] of this.#places.entries()) {
      place.scale = Math.max(0.1, 1 - far(index) * SHRINK);
      place.x = width / 2 + (index - this.at) * PITCH - (place.width * place.scaleX) / 2;
      place.y = (height - place.height * place.scaleY) / 2;
      place.rectBg.alpha = SHADES[Math.min(2, Math.round(far(index)))]!;
    }
    const stack = [...this.#places].sort((a, b) => a.scaleX - b.scaleX);
    for (const place of stack) this.holder.addChild(place);
  }
}
