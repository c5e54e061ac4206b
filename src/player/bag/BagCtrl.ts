import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { CommEvent } from '../../core/CommEvent';
import { LayerManager } from '../../core/views/LayerManager';
import type { IconData } from '../../ui';
import { SHARDS } from './BagConfig';

const BOXES = 20104;
const DETAILS = 41301;

/** Modes of the details: one use, an amount of uses, only reading. */
const ONE = 1;
const MANY = 2;
const READ = 5;

/** Modes of the tips: a look ahead, a piece of the player's own, and only what the thing is. */
const PREVIEW = 0;
const OWN = 2;
const PLAIN = 3;
/** The page of each kind of piece; where its module is missing, the tips are plain. */
const PAGES: Record<number, number> = { 4: 30121, 5: 31001, 6: 30118, 9: 43303 };

const BOOKS = [55_000, 56_000] as const;
/** Effects that let the player choose. */
const CHOICES = [2, 5];

/** Registers the bag's windows, and answers every tap on a thing that lies in a bag. */
export class BagCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(CommEvent.CommEvent_ITEM_BAGTIPS, this.selebagItem, this);
  }

  selebagItem({ data }: { data?: IconData }): void {
    if (!data) return;
    const { itemData: row } = data;
    if (row['dropid']) this.#openBox(data);
    else if (this.#showPiece(data)) return;
    else if (row.type === 13 && row.id > BOOKS[0] && row.id < BOOKS[1])
      App.CtrlMgr.getCtrl(10086)?.openDetailView2(data);
    else if (CHOICES.includes(row['effecttype'])) App.ViewMgr.open(BOXES, row, true);
    else if (row['batchuse'] === 1) App.ViewMgr.open(DETAILS, MANY, row, data.count);
    else App.ViewMgr.open(DETAILS, row['batchuse'] === 0 ? READ : ONE, row);
  }

  #openBox({ itemData: row }: IconData): void {
    if (row['batchuse'] === 0) App.ViewMgr.open(BOXES, row, false);
    else if (row['batchuse'] !== 1) return;
    else if (row['category'] === SHARDS) App.ViewMgr.open(DETAILS, READ, row);
    else App.ViewMgr.open(BOXES, row, true);
  }

  /** Pieces that are told apart open the tips of their own kind. */
  #showPiece({ itemData: row, id = 0, isBox }: IconData & { isBox?: number }): boolean {
    const { artifact, hero } = App.UserData;
    const instance: Record<number, () => unknown> = {
      4: () => ({ tid: row.id }),
      5: () => artifact.get(id),
      6: () => hero.ss_[id],
      9: () => App.UserData.look('heroTool')?.get(id),
    };
    const type = row.type ?? 0;
    const find = instance[type];
    if (!find) return false;
    const fitting = type === 5 && isBox ? PREVIEW : OWN;
    const mode = App.ViewMgr.isRegister(PAGES[type]!) ? fitting : PLAIN;
    App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, [row, find(), mode]);
    return true;
  }
}
