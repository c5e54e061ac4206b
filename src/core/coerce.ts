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
function turned(said: unknown, kind: Kind): unknown {
  if (typeof said !== 'object' || said === null || kind === VALUE) return undefined;
  if (!Object.keys(said).length) return kind === 'list' ? [] : {};
  return kind === 'map' ? said : undefined;
}

/**
 * Returns a value of the server if it has the kind of the known one: a list, a map, or a number or text. A missing
 * value changes nothing. Any other value would break the code that reads it, so it is dropped and reported once.
 */
export function coerce<T>(known: T, said: unknown, name: string): T {
  if (said === undefined || said === null) return known;
  const kind = kindOf(known);
  if (!kind || kindOf(said) === kind) return said as T;
  const taken = turned(said, kind);
  if (taken === undefined) report(`message ${MsgCenter.inst().type}: ${name} is no ${kind}`);
  return (taken ?? known) as T;
}

/** Applies `coerce()` to the known fields of a record at any depth, and fills in missing ones. */
export function coerceRecord<T>(start: T, said: unknown, name: string): T {
  const taken: any = coerce(start, said, name);
  const fields = isRecord(start) ? Object.entries(start) : [];
  if (!fields.length) return taken;
  const parts = fields.map(([part, value]) => [part, coerceRecord(value, taken[part], `${name}.${part}`)]);
  return { ...taken, ...Object.fromEntries(parts) };
}

/** Returns the records in a list of the server, without any other values. */
export const recordsOf = <T extends object>(said: unknown, name: string): T[] =>
  coerce<T[]>([], said, name).filter(isRecord) as T[];

/** Applies `coerce()` to every assignment to the lists and maps of a model. */
export function coerceWrites<T extends object>(model: T, owner: string): T {
  for (const [name, start] of Object.entries(model)) {
    if (kindOf(start) !== 'list' && kindOf(start) !== 'map') continue;
    let value: unknown = start;
    const set = (said: unknown) => {
      value = coerce(value, said, `${owner}.${name}`);
    };
    Object.defineProperty(model, name, { enumerable: true, configurable: true, get: () => value, set });
  }
  return model;
}
