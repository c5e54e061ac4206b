import { type List, Rows } from '../../engine';

/** Gives a list new rows; who is picked there stays picked, wherever he stands now. */
export function redraw<T>(list: List, rows: T[], idOf: (row: T) => number | undefined): void {
  const picked = list.selectedIndices.map(index => idOf(list.rows.getItemAt(index)));
  list.rows = new Rows(rows);
  list.selectedIndices = rows.flatMap((row, index) => (picked.includes(idOf(row)) ? [index] : []));
}
