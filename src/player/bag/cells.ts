import type { IconData } from '../../ui';
import { ItemConfig, type ItemRow } from '../../ui';
import type { Quantity } from './BagModel';

/** Look of a cell in the bag. With `isbag`, the bag handles taps on it. */
const LOOK = { scale: 0.9, isbag: 1, popItemTips: 1, textColor: 0x66615c, textSize: 20 } as const;

/** Returns a number by which cells are sorted. Higher numbers come first. */
export type Rank = (cell: IconData) => number;

/** Returns a rank by a column of the item's row. */
export const column =
  (name: keyof ItemRow): Rank =>
  ({ itemData }) =>
    Number(itemData[name] ?? 0);

export const BEST_FIRST: Rank[] = [column('quality'), column('sequence'), column('id')];

/** Returns the cells of a stack. Full cells share one record, because there may be thousands. */
export function stackCells(
  { data, quantity }: { data: ItemRow; quantity: Quantity },
  more: Partial<IconData> = {},
): IconData[] {
  const full: IconData = { itemData: data, count: quantity.pile, ...LOOK, ...more };
  const cells = new Array<IconData>(quantity.g).fill(full);
  if (quantity.min) cells[cells.length - 1] = { ...full, count: quantity.min };
  return cells;
}

/** Returns the cells of individual pieces that no general wears. `worn` has the wearing generals by piece id. */
export function pieceCells<T extends { tid: number }>(
  all: Record<number, T> | readonly T[],
  worn: Record<number, number>,
  idOf: (piece: T) => number,
  look: (piece: T) => Partial<IconData> = () => ({}),
): IconData[] {
  return Object.values(all)
    .filter(piece => !worn[idOf(piece)])
    .flatMap(piece => {
      const itemData = ItemConfig.getItemData(piece.tid);
      return itemData ? [{ itemData, id: idOf(piece), ...LOOK, ...look(piece) }] : [];
    });
}

/** Sorts cells. Those of one stack share a record, whose ranks are calculated once. */
export function sortCells(cells: IconData[], order: readonly Rank[]): IconData[] {
  const ranks = new Map([...new Set(cells)].map(cell => [cell, order.map(rank => rank(cell))]));
  return cells.sort((a, b) => {
    if (a === b) return 0;
    const [first, second] = [ranks.get(a)!, ranks.get(b)!];
    const at = first.findIndex((rank, index) => rank !== second[index]);
    return at < 0 ? 0 : second[at]! - first[at]!;
  });
}
