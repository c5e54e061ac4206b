import { ObjectPool } from '../../../core/ObjectPool';
import { Group } from '../../../engine';
import type { River } from './activity';
import { BOAT_Y, type Course, HIDDEN_Y, keyOf, type Thing } from './Course';
import type { DragonBoatGameItemRenderer } from './drift';
import { RIVER_SIZE, STRIP_COUNT, STRIP_HEIGHT } from './places';

const LOOP_HEIGHT = STRIP_HEIGHT * STRIP_COUNT;
/** Height of the repeated banks, so that they fill the picture at any offset. */
const BANKS_HEIGHT = LOOP_HEIGHT + 2 * STRIP_HEIGHT;

/** Returns all things in a section of the river. */
const thingsIn = (river: River = {}): Thing[] =>
  Object.entries(river).flatMap(([distance, lanes]) =>
    Object.entries(lanes)
      .filter(([, type]) => type)
      .map(([lane, type]) => ({ lane: Number(lane), distance: Number(distance), type })),
  );

/** Draws the river: the moving banks, and the things in the water. */
export class Stream {
  #course!: Course;
  #banks!: Group;
  /** Group of the things in the water. It moves with the river. */
  readonly #drift = new Group();
  readonly #things = new Map<string, DragonBoatGameItemRenderer>();

  /** Starts a new race, with the river behind everything else in the picture. */
  reset(course: Course, river: River | undefined, { grpBg, grpItem }: { grpBg: Group; grpItem: Group }): void {
    this.clear();
    this.#course = course;
    this.#banks = grpBg;
    grpItem.addChildAt(this.#drift, 0);
    this.addThings(river);
    this.flow();
  }

  /** Adds things. Those that are already there are replaced, or left unchanged with `keepsKnown`. */
  addThings(river?: River, { keepsKnown = false } = {}): void {
    for (const thing of thingsIn(river)) if (!keepsKnown || !this.#things.has(keyOf(thing))) this.#put(thing);
  }

  #put(thing: Thing): void {
    const key = keyOf(thing);
    this.#drop(key);
    const item = ObjectPool.pop<DragonBoatGameItemRenderer>('DragonBoatGameItemRenderer');
    item.lay(thing, this.#course.rate);
    this.#drift.addChildAt(item, 0);
    this.#things.set(key, item);
    this.#course.put(thing);
  }

  #drop(key: string): void {
    const item = this.#things.get(key);
    if (!item) return;
    this.#things.delete(key);
    item.removeFromParent();
    ObjectPool.push(item);
  }

  hit(place: Pick<Thing, 'lane' | 'distance'>): void {
    this.#things.get(keyOf(place))?.hit();
  }

  /** Removes things that are out of view. */
  removePassed(): void {
    for (const [key, { data }] of this.#things) if (this.#course.heightAt(data.distance) < HIDDEN_Y) this.#drop(key);
  }

  clear(): void {
    for (const key of this.#things.keys()) this.#drop(key);
  }

  /** Moves the river to the current distance. */
  flow(): void {
    const { at, rate } = this.#course;
    this.#drift.y = RIVER_SIZE.height - BOAT_Y + at * rate;
    this.#banks.y = RIVER_SIZE.height - BANKS_HEIGHT + ((at * rate) % LOOP_HEIGHT);
  }
}
