import type { IconData } from '../../ui';
import { ItemConfig, type ItemRow } from '../../ui';
import type { Quantity } from './BagModel';

/** How a thing looks in the bag; a tap on it is the bag's to answer. */
const LOOK = { scale: 0.9, isbag: 1, popItemTips: 1, textColor: 0x66615c, textSize: 20 } as const;

/** What ranks a cell among others; higher numbers come first. */
export type Rank = (cell: IconData) => number;

export const column =
  (name: keyof ItemRow): Rank =>
  ({ itemData }) =>
    Number(itemData[name] ?? 0);

export const BEST: Rank[] = [column('quality'), column('sequence'), column('id')];

/** A stack fills as many cells as it has piles; the full ones share one record, for there may be thousands. */
export function piles(
  { data, quantity }: { data: ItemRow; quantity: Quantity },
  more: Partial<IconData> = {},
): IconData[] {
  const full: IconData = { itemData: data, count: quantity.pile, ...LOOK, ...more };
  const cells = new Array<IconData>(quantity.g).fill(full);
  if (quantity.min) cells[cells.length - 1] = { ...full, count: quantity.min };
  return cells;
}

/** Pieces of which each is one of its own; those that a general wears are not in the bag. */
export function pieces<T extends { tid: number }>(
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

/** In the order of the ranks. Cells of one stack share a record, which is ranked once. */
export function ranked(cells: IconData[], order: readonly Rank[]): IconData[] {
  const ranks = new Map([...new Set(cells)].map(cell => [cell, order.map(rank => rank(cell))]));
  return cells.sort((a, b) => {
    if (a === b) return 0;
    const [first, second] = [ranks.get(a)!, ranks.get(b)!];
    const at = first.findIndex((rank, index) => rank !== second[index]);
    return at < 0 ? 0 : second[at]! - first[at]!;
  });
}
