import { report } from '../engine/report';
import { type EventName, GameEvent } from './EventMgr';

/** A rule that decides whether a red dot is lit. */
export interface RedRule {
  /** Events after which the result may have changed. */
  on: EventName[];
  test: () => unknown;
}

export interface Holding {
  /** First and last id of the items that belong to this module. */
  from: number;
  to: number;
  count: (id: number) => number;
}

/** Target of a jump id in tables, links and buttons: a view or a function. The caller's arguments follow `args`. */
export interface Jump {
  /** Systems that must be open. For each closed one, a toast shows the unmet conditions. */
  systems?: number[];
  /** Name of a timed activity, as in `ActivityIds`, that must be open. */
  activity?: string;
  /** Scene to bring to the front first. */
  scene?: number;
  view?: number;
  args?: unknown[];
  run?: (...args: any[]) => unknown;
  /** Delay before the target opens again if closing the windows above it has closed it too; 0 by default. */
  reopenAfterMs?: number;
}

/**
 * Entries that a module adds to tables of earlier modules. Early screens work without them: a missing entry means "no
 * red dot, none owned, closed". A module that declares another table extends this type.
 */
export interface Contributions {
  /** Red dots by system id or by a name of their own. */
  reds?: Record<string, RedRule>;
  holdings?: Holding[];
  /** The player's progress, by condition type of the unlock table. */
  progress?: Record<number, () => number>;
  jumps?: Record<number, Jump>;
  /** Whether the module frees a picture itself. Then nothing else may free it. */
  ownPictures?: (name: string) => boolean;
}

/** Calls code of another module. If it throws, the error is logged under `name`, and `otherwise` is returned. */
export function safely<T>(name: string, call: () => T, otherwise: T): T {
  try {
    return call();
  } catch (error) {
    report(name, error);
    return otherwise;
  }
}

type RowOf<T> = T extends readonly (infer R)[] ? R : T;
type EntryOf<T> = T extends { [key: number]: infer V } ? V : never;

class ContributionRegistry {
  readonly reds = new Map<string, RedRule>();
  readonly jumps = new Map<number, Jump>();
  #added: Contributions[] = [];
  /** Results of `all()` and `get()`, cached until a module adds entries. */
  #rows = new Map<keyof Contributions, unknown[]>();
  #keyed = new Map<keyof Contributions, Record<number, unknown>>();

  add(added: Contributions): void {
    this.#added.push(added);
    this.#rows.clear();
    this.#keyed.clear();
    for (const [key, rule] of Object.entries(added.reds ?? {})) this.reds.set(key, rule);
    for (const [id, jump] of Object.entries(added.jumps ?? {})) this.jumps.set(Number(id), jump);
  }

  /** Returns all rows of a table, in module order. A table with keys returns one object for each module. */
  all<K extends keyof Contributions>(table: K): RowOf<NonNullable<Contributions[K]>>[] {
    let rows = this.#rows.get(table);
    if (!rows) {
      rows = this.#added.flatMap(added => (added[table] ?? []) as unknown[]);
      this.#rows.set(table, rows);
    }
    return rows as RowOf<NonNullable<Contributions[K]>>[];
  }

  /** Returns the entry of a table with keys. If several modules have one, the first wins. */
  get<K extends keyof Contributions>(table: K, key: number): EntryOf<NonNullable<Contributions[K]>> | undefined {
    let all = this.#keyed.get(table);
    if (!all) {
      all = Object.assign({}, ...[...this.all(table)].reverse()) as Record<number, unknown>;
      this.#keyed.set(table, all);
    }
    return all[key] as EntryOf<NonNullable<Contributions[K]>> | undefined;
  }

  /** Whether a red dot is lit. A rule that throws counts as unlit. */
  isRed(key: string | number): boolean {
    return safely(`red dot ${key}`, () => Boolean(this.reds.get(String(key))?.test()), false);
  }

  /** Returns the events on which any of these red dots depends, without duplicates. */
  redEvents(keys: readonly (string | number)[]): EventName[] {
    return [...new Set([...keys.flatMap(key => this.reds.get(String(key))?.on ?? []), GameEvent.MODULES_LOADED])];
  }

  progress(condition: number): number {
    return safely(`progress ${condition}`, () => this.get('progress', condition)?.() ?? 0, 0);
  }

  /** Returns how many of an item the player has. */
  held(id: number): number {
    return safely(`holdings of ${id}`, () => this.#holding(id)?.count(id) ?? 0, 0);
  }

  /** Whether any module counts this item. If not, the 0 of `held()` means nothing. */
  isCounted(id: number): boolean {
    return this.#holding(id) !== undefined;
  }

  #holding(id: number): Holding | undefined {
    return this.all('holdings').find(({ from, to }) => id >= from && id <= to);
  }
}

export const contributions = new ContributionRegistry();
