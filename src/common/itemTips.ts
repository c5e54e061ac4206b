import { App } from '../core/App';
import { contributions } from '../core/contributions';
import type { ItemRow } from '../ui';

/** An item's row alone, or with the player's own piece, a mode, and a title for the piece's details. */
export type ItemTipsRequest = ItemRow | [row: ItemRow, piece?: any, mode?: any, title?: string];

/** How an item is looked at: ahead of owning it, worn, in the bag, and only to read. */
export const LookAt = { PREVIEW: 0, DETAILS: 1, BAG: 2, READ: 3 } as const;

/** Marks a piece that nobody owns: no record has such an id. */
export const NOBODYS = Number.MAX_VALUE;

interface Asked {
  row: ItemRow;
  /** The player's own piece, if it is one. */
  piece: any;
  /** One of `LookAt`. */
  mode: any;
  /** A general's cell hands over how he looks in place of that. */
  look: any;
  title?: string;
}

type Shown = [view: number, ...args: unknown[]];

declare module '../core/contributions' {
  interface Contributions {
    /** Windows that know all about a kind of items, and what they are opened with. */
    itemWindows?: { knows: (row: ItemRow) => boolean; shows: (asked: Asked) => Shown }[];
  }
}

const PLAIN = 10809;
const BOXES = [10810, 10813] as const;

const isBox = ({ roll }: ItemRow): boolean => roll !== undefined && roll !== null;

function windowOf(asked: Asked, all: readonly unknown[]): Shown {
  const { row, mode } = asked;
  if (mode === LookAt.READ) return [PLAIN, ...all];
  if (isBox(row)) return [App.ViewMgr.isOpen(BOXES[0]) ? BOXES[1] : BOXES[0], row, undefined, undefined, true];
  const window = contributions.all('itemWindows').find(({ knows }) => knows(row));
  return window?.shows(asked) ?? [PLAIN, ...all];
}

/** Shows what an item is, in the window that knows its kind; where that is missing, in plain words. */
export function openTips(request: ItemTipsRequest): void {
  const all = Array.isArray(request) ? request : [request];
  const [row, piece, mode, title] = all as [ItemRow?, any?, any?, string?];
  // No table knows it, or what it pays for is over.
  if (!row) return;
  const asked: Asked = { row, piece, mode: mode ?? LookAt.PREVIEW, look: mode, title: title || undefined };
  const wanted = windowOf(asked, all);
  const [view, ...args] = App.ViewMgr.isRegister(wanted[0]) ? wanted : [PLAIN, row];
  // It may still show something else, under whatever has come up since.
  App.ViewMgr.close(view);
  App.ViewMgr.open(view, ...args);
}
