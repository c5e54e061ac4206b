import { type List, Rows } from '../../engine';

/** Replaces the rows of a list. Selected rows stay selected, even if their position changes. */
export function redraw<T>(list: List, rows: T[], idOf: (row: T) => number | undefined): void {
  const picked = list.selectedIndices.map(index => idOf(list.rows.getItemAt(index)));
  list.rows = new Rows(rows);
  list.selectedIndices = rows.flatMap((row, index) => (picked.includes(idOf(row)) ? [index] : []));
}
