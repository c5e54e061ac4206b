import { App } from '../core/App';
import type { ItemRow } from '../ui';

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
const BOOKS = 10086;

interface Asked {
  row: ItemRow;
  piece: any;
  mode: any;
  title?: string;
  /** Everything, as it was asked. */
  all: readonly unknown[];
}

type Rule = [fits: (asked: Asked) => boolean, open: (asked: Asked) => void];

const open = (view: number, ...args: unknown[]): void => void App.ViewMgr.open(view, ...args);

const ofType =
  (type: number) =>
  ({ row }: Asked): boolean =>
    row.type === type;

const plain = ({ all }: Asked): void => open(PLAIN, ...all);

/** What shows an item, by its kind; the first that fits. */
const RULES: Rule[] = [
  [({ mode }) => mode === READ, plain],
  [
    ({ row }) => row['roll'] !== undefined && row['roll'] !== null,
    ({ row }) => open(App.ViewMgr.isOpen(BOXES[0]) ? BOXES[1] : BOXES[0], row, undefined, undefined, true),
  ],
  [
    ofType(9),
    ({ row, piece, mode, title }) => {
      const tool = piece ?? { uid: NOBODYS, slv: 0, plv: 0, tid: row.id };
      if (mode === DETAILS) open(43300, piece, 1);
      else if (mode === BAG) open(43303, tool, 0);
      else open(43303, tool, 0, [title]);
    },
  ],
  [
    ofType(4),
    ({ row, piece, mode, title }) => {
      const kind = mode === PREVIEW || (mode === BAG && !piece);
      open(30121, kind ? { tid: row.id } : piece, 0, [title]);
    },
  ],
  [
    ofType(6),
    ({ row, piece, mode }) => {
      const soul = mode === DETAILS ? piece : (piece ?? { id: NOBODYS, tid: row.id });
      open(30118, soul, mode);
    },
  ],
  [({ row }) => row.type === 7 && row.id < 72_000, ({ row }) => open(30711, 'pool', row.id)],
  [
    ofType(5),
    ({ row, piece, mode }) => {
      if (mode === BAG && piece) open(31001, piece, BAG);
      else open(31001, piece ?? { id: NOBODYS, tid: row.id, slv: 0 }, PREVIEW);
    },
  ],
  // A general's cell hands over how he looks in place of a mode.
  [ofType(2), ({ row, all }) => open(30134, row.id, undefined, all[2])],
  [
    ({ row }) => row.type === 13 && Boolean(row['booktype']) && row['booktype'] !== 3,
    ({ row }) => App.CtrlMgr.getCtrl(BOOKS)?.openDetailView2({ itemData: row }),
  ],
  [({ row }) => row.id >= 75_001 && row.id <= 76_999, ({ row }) => open(47701, { tid: row.id }, PREVIEW)],
  [() => true, plain],
];

/** Shows what an item is, in the window that knows its kind. */
export function openTips(request: ItemTipsRequest): void {
  const all = Array.isArray(request) ? request : [request];
  const [row, piece, mode, title] = all as [ItemRow, any?, any?, string?];
  const asked: Asked = { row, piece, mode: mode ?? PREVIEW, title: title || undefined, all };
  RULES.find(([fits]) => fits(asked))![1](asked);
}
