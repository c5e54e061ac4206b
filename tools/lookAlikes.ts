type Row = Record<string, unknown>;
type Tables = Record<string, Record<string, unknown>>;

/** Tables of items that lie side by side in the bag. Fragments differ by a mark, so they are not included. */
const HELD = [
  ...['item', 'equip', 'artifact', 'book', 'soul', 'ware', 'symbol'].map(kind => `${kind}_base`),
  ...['item_resource', 'equip_tool'],
];

/** Returns a message for each pair of items that players could confuse, with the files that define them. */
export function lookAlikes(tables: Tables, fileOf: (row: object) => string): string[] {
  const rowsOf = (table: string) => Object.values(tables[table] ?? {}) as Row[];
  const said = ({ name, id }: Row) => `${name} (${id})`;
  /** Compares each row with the first one that looks the same. */
  const twins = (rows: Row[], look: (row: Row) => string, isSame: (one: Row, other: Row) => boolean) => {
    const seen = new Map<string, Row>();
    return rows.flatMap(row => {
      const first = seen.get(look(row)) ?? row;
      seen.set(look(row), first);
      if (isSame(first, row)) return [];
      const files = [...new Set([fileOf(first), fileOf(row)])].join(' and ');
      return [`${said(first)} and ${said(row)} have the same ${look(row)}: see ${files}`];
    });
  };
  const goods = HELD.flatMap(table => rowsOf(table).map(row => ({ row, table })));
  const tableOf = new Map(goods.map(({ row, table }) => [row, table]));
  const held = [...tableOf.keys()];
  return [
    // Grades of one item may share the picture if they share the name, and the name if they are in one table.
    ...twins(
      held,
      ({ icon, quality }) => `picture "${icon}" on quality ${quality}`,
      (one, other) => one['name'] === other['name'],
    ),
    ...twins(
      held,
      ({ name }) => `name "${name}"`,
      (one, other) => tableOf.get(one) === tableOf.get(other),
    ),
    ...twins(
      rowsOf('activity_entrance'),
      ({ icon }) => `sign "${icon}"`,
      (one, other) => one === other,
    ),
  ];
}
