import type { Scope } from '../../core/scope';
import { clock, type Group, Image } from '../../engine';

const PICTURE = 'dt_img_zhujian_png';
const SLIP = { width: 60, height: 18 };
/** Slips per row of a pile, and the distances between slips and between rows. */
const ROW = { slips: 3, width: 62, height: 13 };
/** Maximum slips on a pile, so that it does not reach the question. In a full room, each stands for several players. */
const MAX_SLIPS = 51;
/** Horizontal centre of each pile. */
const PILE_CENTRES = [106, 330, 554];

const FALL_MS = 700;
/** The server sends new answers once a second, so their slips start to fall over this time. */
const SPREAD_MS = 900;
/** Slips of wrong answers start within `startsWithin` ms and fall `depth` pixels below the ground, behind the cards. */
const REMOVAL = { depth: 30, ms: 600, startsWithin: 300 };

interface Fall {
  slip: Image;
  from: number;
  distance: number;
  begins: number;
  ms: number;
  /** Whether the slip disappears at the end. */
  disappears: boolean;
}

/** Answers as slips of bamboo, which fall onto one pile for each choice. */
export class Slips {
  readonly #piles: Image[][] = PILE_CENTRES.map(() => []);
  readonly #unused: Image[] = [];
  #falls: Fall[] = [];
  #time = 0;

  constructor(private readonly ground: Group) {}

  open(scope: Scope): void {
    clock.animate(this.#move, this);
    scope.onEnd(() => {
      clock.stopAnimating(this.#move, this);
      this.clear();
    });
  }

  /** Adds slips until each pile shows how many players have chosen its answer. With `atRest`, they do not fall. */
  fill(counts: Record<number, number>, players: number, atRest = false): void {
    const playersPerSlip = Math.max(1, Math.ceil(players / MAX_SLIPS));
    const added = this.#piles.flatMap((pile, index) => {
      const missing = Math.min(MAX_SLIPS, Math.ceil((counts[index + 1] ?? 0) / playersPerSlip)) - pile.length;
      return Array.from({ length: Math.max(0, missing) }, () => this.#put(pile, index));
    });
    if (atRest) return;
    // The delays are mixed, so that the piles grow at the same time.
    for (const [index, slip] of added.entries())
      this.#drop(slip, -SLIP.height, slip.y + SLIP.height, {
        delay: ((index * 7) % added.length) * (SPREAD_MS / added.length),
      });
  }

  #put(pile: Image[], index: number): Image {
    const slip = this.#unused.pop() ?? this.ground.addChild(Object.assign(new Image(PICTURE), SLIP));
    const [row, column] = [Math.floor(pile.length / ROW.slips), pile.length % ROW.slips];
    const x = PILE_CENTRES[index]! + (column - 1.5) * ROW.width + (row % 2 ? 4 : -2);
    Object.assign(slip, { x, y: this.ground.height - SLIP.height - row * ROW.height, visible: true });
    pile.push(slip);
    return slip;
  }

  #drop(slip: Image, from: number, distance: number, { delay = 0, ms = FALL_MS, disappears = false } = {}): void {
    slip.y = from;
    this.#falls.push({ slip, from, distance, begins: this.#time + delay, ms, disappears });
  }

  /** Removes the slips of all other answers. */
  keepOnly(rightAnswer: number): void {
    for (const [index, pile] of this.#piles.entries()) {
      if (index === rightAnswer - 1) continue;
      const fallen = pile.splice(0);
      this.#falls = this.#falls.filter(({ slip }) => !fallen.includes(slip));
      for (const [at, slip] of fallen.entries())
        this.#drop(slip, slip.y, this.ground.height + REMOVAL.depth - slip.y, {
          delay: (REMOVAL.startsWithin * at) / fallen.length,
          ms: REMOVAL.ms,
          disappears: true,
        });
    }
  }

  clear(): void {
    for (const { slip, disappears } of this.#falls) if (disappears) this.#hide(slip);
    this.#falls = [];
    for (const pile of this.#piles) for (const slip of pile.splice(0)) this.#hide(slip);
  }

  #hide(slip: Image): void {
    slip.visible = false;
    this.#unused.push(slip);
  }

  #move(passed: number): void {
    this.#time += passed;
    let ended = false;
    for (const { slip, from, distance, begins, ms } of this.#falls) {
      const progress = (this.#time - begins) / ms;
      if (progress <= 0) continue;
      slip.y = from + distance * Math.min(1, progress * progress);
      ended ||= progress >= 1;
    }
    if (ended) this.#removeFinished();
  }

  #removeFinished(): void {
    const isOver = ({ begins, ms }: Fall) => this.#time - begins >= ms;
    for (const fall of this.#falls) if (fall.disappears && isOver(fall)) this.#hide(fall.slip);
    this.#falls = this.#falls.filter(fall => !isOver(fall));
  }
}
