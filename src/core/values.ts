// Numbers and values of any kind. It imports nothing.

/** 100 × 0.57 is 56.99999999999999: what is cut or shown must be cleaned first. */
export const exact = (value: number): number => Number(value.toPrecision(12));

/** Cut to three decimals. */
export const cut = (value: number): number => Math.floor(exact(value * 1000)) / 1000;

/** Held between two bounds, of which the lower may be given as the higher. */
export const clamp = (value: number, max: number, min = 0): number =>
  Math.max(Math.min(value, max), Math.min(min, max));

/** A number in units that follow each other, as days, hours and minutes, each with its label. */
export function inUnits(
  value: number,
  units: number[],
  labels: string[],
  write: (count: number, label: string, index: number) => string = (count, label) => `${count}${label}`,
): string {
  let left = value;
  return units
    .map((unit, index) => {
      const count = unit ? Math.max(0, Math.floor(left / unit)) : 0;
      left -= count * unit;
      return write(count, labels[index] ?? '', index);
    })
    .join('');
}

/** Whether a value is a plain record: no list, no null, no instance of a class. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/**
 * A value of its own: lists and plain records at any depth; `other` copies what else there is. Hundreds are made at each
 * login, nearly all of them numbers, texts and empty lists.
 */
export function copyOf<T>(value: T, other: <O>(value: O) => O = structuredClone): T {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(part => copyOf(part, other)) as T;
  if (Object.getPrototypeOf(value) !== Object.prototype) return other(value);
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, copyOf(part, other)])) as T;
}
