import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { CommEvent } from '../../core/CommEvent';
import { contributions } from '../../core/contributions';
import { setting } from '../../core/GameData';
import type { KV } from '../../core/kv';
import { ItemConfig } from '../../ui/items/ItemConfig';
import type { ItemTotal } from '../AvatarModel';
import { BagConfig, type BagRow, PROPS, SHARDS } from './BagConfig';
import { BagEvent } from './BagEvent';
import { applyItemChange, type ItemChange, withoutGaps } from './itemChanges';

/** Cells that an item fills: their number, the count in the last one (0 if it is full), and the maximum per cell. */
export interface Quantity {
  g: number;
  min: number;
  pile: number;
}

/** All copies of an item in the bag. They can fill several cells. */
export interface Stack {
  data: BagRow;
  quantity: Quantity;
  /** Whether the item is marked as new. */
  red: boolean;
}

/** Resources have lower ids. */
const RESOURCES_END = 100;
/** Ranges of ids. */
const BAG_ITEMS = [30_001, 39_998] as const;
const ARTIFACTS = [50_001, 54_999] as const;
/** Ids of equipment, talismans and their fragments, which other modules count. */
const IDS_OF_OTHER_MODULES = [
  [40_001, 44_999],
  [75_001, 76_999],
  [77_001, 78_999],
] as const;

const isIn = (id: number, [from, to]: readonly [number, number]): boolean => id >= from && id <= to;

/** The player's bag. All changes of items, resources and gear arrive here. */
export class BagModel extends BaseModel {
  #lists: Record<number, Stack[]> = { [PROPS]: [], [SHARDS]: [] };
  #stacks = new Map<number, Stack>();

  dealWithBagData({ il = [] }: { il?: ItemTotal[] }): void {
    this.#lists = { [PROPS]: [], [SHARDS]: [] };
    this.#stacks.clear();
    for (const { i, c } of il) this.#add(i, c, false);
    for (const list of Object.values(this.#lists)) list.sort((a, b) => b.data.id - a.data.id);
  }

  /** Adds an item. Types without a list belong to other modules. */
  #add(id: number, count: number, red: boolean): void {
    const data = BagConfig.getItemMsg(id);
    const list = data && this.#lists[data.category];
    if (!list) return;
    const stack = { data, quantity: this.dealWithItemData(count, data.pile), red };
    list.push(stack);
    this.#stacks.set(id, stack);
  }

  #remove(stack: Stack): void {
    const list = this.#lists[stack.data.category]!;
    list.splice(list.indexOf(stack), 1);
    this.#stacks.delete(stack.data.id);
  }

  dealWithItemData(count: number, pile: number): Quantity {
    return { g: Math.ceil(count / pile), min: count % pile, pile };
  }

  sum({ g, min, pile }: Quantity): number {
    return min ? (g - 1) * pile + min : g * pile;
  }

  getPropsData(): Stack[] {
    return this.#lists[PROPS]!;
  }

  getShardData(): Stack[] {
    return this.#lists[SHARDS]!;
  }

  // ---- counts ----------------------------------------------------------------------------------------------------

  /** Returns how many of an item can be spent; 0 for resources. Strengthened artifacts do not count. */
  getItemQuantity(id: number): number {
    if (isIn(id, BAG_ITEMS)) {
      const stack = this.#stacks.get(Number(id));
      return stack ? this.sum(stack.quantity) : 0;
    }
    if (isIn(id, ARTIFACTS)) return App.UserData.artifact.getAllCount(id, 0);
    return IDS_OF_OTHER_MODULES.some(range => isIn(id, range)) ? contributions.held(Number(id)) : 0;
  }

  /** Returns how many of an item or a resource can be spent. */
  getItemCount(id: number): number {
    return id < RESOURCES_END ? App.UserData.avatar.getResourceCount(id) : this.getItemQuantity(id);
  }

  canConsume(pairs: readonly KV[]): boolean {
    return pairs.every(({ k, v }) => this.canConsume1(k, v));
  }

  canConsume1(id: number, count: number): boolean {
    return this.getItemCount(id) >= count;
  }

  // ---- changes ---------------------------------------------------------------------------------------------------

  /** Applies a push of the server. A module that fails does not affect the others. */
  changeItem(body: ItemChange): void {
    const change = withoutGaps(body);
    applyItemChange(change);
    App.EventMgr.event(CommEvent.DAOJU_GX, change);
  }

  /** Applies new totals of the bag's items. */
  dealWithNewMsg(entries: ItemTotal[]): void {
    for (const { i, c } of entries) this.#setCount(i, c);
    App.EventMgr.event(BagEvent.BAG_UPDATE);
  }

  #setCount(id: number, count: number): void {
    const stack = this.#stacks.get(id);
    const isNew = BagConfig.getItemMsg(id)?.['new'] === 1;
    if (!stack) {
      if (count > 0) this.#add(id, count, isNew);
    } else if (count > 0) {
      stack.red = isNew && count > this.sum(stack.quantity);
      stack.quantity = this.dealWithItemData(count, stack.quantity.pile);
    } else this.#remove(stack);
  }

  closeNew(): void {
    for (const stack of this.getPropsData()) stack.red = false;
    App.EventMgr.event(BagEvent.BAG_UPDATECITY);
  }

  get redPoint(): boolean {
    return this.getPropsData().some(({ red }) => red);
  }

  /** Whether the player has enough shards for a general. `param` is how many he needs. */
  get shardRedPoint(): boolean {
    return this.getShardData().some(({ data }) => ItemConfig.getItemCount(data.id) >= Number(data.param));
  }

  // ---- tabs ------------------------------------------------------------------------------------------------------

  /** Returns for each tab its type, the level that opens it, and the jump to a source of its items. */
  #tabs(): number[][] {
    return setting('item_init', 'typeOpen')
      .split(';')
      .filter(Boolean)
      .map(entry => entry.split(/[:,]/).map(Number));
  }

  getOpenLv(): number[] {
    return this.#tabs().map(([, level = 0]) => level);
  }

  getjumpid(type: number): number {
    return this.#tabs().find(([tab]) => tab === type)?.[2] ?? 0;
  }
}
