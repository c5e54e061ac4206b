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

/** Keeps a number or text as it is, because servers may send an id as either. Drops any other value. */
export const plain: Reader<any> = value => (isPlain(value) ? value : undefined);

type Fields<T> = { [K in keyof Required<T>]: Reader<T[K]> };

/** Reads a record with exactly these fields, or returns `undefined` if the value is no record. */
export const record =
  <T extends object>(fields: Fields<T>): Reader<T | undefined> =>
  value => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return undefined;
    const values = value as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries<Reader<unknown>>(fields).map(([key, read]) => [key, read(values[key])]),
    ) as T;
  };

/** Like `record()`, but leaves out fields whose reader returns `undefined`. */
export const partial = <T extends object>(fields: Fields<T>): Reader<T | undefined> => {
  const read = record(fields);
  return value => {
    const values = read(value);
    return values && (Object.fromEntries(Object.entries(values).filter(([, part]) => part !== undefined)) as T);
  };
};

/** Reads all values of a map or list by their keys, or returns `undefined` if there are none. */
export const map =
  <T>(row: Reader<T>): Reader<Record<string, T> | undefined> =>
  value =>
    typeof value === 'object' && value !== null
      ? Object.fromEntries(Object.entries(value).map(([key, part]) => [key, row(part)]))
      : undefined;

/** Reads a list and drops its invalid rows, or returns `undefined` if the value is no list. */
export const list =
  <T>(row: Reader<T | undefined>): Reader<T[] | undefined> =>
  value =>
    Array.isArray(value) ? value.map(row).filter(read => read !== undefined) : undefined;
