/**
 * Tables that an early module declares and later ones fill through their manifests. A missing row means "not red, nothing
 * owned, closed": the early screens run without the modules that they speak of.
 */
export interface RedRule {
  /** Events after which the dot may have changed. */
  on: string[];
  test: () => boolean;
}

export interface Holding {
  /** Item ids from the first to the last belong to this module. */
  from: number;
  to: number;
  count: (id: number) => number;
}

/** What a jump id does: opens a view, or calls code. */
export interface Jump {
  /** System that has to be open. */
  system?: number;
  view?: number;
  args?: unknown[];
  run?: (...args: unknown[]) => void;
}

/** What a module hands in. A module that declares a further table adds it to this type. */
export interface HandIns {
  /** Red dots by system id, or by a name of their own. */
  reds?: Record<string, RedRule>;
  holdings?: Holding[];
  jumps?: Record<number, Jump>;
}

type Row<T> = T extends readonly (infer R)[] ? R : T;

class HandInTables {
  readonly reds = new Map<string, RedRule>();
  readonly jumps = new Map<number, Jump>();
  #handed: HandIns[] = [];
  #rows = new Map<keyof HandIns, unknown[]>();

  take(handed: HandIns): void {
    this.#handed.push(handed);
    this.#rows.clear();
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

  isRed(key: string | number): boolean {
    return this.reds.get(String(key))?.test() ?? false;
  }

  /** The events that any of these dots hangs on, each once. */
  redEvents(keys: readonly (string | number)[]): string[] {
    return [...new Set(keys.flatMap(key => this.reds.get(String(key))?.on ?? []))];
  }

  /** How many of an item the player holds. */
  held(id: number): number {
    return (
      this.rows('holdings')
        .find(({ from, to }) => id >= from && id <= to)
        ?.count(id) ?? 0
    );
  }
}

export const handIns = new HandInTables();
