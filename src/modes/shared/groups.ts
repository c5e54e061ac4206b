const cache = new WeakMap<object, Map<string, Map<number, unknown[]>>>();

/** Groups a table's rows by one column and sorts each group by another. The result is cached per table. */
export function groupsOf<R extends object>(
  table: Record<string, R> | undefined,
  column: keyof R & string,
  order: keyof R & string,
): Map<number, R[]> {
  if (!table) return new Map();
  const groups = cache.get(table) ?? new Map();
  cache.set(table, groups);
  const name = `${column} ${order}`;
  if (!groups.has(name)) groups.set(name, groupRows(Object.values(table), column, order));
  return groups.get(name);
}

function groupRows<R extends object>(rows: R[], column: keyof R, order: keyof R): Map<number, R[]> {
  const groups = new Map<number, R[]>();
  for (const row of rows.sort((a, b) => Number(a[order]) - Number(b[order]))) {
    const key = Number(row[column]);
    const group = groups.get(key);
    if (group) group.push(row);
    else groups.set(key, [row]);
  }
  return new Map([...groups].sort(([a], [b]) => a - b));
}
