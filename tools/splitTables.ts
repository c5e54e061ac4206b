import { DEFERRED_FOLDERS, filesOf, loadModules } from './bundle';
import { readSources } from './sources';

type TableSet = Record<string, Record<string, unknown>>;

/** This file loads early, but reads its tables only when the activities have loaded. */
const READS_AFTER_LOADING = 'common/activity/ActivityConfig.ts';
const TEXTS = 'i18n_local';

/** How many consecutive texts code may use if it names only the first, as in `6501 + index`. */
const MAX_TEXTS_IN_SERIES = 20;

const plainNumber = (number: string): string => number.replaceAll('_', '');
const numbersIn = (text: string): string[] => (text.match(/\b\d[\d_]*/g) ?? []).map(plainNumber);
const seriesIn = (code: string): string[] =>
  [...code.matchAll(/\b(\d[\d_]*) \+ /g)].flatMap(([, first]) =>
    Array.from({ length: MAX_TEXTS_IN_SERIES }, (_, index) => String(Number(plainNumber(first!)) + index)),
  );

/** Returns the fixed texts before and after the variable part of names such as `shop_${kind}`. */
const templatesIn = (code: string): [before: string, after: string][] =>
  // `${string}` only occurs in types.
  [...code.matchAll(/`(\w+_)?\$\{(?!string\})[^`{}]+\}(_\w+)?`/g)]
    .map(([, before = '', after = '']): [string, string] => [before, after])
    .filter(([before, after]) => before || after);

/**
 * Splits the tables into those that must load before the city opens, and those that load with activities and modes. The
 * latter are the tables and texts that no other code names, so that no code can read a table before it has loaded.
 */
export async function divideTables(tables: TableSet): Promise<{ first: TableSet; more: TableSet }> {
  const sources = await readSources();
  const others = sources.filter(({ file }) => !DEFERRED_FOLDERS.test(`/src/${file}`) && file !== READS_AFTER_LOADING);
  const code = others.map(source => source.code).join('\n');
  const words = new Set(code.match(/\w+/g));
  const templates = templatesIn(code);
  const isNamed = (name: string) =>
    words.has(name) || templates.some(([before, after]) => name.startsWith(before) && name.endsWith(after));
  const parts: { first: TableSet; more: TableSet } = { first: {}, more: {} };
  for (const [name, table] of Object.entries(tables)) parts[isNamed(name) ? 'first' : 'more'][name] = table;

  // Numbers in early code and tables, which may be ids of texts.
  const numbers = new Set([
    ...numbersIn(code),
    ...seriesIn(code),
    ...numbersIn(JSON.stringify({ ...parts.first, [TEXTS]: {} })),
  ]);
  const deferredTexts = await deferredTextIds();
  const isDeferred = (id: string) => deferredTexts.has(id) && !numbers.has(id);
  const texts = Object.entries(tables[TEXTS]!);
  parts.first[TEXTS] = Object.fromEntries(texts.filter(([id]) => !isDeferred(id)));
  parts.more[TEXTS] = Object.fromEntries(texts.filter(([id]) => isDeferred(id)));
  return parts;
}

/** Returns the ids of the texts in the tables of activities and modes. */
async function deferredTextIds(): Promise<Set<string>> {
  const files = await loadModules((await filesOf('tables')).filter(file => DEFERRED_FOLDERS.test(file)));
  return new Set(Object.values(files).flatMap(exports => Object.keys(exports[TEXTS] ?? {})));
}
