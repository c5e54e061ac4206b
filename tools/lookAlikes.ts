type Row = Record<string, unknown>;
type Tables = Record<string, Record<string, unknown>>;

/** Tables of items that lie side by side in the bag. Fragments differ by a mark, so they are not included. */
const BAG_TABLES = [
  ...['item', 'equip', 'artifact', 'book', 'soul', 'ware', 'symbol'].map(kind => `${kind}_base`),
  ...['item_resource', 'equip_tool'],
];

/** Returns a message for each pair of items that players could confuse, with the files that define them. */
export function lookAlikes(tables: Tables, fileOf: (row: object) => string): string[] {
  const rowsOf = (table: string) => Object.values(tables[table] ?? {}) as Row[];
  const describe = ({ name, id }: Row) => `${name} (${id})`;
  /** Compares each row with the first one that has the same feature. */
  const findLookAlikes = (
    rows: Row[],
    featureOf: (row: Row) => string,
    mayLookAlike: (one: Row, other: Row) => boolean,
  ) => {
    const firstByFeature = new Map<string, Row>();
    return rows.flatMap(row => {
      const first = firstByFeature.get(featureOf(row)) ?? row;
      firstByFeature.set(featureOf(row), first);
      if (mayLookAlike(first, row)) return [];
      const files = [...new Set([fileOf(first), fileOf(row)])].join(' and ');
      return [`${describe(first)} and ${describe(row)} have the same ${featureOf(row)}: see ${files}`];
    });
  };
  const entries = BAG_TABLES.flatMap(table => rowsOf(table).map(row => ({ row, table })));
  const tableOf = new Map(entries.map(({ row, table }) => [row, table]));
  const items = [...tableOf.keys()];
  return [
    // Grades of one item may share the picture if they share the name, and the name if they are in one table.
    ...findLookAlikes(
      items,
      ({ icon, quality }) => `picture "${icon}" on quality ${quality}`,
      (one, other) => one['name'] === other['name'],
    ),
    ...findLookAlikes(
      items,
      ({ name }) => `name "${name}"`,
      (one, other) => tableOf.get(one) === tableOf.get(other),
    ),
    ...findLookAlikes(
      rowsOf('activity_entrance'),
      ({ icon }) => `sign "${icon}"`,
      (one, other) => one === other,
    ),
  ];
}
