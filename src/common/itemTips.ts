import { App } from '../core/App';
import { contributions } from '../core/contributions';
import { ITEM_TIPS } from '../core/views/screens';
import type { ItemRow } from '../ui';
import { BOX_CONTENTS } from './items/window';

/** An item's row, optionally with the player's own piece, a mode, and a title for the piece's details. */
export type ItemTipsRequest = ItemRow | [row: ItemRow, piece?: any, mode?: any, title?: string];

/** Modes of an item's details: before the player has it, on a general, in the bag, and without buttons. */
export const DetailsMode = { PREVIEW: 0, DETAILS: 1, BAG: 2, READ: 3 } as const;

/** Id of a piece that nobody owns. No record has it. */
export const NOBODYS = Number.MAX_VALUE;

interface DetailsRequest {
  row: ItemRow;
  /** The player's own piece, if there is one. */
  piece: any;
  /** How the details are opened: one of `DetailsMode`. */
  mode: any;
  /** For generals: data about his appearance, in place of the mode. */
  appearance: any;
  title?: string;
}

type WindowCall = [view: number, ...args: unknown[]];

declare module '../core/contributions' {
  interface Contributions {
    /** Windows for the details of certain items, and their arguments. */
    itemWindows?: { matches: (row: ItemRow) => boolean; windowFor: (details: DetailsRequest) => WindowCall }[];
  }
}

const BOX_VIEWS = [BOX_CONTENTS, 10813] as const;

const isBox = ({ roll }: ItemRow): boolean => roll !== undefined && roll !== null;

function windowOf(details: DetailsRequest, args: readonly unknown[]): WindowCall {
  const { row, mode } = details;
  if (mode === DetailsMode.READ) return [ITEM_TIPS, ...args];
  if (isBox(row))
    return [App.ViewMgr.isOpen(BOX_VIEWS[0]) ? BOX_VIEWS[1] : BOX_VIEWS[0], row, undefined, undefined, true];
  const window = contributions.all('itemWindows').find(({ matches }) => matches(row));
  return window?.windowFor(details) ?? [ITEM_TIPS, ...args];
}

/** Shows the details of an item in the window for its type, or in the plain one if that window doesn't exist. */
export function openTips(request: ItemTipsRequest): void {
  const given = Array.isArray(request) ? request : [request];
  const [row, piece, mode, title] = given as [ItemRow?, any?, any?, string?];
  // No table has the item, or its offer has ended.
  if (!row) return;
  const details: DetailsRequest = {
    row,
    piece,
    mode: mode ?? DetailsMode.PREVIEW,
    appearance: mode,
    title: title || undefined,
  };
  const wanted = windowOf(details, given);
  const [view, ...args] = App.ViewMgr.isRegister(wanted[0]) ? wanted : [ITEM_TIPS, row];
  // The window may still be open with another item, below newer windows.
  App.ViewMgr.close(view);
  App.ViewMgr.open(view, ...args);
}
