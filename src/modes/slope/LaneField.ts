import { ObjectPool } from '../../core/ObjectPool';
import type { Scope } from '../../core/scope';
import { classes, type Display, type Group, stopTweens, tween } from '../../engine';
import { changbanpo, rule } from './mode';
import type { RoadObject, Squad } from './types';
import { ChangbanpoEventItem, ChangbanpoGameItem } from './units';

classes.add({ ChangbanpoGameItem, ChangbanpoEventItem });

const CAMPS = [1, 2] as const;
/** Offset of the second camp's row numbers. */
const SECOND_CAMP_OFFSET = 2;
const WHIRLWIND = 2;
/** The time for a step is calculated as if the map's height were this many pixels less. */
const MARGIN = 20;

const keyOf = ({ x, y }: RoadObject): string => `${x}_${y}`;

/** Squads and objects on the three roads. The player's own camp always marches upwards. */
export class LaneField {
  readonly #squads = new Map<number, ChangbanpoGameItem>();
  readonly #objects = new Map<string, ChangbanpoEventItem>();

  constructor(
    scope: Scope,
    private readonly map: Group,
    private readonly fights: Group,
    /** Centres of the roads. */
    private readonly roads: readonly number[],
  ) {
    scope.onEnd(() => this.#clear());
  }

  #clear(): void {
    for (const group of [this.map, this.fights]) for (const item of [...group.children]) this.#drop(item);
    this.#squads.clear();
    this.#objects.clear();
  }

  #drop(item: Display): void {
    stopTweens(item);
    item.removeFromParent();
    ObjectPool.push(item);
  }

  // ---- places ------------------------------------------------------------------------------------------------------

  get #rows(): number {
    return Number(rule('runningNumber')) || 1;
  }

  /** Whether the player is in the first camp. */
  get #isFirst(): boolean {
    return changbanpo.data.bc !== 2;
  }

  /** Returns the vertical position of a camp's squad in a row. */
  #squadY(camp: number, row: number): number {
    const { height } = this.map;
    const steps = camp === 1 ? row : row - SECOND_CAMP_OFFSET;
    const place = this.#isFirst ? this.#rows - steps : steps + (camp === 1 ? 1 : 0);
    return (place * height) / this.#rows;
  }

  getGameitemY(row: number): number {
    return this.#squadY(this.#isFirst ? 1 : 2, row);
  }

  getEventtemY(row: number): number {
    return ((this.#isFirst ? this.#rows - row + 1 : row - 1) * this.map.height) / this.#rows;
  }

  getMoveTime(from: number, to: number): number {
    return (Math.abs(from - to) / ((this.map.height - MARGIN) / this.#rows)) * Number(rule('heroMove2'));
  }

  /** Returns the centre of a road. Here `lane` counts from 0, but from 1 in fights and objects. */
  #roadX(lane: number): number {
    return this.roads[Math.min(Math.max(lane, 0), this.roads.length - 1)]!;
  }

  // ---- squads ------------------------------------------------------------------------------------------------------

  getItem(id: number): ChangbanpoGameItem | undefined {
    return this.#squads.get(id);
  }

  /** Places new squads, lets known ones march on, and removes those that are gone. */
  updataCoure(): void {
    const seen = new Set<number>();
    for (const camp of CAMPS) {
      for (const [lane, { pvo }] of Object.entries(changbanpo.data.coures[camp]?.rvo ?? {})) {
        for (const [row, squad] of Object.entries(pvo ?? {})) {
          if (!squad || seen.has(squad.aid)) continue;
          seen.add(squad.aid);
          this.#show(squad, camp, Number(lane), Number(row));
        }
      }
    }
    for (const [id, item] of this.#squads) {
      if (seen.has(id)) continue;
      this.#squads.delete(id);
      this.#drop(item);
    }
    this.#order();
  }

  #show(squad: Squad, camp: number, lane: number, row: number): void {
    const [x, y] = [this.#roadX(lane), this.#squadY(camp, row)];
    let existing = this.#squads.get(squad.aid);
    // A beaten squad may have started again on another road.
    if (existing && existing.x !== x) {
      this.#drop(existing);
      existing = undefined;
    }
    const item = existing ?? this.#put<ChangbanpoGameItem>('ChangbanpoGameItem', this.map, x, y);
    item.own = camp === changbanpo.data.bc;
    item.data = squad;
    this.#squads.set(squad.aid, item);
    if (!existing) return;
    stopTweens(item);
    const ms = this.getMoveTime(item.y, y);
    if (ms) tween(item).to({ y }, ms);
  }

  #put<T extends Display>(name: string, group: Group, x: number, y: number): T {
    const item = ObjectPool.pop<T>(name);
    Object.assign(item, { x, y });
    return group.addChild(item);
  }

  /** Sorts figures by depth. Those with a badge are drawn over all others. */
  #order(): void {
    const height = (item: Display) =>
      item.y + (item instanceof ChangbanpoGameItem && item.data?.mk ? this.map.height : 0);
    const items = [...this.map.children].sort((a, b) => height(a) - height(b));
    for (const [index, item] of items.entries())
      if (this.map.getChildIndex(item) !== index) this.map.setChildIndex(item, index);
  }

  // ---- fights and objects -----------------------------------------------------------------------------------------

  /** Shows fights between squads. Only the lane and row are known, not the players. */
  updataFight(cells: Record<string, number>): void {
    for (const [lane, row] of Object.entries(cells)) {
      const item = this.#putSquad(this.fights, Number(lane), row);
      item.showZD(() => this.#drop(item));
    }
  }

  #putSquad(group: Group, lane: number, row: number): ChangbanpoGameItem {
    return this.#put<ChangbanpoGameItem>('ChangbanpoGameItem', group, this.#roadX(lane - 1), this.getGameitemY(row));
  }

  updataEvent(): void {
    for (const item of this.#objects.values()) this.#drop(item);
    this.#objects.clear();
    for (const object of changbanpo.data.events) {
      const y = this.getEventtemY(object.y);
      const item = this.#put<ChangbanpoEventItem>('ChangbanpoEventItem', this.map, this.#roadX(object.x - 1), y);
      item.data = object;
      this.#objects.set(keyOf(object), item);
    }
  }

  updataEventChange(used: readonly RoadObject[]): void {
    for (const object of used) {
      this.#objects.get(keyOf(object))?.showTx();
      this.#objects.delete(keyOf(object));
      if (object.tid === WHIRLWIND) this.showLjfTx(object);
    }
  }

  /** Shows a squad that the whirlwind carries off. */
  showLjfTx({ x, y }: RoadObject): void {
    const item = this.#putSquad(this.map, x, y);
    item.showXZ(() => this.#drop(item));
  }
}
