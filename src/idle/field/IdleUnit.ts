import { Component, type Group } from '../../engine';
import type { IdleBattleView } from './IdleBattleView';

/** Kinds of units: the player's squads, the enemy's, and all else. */
export const MINE = 1;
export const ENEMY = 2;
const OTHER = 3;

let born = 0;

/** Whatever stands on the idle field. */
export class IdleUnit extends Component {
  /** The field that it stands on; the figures of a squad have none. */
  battle: IdleBattleView | undefined;
  /** Lower layers are drawn first. */
  layer = 1;
  type = OTHER;
  /** Of two that stand on one line, the older is drawn first. */
  readonly age = born++;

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

  /** A frame has passed, in seconds of the field's time. */
  update(_seconds: number): void {}

  close(): void {
    this.battle = undefined;
  }
}

/** The layer of what flies and flashes over all squads, in no order of its own. */
export const ABOVE = 2;

/** What is nearer to the player hides what is farther away. */
const nearerLast = (a: IdleUnit, b: IdleUnit): number =>
  a.layer - b.layer || (a.layer < ABOVE ? a.y - b.y : 0) || a.age - b.age;

/**
 * Draws the units of a group in their order. They keep the places in which they came; and what is drawn changes only where
 * somebody has passed another: to draw a screen anew costs more than all that moves on it.
 */
export class Stack {
  #drawn: IdleUnit[] = [];

  constructor(private readonly group: Group) {}

  /** Somebody came or went: the group has forgotten its order. */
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
