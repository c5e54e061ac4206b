import { report } from '../engine/report';
import { type EventName, GameEvent } from './EventMgr';

/**
 * Tables that an early module declares and later ones fill through their manifests. A missing row means "not red, nothing
 * owned, closed": the early screens run without the modules that they speak of.
 */
export interface RedRule {
  /** Events after which the dot may have changed. */
  on: EventName[];
  test: () => unknown;
}

export interface Holding {
  /** Item ids from the first to the last belong to this module. */
  from: number;
  to: number;
  count: (id: number) => number;
}

/**
 * Where a jump id of tables, links and buttons leads: to a view, or to what a call opens. The caller's own arguments
 * follow those given here.
 */
export interface Jump {
  /** Systems that have to be open; each that is not says so. */
  systems?: number[];
  /** Entrance of timed activities that has to be open. */
  activity?: string;
  /** Scene that comes to the front first. */
  scene?: number;
  view?: number;
  args?: unknown[];
  run?: (...args: any[]) => unknown;
  /** Where closing what lay above has taken the target with it, it is tried again after so many milliseconds. */
  againAfter?: number;
}

/** What a module hands in. A module that declares a further table adds it to this type. */
export interface HandIns {
  /** Red dots by system id, or by a name of their own. */
  reds?: Record<string, RedRule>;
  holdings?: Holding[];
  /** How far the player is, by the conditions that the unlock table names beside level and day. */
  progress?: Record<number, () => number>;
  jumps?: Record<number, Jump>;
  /** Whether a module frees a picture itself, in its own time: nobody else does. */
  ownPictures?: (name: string) => boolean;
}

/** Asks another module something. One that fails is logged by its name, and takes nothing else with it. */
export function safely<T>(name: string, ask: () => T, otherwise: T): T {
  try {
    return ask();
  } catch (error) {
    report(name, error);
    return otherwise;
  }
}

type Row<T> = T extends readonly (infer R)[] ? R : T;
type Keyed<T> = T extends { [key: number]: infer V } ? V : never;

class HandInTables {
  readonly reds = new Map<string, RedRule>();
  readonly jumps = new Map<number, Jump>();
  #handed: HandIns[] = [];
  #rows = new Map<keyof HandIns, unknown[]>();
  #keyed = new Map<keyof HandIns, Record<number, unknown>>();

  take(handed: HandIns): void {
    this.#handed.push(handed);
    this.#rows.clear();
    this.#keyed.clear();
    for (const [key, rule] of Object.entries(handed.reds ?? {})) this.reds.set(key, rule);
    for (const [id, jump] of Object.entries(handed.jumps ?? {})) this.jumps.set(Number(id), jump);
  }

  /** All rows of one table, in the order of the modules; of a table by keys, each module's part. */
  rows<K extends keyof HandIns>(table: K): Row<NonNullable<HandIns[K]>>[] {
    let rows = this.#rows.get(table);
    if (!rows) {
      rows = this.#handed.flatMap(handed => (handed[table] ?? []) as unknown[]);
      this.#rows.set(table, rows);
    }
    return rows as Row<NonNullable<HandIns[K]>>[];
  }

  /** What a table by keys has under one of them; of several modules the first. */
  under<K extends keyof HandIns>(table: K, key: number): Keyed<NonNullable<HandIns[K]>> | undefined {
    let all = this.#keyed.get(table);
    if (!all) {
      all = Object.assign({}, ...[...this.rows(table)].reverse()) as Record<number, unknown>;
      this.#keyed.set(table, all);
    }
    return all[key] as Keyed<NonNullable<HandIns[K]>> | undefined;
  }

  /** A rule that fails counts as dark: it takes nobody else's dot with it. */
  isRed(key: string | number): boolean {
    return safely(`red dot ${key}`, () => Boolean(this.reds.get(String(key))?.test()), false);
  }

  /** The events that any of these dots hangs on, each once. */
  redEvents(keys: readonly (string | number)[]): EventName[] {
    return [...new Set([...keys.flatMap(key => this.reds.get(String(key))?.on ?? []), GameEvent.MORE_HERE])];
  }

  progress(condition: number): number {
    return safely(`progress ${condition}`, () => this.under('progress', condition)?.() ?? 0, 0);
  }

  /** How many of an item the player holds. */
  held(id: number): number {
    return safely(`holdings of ${id}`, () => this.#holding(id)?.count(id) ?? 0, 0);
  }

  /** Whether anybody counts an item: of what nobody counts, 0 would be a guess. */
  isCounted(id: number): boolean {
    return this.#holding(id) !== undefined;
  }

  #holding(id: number): Holding | undefined {
    return this.rows('holdings').find(({ from, to }) => id >= from && id <= to);
  }
}

export const handIns = new HandInTables();
