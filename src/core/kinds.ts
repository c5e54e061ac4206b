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

/** Some languages cannot tell an empty list from an empty map; and rows may come as a list where a map of them is known. */
function turned(said: unknown, kind: Kind): unknown {
  if (typeof said !== 'object' || said === null || kind === VALUE) return undefined;
  if (!Object.keys(said).length) return kind === 'list' ? [] : {};
  return kind === 'map' ? said : undefined;
}

/**
 * What the server says in place of something that is known: a list stays a list, a map a map, and a number or a text one of
 * both, as they are read in ways that fail on all else. That is dropped, and named once; what is missing changes nothing.
 */
export function inPlaceOf<T>(known: T, said: unknown, name: string): T {
  if (said === undefined || said === null) return known;
  const kind = kindOf(known);
  if (!kind || kindOf(said) === kind) return said as T;
  const taken = turned(said, kind);
  if (taken === undefined) report(`message ${MsgCenter.inst().type}: ${name} is no ${kind}`);
  return (taken ?? known) as T;
}

/** The same for a record of which all fields are known, at any depth: those that the server leaves out are as they start. */
export function like<T>(start: T, said: unknown, name: string): T {
  const taken: any = inPlaceOf(start, said, name);
  const fields = isRecord(start) ? Object.entries(start) : [];
  if (!fields.length) return taken;
  const parts = fields.map(([part, value]) => [part, like(value, taken[part], `${name}.${part}`)]);
  return { ...taken, ...Object.fromEntries(parts) };
}

/** The records of a list that the server says; whatever else stands in it is left out. */
export const recordsOf = <T extends object>(said: unknown, name: string): T[] =>
  inPlaceOf<T[]>([], said, name).filter(isRecord) as T[];

/** Holds a model to that, by whichever way it takes values in. */
export function keepKinds<T extends object>(model: T, owner: string): T {
  for (const [name, start] of Object.entries(model)) {
    if (kindOf(start) !== 'list' && kindOf(start) !== 'map') continue;
    let value: unknown = start;
    const set = (said: unknown) => {
      value = inPlaceOf(value, said, `${owner}.${name}`);
    };
    Object.defineProperty(model, name, { enumerable: true, configurable: true, get: () => value, set });
  }
  return model;
}
