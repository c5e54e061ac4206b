import type { Scope } from '../../core/scope';
import { type Component, type Display, Finger, type Group, stage, TouchEvent } from '../../engine';

/** Distance between two cards, and how much smaller each further one is. */
const PITCH = 88;
const SHRINK = 0.1;
const SNAP_MS = 200;
/** Alpha of the shade over the selected card, over its neighbours, and over all others. */
const SHADES = [0, 0.5, 0.6];

interface CarouselCard extends Component {
  rectBg: Display;
}

/** A row of cards, with the selected one in the centre and in front. A swipe moves it by one card at most. */
export class Carousel<P extends CarouselCard = CarouselCard> {
  #cards: P[] = [];
  #selected = 0;
  /** Index of the card in the centre. During touches and animations it has a fraction. */
  at = 0;
  #startX = 0;

  constructor(
    private readonly scope: Scope,
    private readonly holder: Group,
    private readonly onSelect: (index: number) => void,
  ) {
    const moved = ({ stageX, touchId }: TouchEvent) => {
      const dragged = this.#startX - stageX;
      const { touches } = stage;
      if (Math.abs(dragged) < touches.touchSlop || !touches.claim(touchId, this)) return;
      const offset = Math.max(-1, Math.min(1, dragged / PITCH));
      this.at = this.#clamp(this.#selected + offset);
      this.#layOut();
    };
    const released = (event: TouchEvent) => {
      moved(event);
      // If the swipe was shorter than `PITCH`, the row returns to the selected card.
      if (this.at !== this.#selected) this.show(this.#selected + Math.trunc(this.at - this.#selected));
    };
    const finger = new Finger(holder, moved, released);
    scope.listen(holder, TouchEvent.BEGIN, event => {
      this.#startX = (event as TouchEvent).stageX;
      finger.follow(event as TouchEvent);
    });
    scope.onEnd(() => {
      finger.letGo();
      holder.removeChildren();
    });
  }

  #clamp(at: number): number {
    return Math.max(0, Math.min(this.#cards.length - 1, at));
  }

  /** Replaces the cards, and shows one of them at once. */
  fill(cards: P[], chosen: number): void {
    this.#cards = cards;
    this.#selected = this.at = this.#clamp(chosen);
    this.#layOut();
  }

  /** Moves to a card. */
  show(index: number): void {
    const next = this.#clamp(index);
    const changed = next !== this.#selected;
    this.#selected = next;
    void this.scope.tween(this, { onStep: () => this.#layOut() }).to({ at: next }, SNAP_MS, 'sineInOut');
    if (changed) this.onSelect(next);
  }

  #layOut(): void {
    const { width, height } = this.holder;
    const distance = (index: number): number => Math.abs(index - this.at);
    for (const [index, card] of this.#cards.entries()) {
      card.scale = Math.max(0.1, 1 - distance(index) * SHRINK);
      card.x = width / 2 + (index - this.at) * PITCH - (card.width * card.scaleX) / 2;
      card.y = (height - card.height * card.scaleY) / 2;
      card.rectBg.alpha = SHADES[Math.min(2, Math.round(distance(index)))]!;
    }
    const stack = [...this.#cards].sort((a, b) => a.scaleX - b.scaleX);
    for (const card of stack) this.holder.addChild(card);
  }
}
