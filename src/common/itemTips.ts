import { App } from '../core/App';
import { ItemConfig, type ItemRow } from '../ui';

/** An item's row alone, or with the player's own piece, a mode, and a title for the piece's details. */
export type ItemTipsRequest = ItemRow | [row: ItemRow, piece?: any, mode?: any, title?: string];

/** Modes: a look ahead, a worn piece, one of the player's own, and only reading. */
const PREVIEW = 0;
const DETAILS = 1;
const BAG = 2;
const READ = 3;

/** Marks a piece that nobody owns: no record has such an id. */
const NOBODYS = Number.MAX_VALUE;

const PLAIN = 10809;
const BOXES = [10810, 10813] as const;

interface Asked {
  row: ItemRow;
  piece: any;
  mode: any;
  title?: string;
  /** Everything, as it was asked. */
  all: readonly unknown[];
}

type Page = [view: number, ...args: unknown[]];
type Rule = [fits: (asked: Asked) => boolean, page: (asked: Asked) => Page];

const ofType =
  (type: number) =>
  ({ row }: Asked): boolean =>
    row.type === type;

const plain = ({ all }: Asked): Page => [PLAIN, ...all];

/** What shows an item, by its kind; the first that fits. */
const RULES: Rule[] = [
  [({ mode }) => mode === READ, plain],
  [
    ({ row }) => row.roll !== undefined && row.roll !== null,
    ({ row }) => [App.ViewMgr.isOpen(BOXES[0]) ? BOXES[1] : BOXES[0], row, undefined, undefined, true],
  ],
  [
    ofType(9),
    ({ row, piece, mode, title }) => {
      if (mode === DETAILS) return [43300, piece, 1];
      const tool = piece ?? { uid: NOBODYS, slv: 0, plv: 0, tid: row.id };
      return mode === BAG ? [43303, tool, 0] : [43303, tool, 0, [title]];
    },
  ],
  [
    ofType(4),
    ({ row, piece, mode, title }) => {
      const kind = mode === PREVIEW || (mode === BAG && !piece);
      // Only what lies in the bag can be worn and sold from there.
      const owned = mode === BAG && ItemConfig.getItemCount(row.id) > 0;
      return [30121, kind ? { tid: row.id } : piece, owned ? BAG : PREVIEW, [title]];
    },
  ],
  [
    ofType(6),
    ({ row, piece, mode }) => [30118, mode === DETAILS ? piece : (piece ?? { id: NOBODYS, tid: row.id }), mode],
  ],
  [({ row }) => row.type === 7 && row.id < 72_000, ({ row }) => [30711, 'pool', row.id]],
  [
    ofType(5),
    ({ row, piece, mode }) =>
      mode === BAG && piece ? [31001, piece, BAG] : [31001, piece ?? { id: NOBODYS, tid: row.id, slv: 0 }, PREVIEW],
  ],
  // A general's cell hands over how he looks in place of a mode.
  [ofType(2), ({ row, all }) => [30134, row.id, undefined, all[2]]],
  [
    ({ row }) => row.type === 13 && Boolean(row.booktype) && row.booktype !== 3,
    ({ row }) => [45607, { itemData: row }],
  ],
  [({ row }) => row.id >= 75_001 && row.id <= 76_999, ({ row }) => [47701, { tid: row.id }, PREVIEW]],
  [() => true, plain],
];

/** Shows what an item is, in the window that knows its kind; where that is missing, in plain words. */
export function openTips(request: ItemTipsRequest): void {
  const all = Array.isArray(request) ? request : [request];
  const [row, piece, mode, title] = all as [ItemRow?, any?, any?, string?];
  // No table knows it, or what it pays for is over.
  if (!row) return;
  const asked: Asked = { row, piece, mode: mode ?? PREVIEW, title: title || undefined, all };
  const wanted = RULES.find(([fits]) => fits(asked))![1](asked);
  const [view, ...args] = App.ViewMgr.isRegister(wanted[0]) ? wanted : [PLAIN, row];
  // It may still show something else, under whatever has come up since.
  App.ViewMgr.close(view);
  App.ViewMgr.open(view, ...args);
}
