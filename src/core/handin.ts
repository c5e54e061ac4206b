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

export interface HandIns {
  /** Red dots by system id, or by a name of their own. */
  reds?: Record<string, RedRule>;
  holdings?: Holding[];
  jumps?: Record<number, Jump>;
}

class HandInTables {
  readonly reds = new Map<string, RedRule>();
  readonly holdings: Holding[] = [];
  readonly jumps = new Map<number, Jump>();

  take({ reds = {}, holdings = [], jumps = {} }: HandIns): void {
    for (const [key, rule] of Object.entries(reds)) this.reds.set(key, rule);
    this.holdings.push(...holdings);
    for (const [id, jump] of Object.entries(jumps)) this.jumps.set(Number(id), jump);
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
    return this.holdings.find(({ from, to }) => id >= from && id <= to)?.count(id) ?? 0;
  }
}

export const handIns = new HandInTables();
