import { filesOf, LATER, loadModules } from './bundle';
import { readSources } from './sources';

type TableSet = Record<string, Record<string, unknown>>;

/** Reads its tables when the activities come. */
const READS_LATER = 'common/activity/ActivityConfig.ts';
const TEXTS = 'i18n_local';

/** Of texts in a row code names the first and counts on, hardly ever further than this. */
const ROW = 20;

const plainNumber = (number: string): string => number.replaceAll('_', '');
const numbersIn = (text: string): string[] => (text.match(/\b\d[\d_]*/g) ?? []).map(plainNumber);
const countedIn = (code: string): string[] =>
  [...code.matchAll(/\b(\d[\d_]*) \+ /g)].flatMap(([, first]) =>
    Array.from({ length: ROW }, (_, index) => String(Number(plainNumber(first!)) + index)),
  );

/** What stands around the gap in names that code fills in: `shop_${kind}`. */
const gapsIn = (code: string): [before: string, after: string][] =>
  [...code.matchAll(/`(\w+_)?\$\{(?!string\})[^`{}]+\}(_\w+)?`/g)]
    .map(([, before = '', after = '']): [string, string] => [before, after])
    .filter(([before, after]) => before || after);

/**
 * The tables that have to be there before the city stands, and those that come with activities and modes: all that no other
 * code names, and the texts that are theirs alone. So nobody can read what is not there yet.
 */
export async function divideTables(tables: TableSet): Promise<{ first: TableSet; more: TableSet }> {
  const sources = await readSources();
  const others = sources.filter(({ file }) => !LATER.test(`/src/${file}`) && file !== READS_LATER);
  const code = others.map(source => source.code).join('\n');
  const words = new Set(code.match(/\w+/g));
  const gaps = gapsIn(code);
  const isNamed = (name: string) =>
    words.has(name) || gaps.some(([before, after]) => name.startsWith(before) && name.endsWith(after));
  const parts: { first: TableSet; more: TableSet } = { first: {}, more: {} };
  for (const [name, table] of Object.entries(tables)) parts[isNamed(name) ? 'first' : 'more'][name] = table;

  const numbers = new Set([
    ...numbersIn(code),
    ...countedIn(code),
    ...numbersIn(JSON.stringify({ ...parts.first, [TEXTS]: {} })),
  ]);
  const own = await textsOfLater();
  const isTheirs = (id: string) => own.has(id) && !numbers.has(id);
  const texts = Object.entries(tables[TEXTS]!);
  parts.first[TEXTS] = Object.fromEntries(texts.filter(([id]) => !isTheirs(id)));
  parts.more[TEXTS] = Object.fromEntries(texts.filter(([id]) => isTheirs(id)));
  return parts;
}

/** The numbers of the texts that lie with activities and modes. */
async function textsOfLater(): Promise<Set<string>> {
  const files = await loadModules(
    (await filesOf('tables')).filter(file => LATER.test(file)),
    'texts',
  );
  return new Set(Object.values(files).flatMap(exports => Object.keys(exports[TEXTS] ?? {})));
}
