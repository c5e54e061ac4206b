import { report } from '../engine/report';
import { isRecord } from './values';
import { MsgCenter } from './wire/MsgCenter';

const VALUE = 'number or text';
type Kind = 'list' | 'map' | typeof VALUE;

function kindOf(value: unknown): Kind | undefined {
  if (Array.isArray(value)) return 'list';
  if (isRecord(value)) return 'map';
  return typeof value === 'object' || value === undefined ? undefined : VALUE;
}

/**
 * Converts a value to the expected kind where that is safe. Some server languages cannot tell an empty list from an
 * empty map, and rows may arrive as a list instead of a map.
 */
function convert(received: unknown, kind: Kind): unknown {
  if (typeof received !== 'object' || received === null || kind === VALUE) return undefined;
  if (!Object.keys(received).length) return kind === 'list' ? [] : {};
  return kind === 'map' ? received : undefined;
}

/**
 * Returns a value of the server if it has the kind of the known one: a list, a map, or a number or text. A missing
 * value changes nothing. Any other value would break the code that reads it, so it is dropped and reported once.
 */
export function coerce<T>(known: T, received: unknown, name: string): T {
  if (received === undefined || received === null) return known;
  const kind = kindOf(known);
  if (!kind || kindOf(received) === kind) return received as T;
  const converted = convert(received, kind);
  if (converted === undefined) report(`message ${MsgCenter.inst().type}: ${name} is no ${kind}`);
  return (converted ?? known) as T;
}

/** Applies `coerce()` to the known fields of a record at any depth, and fills in missing ones. */
export function coerceRecord<T>(initial: T, received: unknown, name: string): T {
  const converted: any = coerce(initial, received, name);
  const fields = isRecord(initial) ? Object.entries(initial) : [];
  if (!fields.length) return converted;
  const parts = fields.map(([part, value]) => [part, coerceRecord(value, converted[part], `${name}.${part}`)]);
  return { ...converted, ...Object.fromEntries(parts) };
}

/** Returns the records in a list of the server, without any other values. */
export const recordsOf = <T extends object>(received: unknown, name: string): T[] =>
  coerce<T[]>([], received, name).filter(isRecord) as T[];

/** Applies `coerce()` to every assignment to the lists and maps of a model. */
export function coerceWrites<T extends object>(model: T, owner: string): T {
  for (const [name, initial] of Object.entries(model)) {
    if (kindOf(initial) !== 'list' && kindOf(initial) !== 'map') continue;
    let value: unknown = initial;
    const set = (received: unknown) => {
      value = coerce(value, received, `${owner}.${name}`);
    };
    Object.defineProperty(model, name, { enumerable: true, configurable: true, get: () => value, set });
  }
  return model;
}
