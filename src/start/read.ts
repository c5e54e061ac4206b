/**
 * Converts a received value to the type that the client expects. A missing or invalid field gets the empty value of its
 * type, so screens need no checks.
 */
export type Reader<T> = (value: unknown) => T;

const isPlain = (value: unknown): boolean => value !== undefined && typeof value !== 'object';

export const text: Reader<string> = value => (isPlain(value) ? String(value) : '');

export const number: Reader<number> = value => {
  const read = isPlain(value) ? Number(value) : 0;
  return Number.isFinite(read) ? read : 0;
};

export const flag: Reader<boolean> = value => isPlain(value) && !['', '0', 'false'].includes(String(value));

/** Reads a record with exactly these fields, or returns `undefined` if the value is no record. */
export const record =
  <T extends object>(fields: { [K in keyof Required<T>]: Reader<T[K]> }): Reader<T | undefined> =>
  value => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return undefined;
    const values = value as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries<Reader<unknown>>(fields).map(([key, read]) => [key, read(values[key])]),
    ) as T;
  };

/** Reads a list and drops its invalid rows, or returns `undefined` if the value is no list. */
export const list =
  <T>(row: Reader<T | undefined>): Reader<T[] | undefined> =>
  value =>
    Array.isArray(value) ? value.map(row).filter(read => read !== undefined) : undefined;
