import { BOX_WINDOW, ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { CommEvent } from '../../core/CommEvent';
import type { GameEvent } from '../../core/EventMgr';
import { FODDER_TYPE } from '../../growth/books/books';
import type { IconData, ItemRow } from '../../ui';
import { SHARDS } from './BagConfig';
import { BagProxy } from './BagProxy';

/** Modes of the item tips: a preview, or a piece that the player owns. */
const PREVIEW = 0;
const OWN = 2;

/** The ids of books are between these two. */
const BOOK_IDS = [55_000, 56_000] as const;
/** Values of `effecttype` for items whose content the player chooses. */
const CHOICE_EFFECTS = [2, 5];

/** Item types. Weapons are generals' own ones. */
const EQUIPMENT = 4;
const ARTIFACT = 5;
const SOUL = 6;
const WEAPON = 9;
const BOOK = 13;

/** Functions that return the player's own piece behind a cell, by item type. Other types have no individual pieces. */
const PIECES: Record<number, (cell: IconData & { id: number }) => unknown> = {
  [EQUIPMENT]: ({ itemData }) => ({ tid: itemData.id }),
  [ARTIFACT]: ({ id }) => App.UserData.artifact.get(id),
  [SOUL]: ({ id }) => App.UserData.hero.ss_[id],
  [WEAPON]: ({ id }) => App.UserData.heroTool.get(id),
};

const isWearableBook = ({ type, id, booktype }: ItemRow): boolean =>
  type === BOOK && id > BOOK_IDS[0] && id < BOOK_IDS[1] && booktype !== FODDER_TYPE;

/** Cell of an item. `isBox` marks the content of a box, which the player does not have yet. */
type BagCell = IconData & { isBox?: number };

/** Handles all taps on items in the bag. */
export class BagCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(CommEvent.CommEvent_ITEM_BAGTIPS, this.selebagItem, this);
    // The player's currencies load before the bag. Pushes that change them in between must not be lost.
    App.EventMgr.on(AvatarEvent.AVATAR_LOAD_FIN, () => BagProxy.inst().registerPushMsg(), this);
  }

  /** Opens the view for an item. The column `batchuse` is 1 if the player can use several at once. */
  selebagItem({ data: cell }: GameEvent<BagCell>): void {
    const { itemData: row, count, isBox } = cell;
    if (row.dropid) this.#openBox(cell);
    else if (PIECES[row.type ?? 0]) this.#showPiece(cell);
    else if (isWearableBook(row)) App.CtrlMgr.getCtrl(10086)?.openDetailView2(cell);
    else if (CHOICE_EFFECTS.includes(row.effecttype ?? 0)) App.ViewMgr.open(BOX_WINDOW, row, true);
    else if (isBox || row.type === BOOK || row.batchuse === 0) App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, row);
    else if (row.batchuse === 1) App.ViewMgr.open(ITEM_WINDOW, ItemMode.CHOOSE_AMOUNT, row, count);
    else App.ViewMgr.open(ITEM_WINDOW, ItemMode.USE_ONE, row);
  }

  #openBox({ itemData: row }: IconData): void {
    if (row.batchuse === 0) App.ViewMgr.open(BOX_WINDOW, row, false);
    else if (row.batchuse !== 1) return;
    else if (row.category === SHARDS) App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, row);
    else App.ViewMgr.open(BOX_WINDOW, row, true);
  }

  #showPiece(cell: BagCell): void {
    const { itemData: row, id = 0, isBox } = cell;
    const piece = PIECES[row.type!]!({ ...cell, id });
    const mode = row.type === ARTIFACT && isBox ? PREVIEW : OWN;
    App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, [row, piece, mode]);
  }
}
