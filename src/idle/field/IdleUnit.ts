import { Component, type Group } from '../../engine';
import type { IdleBattleView } from './IdleBattleView';

/** Types of units: the player's squads, the enemy's, and everything else. */
export const MINE = 1;
export const ENEMY = 2;
export const OTHER = 3;

let unitCount = 0;

/** Base class of everything on the idle battlefield. */
export class IdleUnit extends Component {
  /** The battlefield; `undefined` for the figures of a squad. */
  battle: IdleBattleView | undefined;
  /** Lower layers are drawn first. */
  layer = 1;
  type = OTHER;
  /** Order of creation. Of two units at the same height, the older one is drawn first. */
  readonly age = unitCount++;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = this.includeInLayout = false;
  }

  setBattle(battle: IdleBattleView): this {
    this.battle = battle;
    return this;
  }

  setLayer(layer: number): this {
    this.layer = layer;
    return this;
  }

  setType(type: number): this {
    this.type = type;
    return this;
  }

  pos(x = this.x, y = this.y): this {
    this.x = x;
    this.y = y;
    this.battle?.invalidateOrder();
    return this;
  }

  /** Called on every frame with the seconds that have passed on the battlefield. */
  update(_seconds: number): void {}

  close(): void {
    this.battle = undefined;
  }
}

/** Layer of effects, which are above all squads and not sorted by position. */
export const EFFECT_LAYER = 2;

/** Compares two units, so that nearer ones are drawn on top. */
const nearerLast = (a: IdleUnit, b: IdleUnit): number =>
  a.layer - b.layer || (a.layer < EFFECT_LAYER ? a.y - b.y : 0) || a.age - b.age;

/**
 * Draws the units of a group by distance, without reordering its children. The drawing order changes only when one unit
 * has passed another, because redrawing a screen costs more than all movement on it.
 */
export class Stack {
  #drawn: IdleUnit[] = [];

  constructor(private readonly group: Group) {}

  /** Called when a unit was added or removed, which resets the group's drawing order. */
  forget(): void {
    this.#drawn = [];
  }

  sort(units: readonly IdleUnit[]): void {
    const drawn = this.#drawn;
    if (drawn.length === units.length && drawn.every((unit, at) => !at || nearerLast(drawn[at - 1]!, unit) < 0)) return;
    this.#drawn = [...units].sort(nearerLast);
    this.group.stackAs(this.#drawn);
  }
}
