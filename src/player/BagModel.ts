import { App } from '../core/App';
import { BaseModel } from '../core/base';
import { GameData } from '../core/GameData';
import type { KV } from '../core/GameUtils';
import { handIns } from '../core/handin';
import { ItemConfig, type ItemRow } from '../ui/items/ItemConfig';
import type { Held } from './AvatarModel';
import { BagConfig, PROPS, SHARDS } from './BagConfig';
import { BagEvent } from './BagEvent';

declare module '../core/UserData' {
  interface UserModels {
    bag: BagModel;
  }
}

/** How a count fills cells: how many of them, and what the last one holds (0 when it is full). */
export interface Quantity {
  g: number;
  min: number;
  pile: number;
}

export interface Stack {
  data: ItemRow;
  quantity: Quantity;
  /** Carries a new mark. */
  red: boolean;
}

const RESOURCES_END = 100;

/** The player's bag, and the road by which all holdings change. */
export class BagModel extends BaseModel {
  private propsData: Stack[] = [];
  private shardData: Stack[] = [];

  dealWithBagData({ il = [] }: { il?: Held[] }): void {
    this.propsData = [];
    this.shardData = [];
    for (const held of il) this.#listOf(held.i)?.push(this.#stack(held, false));
    for (const list of [this.propsData, this.shardData]) list.sort((a, b) => b.data.id - a.data.id);
  }

  #listOf(id: number): Stack[] | undefined {
    return { [PROPS]: this.propsData, [SHARDS]: this.shardData }[BagConfig.getItemCategory(id) ?? 0];
  }

  #stack({ i, c }: Held, red: boolean): Stack {
    const data = BagConfig.getItemMsg(i)!;
    return { data, quantity: this.dealWithItemData(c, data['pile']), red };
  }

  dealWithItemData(count: number, pile: number): Quantity {
    return { g: Math.ceil(count / pile), min: count % pile, pile };
  }

  sum({ g, min, pile }: Quantity): number {
    return min ? (g - 1) * pile + min : g * pile;
  }

  getPropsData(): Stack[] {
    return this.propsData;
  }

  getShardData(): Stack[] {
    return this.shardData;
  }

  // ---- counts ----------------------------------------------------------------------------------------------------

  /** Bag items from here; every other kind from the module that holds it. */
  getItemQuantity(id: number): number {
    const stack = this.#listOf(id)?.find(({ data }) => data.id === id);
    if (stack) return this.sum(stack.quantity);
    return id > 39_999 ? handIns.held(id) : 0;
  }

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

  /** Spreads an item-change push over the models that hold things, in the order of its members. */
  changeItem(body: Record<string, any>): void {
    for (const [member, value] of Object.entries(body)) {
      const change = Object.hasOwn(CHANGES, member) ? CHANGES[member] : undefined;
      if (change && value) change(value);
    }
    App.EventMgr.event(BagEvent.DAOJU_GX, body);
  }

  /** New totals of bag items. */
  dealWithNewMsg(entries: Held[]): void {
    for (const held of entries) {
      const list = this.#listOf(held.i);
      if (!list) continue;
      const index = list.findIndex(({ data }) => data.id === held.i);
      const before = index < 0 ? 0 : this.sum(list[index]!.quantity);
      const next = this.#stack(held, BagConfig.getItemMsg(held.i)!['new'] === 1 && held.c > before);
      if (index < 0 && held.c > 0) list.push(next);
      else if (index >= 0 && held.c > 0) list[index] = next;
      else if (index >= 0) list.splice(index, 1);
    }
    App.EventMgr.event(BagEvent.BAG_UPDATE);
  }

  closeNew(): void {
    for (const stack of this.propsData) stack.red = false;
    App.EventMgr.event(BagEvent.BAG_UPDATECITY);
  }

  get redPoint(): boolean {
    return this.propsData.some(({ red }) => red);
  }

  get shardRedPoint(): boolean {
    return this.shardData.some(({ data }) => ItemConfig.getItemCount(data.id) >= Number(data['param']));
  }

  // ---- tabs ------------------------------------------------------------------------------------------------------

  /** Tab types with their level and jump id. */
  #tabs(): number[][] {
    const text: string = GameData.config['item_init']?.['typeOpen']?.value ?? '';
    return text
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

const look = (field: string) => App.UserData.look(field);
const tell = (...names: string[]) => {
  for (const name of names) App.EventMgr.event(name);
};

/** A list of counted things takes new totals; with `drop`, those that are none any more leave it. */
function retotal(list: Held[], entries: Held[], drop: boolean): Held[] {
  const totals = new Map(list.map(held => [held.i, held]));
  for (const entry of entries) totals.set(entry.i, entry);
  return [...totals.values()].filter(({ c }) => !drop || c > 0);
}

const byId = (records: { id: number }[]) => Object.fromEntries(records.map(record => [record.id, record]));

/** What each member of the push changes. A model that is not there, or has not loaded, misses nothing: it loads it all. */
const CHANGES: Record<string, (value: any) => void> = {
  ue(entries: Held[]) {
    look('hero')?.updateEquips(entries);
    tell('EQUIP_COUNT_UPDATE');
  },
  uw(wares: object[]) {
    const guoqi = look('guoqi');
    guoqi?.guoqiData?.ws?.push(...wares);
    tell('GuoQi_UPDATEGQ');
    guoqi?.dealwithgqNum();
  },
  uh(heroes: object[]) {
    const hero = look('hero');
    hero?.hs?.push(...heroes);
    hero?.updateIllustrated();
    hero?.updateWearFates();
    tell('EQUIP_COUNT_UPDATE');
  },
  us(souls: { id: number }[]) {
    const hero = look('hero');
    if (hero) Object.assign((hero.ss_ ??= {}), byId(souls));
  },
  ui(entries: Held[]) {
    look('bag')?.dealWithNewMsg(entries);
  },
  uwf(fragments: Held[]) {
    const data = look('guoqi')?.guoqiData;
    if (data) data.ds = retotal(data.ds ?? [], fragments, true);
    tell('GuoQi_UPDATESP', 'GUOQI_RED');
  },
  uaf(artifacts: { id: number }[]) {
    const artifact = look('artifact');
    if (artifact) Object.assign((artifact.as_ ??= {}), byId(artifacts));
  },
  ur(entries: Held[]) {
    look('avatar')?.itemUpdatePush(entries);
  },
  htl(tools: object[]) {
    look('heroTool')?.htvs?.push(...tools);
    tell('EQUIP_COUNT_UPDATE');
  },
  uact(entries: Held[]) {
    look('avatar')?.itemUpdatePush(entries);
    look('activityDrop')?.updateActivityByServer({ uact: entries }, 2300);
  },
  ub(books: object[]) {
    look('book')?.updateDks(books);
    tell('EQUIP_COUNT_UPDATE');
  },
  usb(symbols: { id: number; tid: number }[]) {
    const symbol = look('symbol');
    if (!symbol) return;
    Object.assign((symbol.sbs ??= {}), byId(symbols));
    symbol.symbols = [...new Set([...(symbol.symbols ?? []), ...symbols.map(({ tid }) => tid)])];
  },
  usf(fragments: Held[]) {
    const symbol = look('symbol');
    if (symbol) symbol.fl = retotal(symbol.fl ?? [], fragments, false);
  },
};
