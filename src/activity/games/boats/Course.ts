/** Across the picture of a race, in its pixels: where the middle of a boat can be, and how many lanes that makes. */
export const [LEFT, RIGHT, LANES] = [185, 485, 5];
const LANE = (RIGHT - LEFT) / LANES;
/** So high over the picture's foot lies what is level with the boat; below the other line nothing is seen any more. */
export const [LINE, GONE] = [120, -100];

/** Server and client count the same seconds: a small difference is made up for at this share of the speed, unseen. */
const CATCH_UP = 0.15;
/** One of more than this is no jitter: the phone slept. */
const FAR_S = 1.5;

export const laneOf = (x: number): number => Math.min(LANES - 1, Math.floor((x - LEFT) / LANE));
export const middleOf = (lane: number): number => LEFT + LANE * (lane + 0.5);

/** Small things, and large ones. */
export const sizeOf = (type: number): number => (type <= 2 ? 50 : 70);

/** Something that lies in the river. */
export interface Thing {
  lane: number;
  distance: number;
  type: number;
}

export const keyOf = ({ lane, distance }: Pick<Thing, 'lane' | 'distance'>): string => `${lane}_${distance}`;

interface Boat {
  width: number;
  height: number;
}

type Span = [from: number, to: number];

/** From when to when a value that changes steadily lies between two others; the whole change lasts from 0 to 1. */
function between(from: number, to: number, low: number, high: number): Span {
  if (from === to) return from > low && from < high ? [0, 1] : [1, 0];
  const [a, b] = [(low - from) / (to - from), (high - from) / (to - from)];
  return [Math.max(0, Math.min(a, b)), Math.min(1, Math.max(a, b))];
}

/**
 * The river as it comes towards a boat. It knows no frames: what a boat runs into on its way depends on the time that
 * passes and on where it is steered meanwhile, in however many steps.
 */
export class Course {
  /** Metres that lie behind the boat, and how many it makes in a second. */
  at: number;
  #speed = 1;
  /** By how far the server is ahead. */
  #owed = 0;
  #x: number;
  /** Whatever can still be hit. */
  readonly #ahead = new Map<string, Thing>();

  /** It lies still for a while first. */
  constructor(
    private readonly boat: Boat,
    /** Pixels of a metre. */
    readonly rate: number,
    { at = 0, x = (LEFT + RIGHT) / 2, wait = 0 } = {},
  ) {
    this.at = at;
    this.#x = x;
    this.wait = wait;
  }

  /** Milliseconds until it flows. */
  wait: number;

  get speed(): number {
    return this.#speed;
  }
  /** Another speed sets it flowing. */
  set speed(value: number) {
    if (!value || value === this.#speed) return;
    this.#speed = value;
    this.wait = 0;
  }

  put(thing: Thing): void {
    this.#ahead.set(keyOf(thing), thing);
  }

  /** Takes out what was hit or cleared away; answers whether it was still there. */
  take(place: Pick<Thing, 'lane' | 'distance'>): boolean {
    return this.#ahead.delete(keyOf(place));
  }

  /** The server says how far the boat is. */
  follow(at: number): void {
    if (this.wait) return;
    this.#owed = at - this.at;
    // Back again: what the boat has passed, it has passed.
    if (this.#owed < -FAR_S * this.#speed) {
      this.at = at;
      this.#owed = 0;
    }
  }

  /** Time passes, and the boat is steered to x meanwhile. Answers what it ran into, one after the other. */
  pass(ms: number, x: number): Thing[] {
    const flowing = Math.max(0, ms - this.wait);
    this.wait = Math.max(0, this.wait - ms);
    const [at, from] = [this.at, this.#x];
    this.at += this.#way(flowing / 1000);
    this.#x = x;
    const hits: [when: number, Thing][] = [];
    for (const thing of this.#ahead.values()) {
      const when = this.#meets(thing, at, from);
      if (when !== undefined) hits.push([when, thing]);
      else if (this.above(thing.distance) < GONE) this.take(thing);
    }
    const inOrder = hits.sort(([a], [b]) => a - b).map(([, thing]) => thing);
    for (const thing of inOrder) this.take(thing);
    return inOrder;
  }

  #way(seconds: number): number {
    const most = this.#speed * seconds * CATCH_UP;
    const isFar = this.#owed > FAR_S * this.#speed;
    const made = isFar ? this.#owed : Math.max(-most, Math.min(most, this.#owed));
    this.#owed -= made;
    return this.#speed * seconds + made;
  }

  /** How high something stands over the foot of the picture. */
  above(distance: number): number {
    return (distance - this.at) * this.rate + LINE;
  }

  /** When on its last way, from 0 to 1, the boat met something; nothing if it did not. */
  #meets({ lane, distance, type }: Thing, at: number, x: number): number | undefined {
    const { width, height } = this.boat;
    const now = (distance - this.at) * this.rate;
    if (now >= height) return undefined;
    const size = sizeOf(type);
    const reach = (size + width) / 2;
    const middle = middleOf(lane);
    const level = between((distance - at) * this.rate, now, -size, height);
    const aside = between(x - middle, this.#x - middle, -reach, reach);
    const [first, last] = [Math.max(level[0], aside[0]), Math.min(level[1], aside[1])];
    return first < last ? first : undefined;
  }
}
