// Helpers for numbers and other values. The mock server shares them, so this file imports nothing.

/** Removes rounding errors, which would show after truncation: 100 × 0.57 is 56.99999999999999. */
export const exact = (value: number): number => Number(value.toPrecision(12));

/** Truncates a number to three decimals. */
export const cut = (value: number): number => Math.floor(exact(value * 1000)) / 1000;

/** Limits a value to a range. If `min` is greater than `max`, returns `max`. */
export const clamp = (value: number, max: number, min = 0): number =>
  Math.max(Math.min(value, max), Math.min(min, max));

/** Splits a number into units, such as days, hours and minutes, and joins them with their labels. */
export function inUnits(
  value: number,
  units: number[],
  labels: string[],
  format: (count: number, label: string, index: number) => string = (count, label) => `${count}${label}`,
): string {
  let left = value;
  return units
    .map((unit, index) => {
      const count = unit ? Math.max(0, Math.floor(left / unit)) : 0;
      left -= count * unit;
      return format(count, labels[index] ?? '', index);
    })
    .join('');
}

/** Whether a value is a plain record: no list, no null, no instance of a class. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/**
 * Returns a deep copy of lists and plain objects; `other` copies all other objects. Each login copies hundreds of
 * simple values, so this avoids `structuredClone()` for them.
 */
export function copyOf<T>(value: T, other: <O>(value: O) => O = structuredClone): T {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(part => copyOf(part, other)) as T;
  if (Object.getPrototypeOf(value) !== Object.prototype) return other(value);
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, copyOf(part, other)])) as T;
}
