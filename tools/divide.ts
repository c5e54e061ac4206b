import { filesOf, LATER, loadModules } from './bundle';
import { readSources } from './sources';

type TableSet = Record<string, Record<string, unknown>>;

/** Reads its tables when the activities come. */
const READS_LATER = 'common/activity/ActivityConfig.ts';
const TEXTS = 'i18n_local';

const numbersIn = (text: string): string[] =>
  (text.match(/\b\d[\d_]*/g) ?? []).map(number => number.replaceAll('_', ''));

/**
 * The tables that have to be there before the city stands, and those that come with activities and modes: all that no other
 * code names, and the texts that are theirs alone. So nobody can read what is not there yet.
 */
export async function divideTables(tables: TableSet): Promise<{ first: TableSet; more: TableSet }> {
  const sources = await readSources();
  const others = sources.filter(({ file }) => !LATER.test(`/src/${file}`) && file !== READS_LATER);
  const code = others.map(source => source.code).join('\n');
  const words = new Set(code.match(/\w+/g));
  // Of shops and the like, code names the kind and fills in the number.
  const isNamed = (name: string) => words.has(name) || code.includes(`${name.replace(/\d+$/, '')}\${`);
  const parts: { first: TableSet; more: TableSet } = { first: {}, more: {} };
  for (const [name, table] of Object.entries(tables)) parts[isNamed(name) ? 'first' : 'more'][name] = table;

  const numbers = new Set([...numbersIn(code), ...numbersIn(JSON.stringify({ ...parts.first, [TEXTS]: {} }))]);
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
