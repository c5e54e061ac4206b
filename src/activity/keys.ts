import { Countdown } from '../core/countdown';
import type { MergeRule } from '../core/merge';

/** How an activity's own value starts, where a record has it, and how a new one enters. */
class Key<T> {
  constructor(
    readonly start: () => T,
    readonly read?: (record: any) => unknown,
    readonly merge?: MergeRule,
  ) {}
}

/** An activity's own values by name: what they are before the server speaks, or a key with rules of its own. */
export type Keys = Record<string, unknown>;

export type Values<K> = { -readonly [P in keyof K]: K[P] extends Key<infer T> ? T : K[P] };

/** A value that records keep elsewhere, as in `vo.register`. */
export const at = <T>(path: string, start: T) =>
  new Key<T>(
    () => structuredClone(start),
    record => path.split('.').reduce((value, step) => value?.[step], record),
  );

/** A time left, counted from the moment at which it came itself. */
export const timeLeft = (unit: 's' | 'ms' = 's') =>
  new Key(
    () => new Countdown(unit),
    undefined,
    (time: Countdown, left: number) => {
      time.set(left);
      return time;
    },
  );

/** A value that a new one does not simply replace. */
export const merged = <T>(start: T, rule: MergeRule) => new Key<T>(() => structuredClone(start), undefined, rule);

export const startOf = (keys: Keys): object =>
  Object.fromEntries(
    Object.entries(keys).map(([name, key]) => [name, key instanceof Key ? key.start() : structuredClone(key)]),
  );

/** Takes a record's values over; what is missing or null stays as it was. */
export function take(entry: object, record: any, keys: Keys): void {
  const values = entry as Record<string, unknown>;
  for (const [name, key] of Object.entries(keys)) {
    const { read, merge }: Partial<Key<unknown>> = key instanceof Key ? key : {};
    const value = read ? read(record) : record[name];
    if (value === undefined || value === null) continue;
    values[name] = merge ? merge(values[name], value) : value;
  }
}
