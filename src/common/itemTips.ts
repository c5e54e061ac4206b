import { App } from '../core/App';
import { contributions } from '../core/contributions';
import type { ItemRow } from '../ui';

/** An item's row, optionally with the player's own piece, a mode, and a title for the piece's details. */
export type ItemTipsRequest = ItemRow | [row: ItemRow, piece?: any, mode?: any, title?: string];

/** Modes of an item's details: before the player has it, on a general, in the bag, and without buttons. */
export const LookAt = { PREVIEW: 0, DETAILS: 1, BAG: 2, READ: 3 } as const;

/** Id of a piece that nobody owns. No record has it. */
export const NOBODYS = Number.MAX_VALUE;

interface Asked {
  row: ItemRow;
  /** The player's own piece, if there is one. */
  piece: any;
  /** One of `LookAt`. */
  mode: any;
  /** For generals: data about his appearance, in place of the mode. */
  look: any;
  title?: string;
}

type Shown = [view: number, ...args: unknown[]];

declare module '../core/contributions' {
  interface Contributions {
    /** Windows for the details of certain items, and their arguments. */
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

/** Shows the details of an item in the window for its type, or in the plain one if that window doesn't exist. */
export function openTips(request: ItemTipsRequest): void {
  const all = Array.isArray(request) ? request : [request];
  const [row, piece, mode, title] = all as [ItemRow?, any?, any?, string?];
  // No table has the item, or its offer has ended.
  if (!row) return;
  const asked: Asked = { row, piece, mode: mode ?? LookAt.PREVIEW, look: mode, title: title || undefined };
  const wanted = windowOf(asked, all);
  const [view, ...args] = App.ViewMgr.isRegister(wanted[0]) ? wanted : [PLAIN, row];
  // The window may still be open with another item, below newer windows.
  App.ViewMgr.close(view);
  App.ViewMgr.open(view, ...args);
}
