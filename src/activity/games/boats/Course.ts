/** Left and right limit of the boat's centre in pixels of the river's picture, and the number of lanes between them. */
export const [LEFT, RIGHT, LANES] = [185, 485, 5];
const LANE_WIDTH = (RIGHT - LEFT) / LANES;
/** Heights above the bottom of the picture: the boat's position, and the height below which things are out of view. */
export const [BOAT_Y, HIDDEN_Y] = [120, -100];

/** Share of the speed by which the client adjusts small differences to the server's distance without a visible jump. */
const CATCH_UP = 0.15;
/** Differences of more than this many seconds mean that the device was asleep. */
const FAR_S = 1.5;

export const laneOf = (x: number): number => Math.min(LANES - 1, Math.floor((x - LEFT) / LANE_WIDTH));
export const middleOf = (lane: number): number => LEFT + LANE_WIDTH * (lane + 0.5);

/** Returns the size of a thing. Types 1 and 2, logs and reefs, are smaller. */
export const sizeOf = (type: number): number => (type <= 2 ? 50 : 70);

/** A thing in the river. */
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

/**
 * Returns when a value that changes linearly is between two limits. The whole change lasts from 0 to 1. If the value
 * never is between them, the returned end is not after the start.
 */
function between(from: number, to: number, low: number, high: number): Span {
  if (from === to) return from > low && from < high ? [0, 1] : [1, 0];
  const [a, b] = [(low - from) / (to - from), (high - from) / (to - from)];
  return [Math.max(0, Math.min(a, b)), Math.min(1, Math.max(a, b))];
}

/**
 * Simulates the river that flows towards the boat. It does not depend on the frame rate: the hits follow only from the
 * elapsed time and the steering.
 */
export class Course {
  /** Distance covered in metres, and speed in metres per second. */
  at: number;
  #speed = 1;
  /** How many metres the server is ahead. */
  #owed = 0;
  #x: number;
  /** Things that the boat can still hit. */
  readonly #ahead = new Map<string, Thing>();

  /** `wait` is the time in ms before the river starts to flow. */
  constructor(
    private readonly boat: Boat,
    /** Pixels per metre. */
    readonly rate: number,
    { at = 0, x = (LEFT + RIGHT) / 2, wait = 0 } = {},
  ) {
    this.at = at;
    this.#x = x;
    this.wait = wait;
  }

  /** Remaining time before the river flows, in ms. */
  wait: number;

  get speed(): number {
    return this.#speed;
  }
  /** Sets the speed. A different speed means that the server has started the race, so it ends the countdown. */
  set speed(value: number) {
    if (!value || value === this.#speed) return;
    this.#speed = value;
    this.wait = 0;
  }

  put(thing: Thing): void {
    this.#ahead.set(keyOf(thing), thing);
  }

  /** Removes a thing that was hit or cleared away. Returns whether it was still there. */
  take(place: Pick<Thing, 'lane' | 'distance'>): boolean {
    return this.#ahead.delete(keyOf(place));
  }

  /** Adjusts the distance to the server's value. */
  follow(at: number): void {
    if (this.wait) return;
    this.#owed = at - this.at;
    // The device was asleep, so the distance jumps back. Things that have already left the picture cannot be hit again.
    if (this.#owed < -FAR_S * this.#speed) {
      this.at = at;
      this.#owed = 0;
    }
  }

  /** Advances the time while the boat is steered to `x`. Returns the things that it hit, in order. */
  advance(ms: number, x: number): Thing[] {
    const flowing = Math.max(0, ms - this.wait);
    this.wait = Math.max(0, this.wait - ms);
    const [at, from] = [this.at, this.#x];
    this.at += this.#distanceIn(flowing / 1000);
    this.#x = x;
    const hits: [when: number, Thing][] = [];
    for (const thing of this.#ahead.values()) {
      const when = this.#timeOfHit(thing, at, from);
      if (when !== undefined) hits.push([when, thing]);
      else if (this.heightAt(thing.distance) < HIDDEN_Y) this.take(thing);
    }
    const inOrder = hits.sort(([a], [b]) => a - b).map(([, thing]) => thing);
    for (const thing of inOrder) this.take(thing);
    return inOrder;
  }

  #distanceIn(seconds: number): number {
    const maxAdjustment = this.#speed * seconds * CATCH_UP;
    const isFar = this.#owed > FAR_S * this.#speed;
    const adjustment = isFar ? this.#owed : Math.max(-maxAdjustment, Math.min(maxAdjustment, this.#owed));
    this.#owed -= adjustment;
    return this.#speed * seconds + adjustment;
  }

  /** Returns how many pixels above the bottom of the picture a thing at this distance is. */
  heightAt(distance: number): number {
    return (distance - this.at) * this.rate + BOAT_Y;
  }

  /**
   * Returns when the boat hit a thing during the last step, from 0 to 1, or `undefined` if it did not. The step began
   * at `fromDistance` and `fromX`.
   */
  #timeOfHit({ lane, distance, type }: Thing, fromDistance: number, fromX: number): number | undefined {
    const { width, height } = this.boat;
    const gap = (distance - this.at) * this.rate;
    if (gap >= height) return undefined;
    const size = sizeOf(type);
    const reach = (size + width) / 2;
    const middle = middleOf(lane);
    const vertical = between((distance - fromDistance) * this.rate, gap, -size, height);
    const horizontal = between(fromX - middle, this.#x - middle, -reach, reach);
    const [first, last] = [Math.max(vertical[0], horizontal[0]), Math.min(vertical[1], horizontal[1])];
    return first < last ? first : undefined;
  }
}
