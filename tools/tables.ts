type Row = Record<string, unknown>;
type Table = Record<string, unknown>;

/** Tables of settings have only one value for each name. */
const SETTINGS = /_init$/;
/** Tables whose names differ only in a number have the same columns, such as the goods of each shop. */
const NUMBERED = /_\d+$/;

const HEAD = `// Written by the resource build.
type Rows<Row> = Record<string, Row>;
type Settings<Name extends string> = { [N in Name]?: { value: string | number } };
`;

/** Returns an interface for each table, so that misspelt columns, tables and settings do not compile. */
export function typesOf(tables: Record<string, Table>): string {
  const kinds = new Map<string, Row[]>();
  const members: string[] = [];
  for (const [name, table] of Object.entries(tables).sort()) {
    if (SETTINGS.test(name)) {
      members.push(`  ${name}?: Settings<${union(Object.keys(table).map(key => `'${key}'`))}>;`);
      continue;
    }
    const kind = name.replace(NUMBERED, '_');
    if (!kinds.has(kind)) members.push(`  ${kind === name ? `${kind}?` : numbered(kind)}: Rows<${kind}>;`);
    kinds.set(kind, [...(kinds.get(kind) ?? []), ...(Object.values(table) as Row[])]);
  }
  const rows = [...kinds].map(([kind, all]) => `interface ${kind} { ${columnsOf(all)} }`);
  const texts = Object.entries(tables['i18n_local'] ?? {}).map(textType);
  return [HEAD, ...rows, ...exported('BuiltTables', members), ...exported('Texts', texts), ''].join('\n');
}

const exported = (name: string, members: string[]): string[] => ['', `export interface ${name} {`, ...members, '}'];

/** Returns a text as the type of its id, without markup. */
const textType = ([id, row]: [string, unknown]): string =>
  `  ${id}: ${JSON.stringify((row as Row)['content']).replace(/<[^>]*>/g, '')};`;

/**
 * Returns the columns of a table. Those that some rows lack are optional, and different types are joined. Series such
 * as "id1" to "id12" become one column with a number.
 */
function columnsOf(rows: Row[]): string {
  const names = [...new Set(rows.flatMap(Object.keys))];
  const columns = new Map<string, unknown[]>();
  for (const name of names) {
    const stem = stemOf(name);
    const isSeries = stem !== name && names.some(other => ![name, stem].includes(other) && stemOf(other) === stem);
    const column = isSeries ? numbered(stem) : name;
    columns.set(column, [...(columns.get(column) ?? []), ...rows.map(row => row[name])]);
  }
  return [...columns]
    .map(([column, values]) => {
      const types = union(values.flatMap(typesOfValue));
      const isOptional = !column.startsWith('[') && values.includes(undefined);
      return isOptional ? `${column}?: ${types.replace(' | undefined', '')};` : `${column}: ${types};`;
    })
    .join(' ');
}

const stemOf = (name: string): string => name.replace(/\d+$/, '');
const numbered = (stem: string): string => `[name: \`${stem}\${number}\`]`;

/** A real server may send a list with a single entry as a number. */
const typesOfValue = (value: unknown): string[] =>
  value && String(Number(value)) === value ? ['string', 'number'] : [typeof value];

const union = (types: string[]): string => [...new Set(types)].sort().join(' | ') || 'never';
