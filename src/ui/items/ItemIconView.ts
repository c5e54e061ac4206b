import { contributions } from '../../core/contributions';
import type { KV } from '../../core/kv';
import { classes, ItemRenderer } from '../../engine';
import type { LookRequest } from '../../hero/Hero';
import { CommItemRenderer } from './CommItemRenderer';
import { CELLS, type CellRules } from './cells';
import type { ItemRow } from './ItemConfig';
import { icons } from './icons';

declare module '../../core/contributions' {
  interface Contributions {
    /** Cells for things that are not items, by type. */
    cells?: Record<number, new () => CommItemRenderer>;
  }
}

/** An item to show, and how. Only `itemData` is required. */
export interface IconData {
  itemData: ItemRow;
  /** Type of the cell, if the item's row has none. */
  itemType?: number;
  /** Identifies an opponent's general. A tap requests and shows the details. */
  npcData?: LookRequest;
  scale?: number;
  /** The piece whose details a tap shows: its type, level and stars. */
  extra?: { tid?: number; slv?: number; plv?: number };
  /** The general whose details a tap shows. */
  hrdData?: unknown;
  /** Whether a tap shows the item's details; true by default. */
  popItemTips?: number | boolean;
  /** 1 if a tap offers to use the item, as in the bag. */
  isbag?: number;
  /** Id of the player's own piece. The item's id is in `itemData`. */
  id?: number;
  /** Whether a tap mentions the item in the player's chat message. */
  fromChatEquip?: boolean;
  fromChatProp?: boolean;
  /** Set for pieces of the jigsaw: 1 in the list, 2 in the picture. */
  isJigsaw?: number;
  count?: number;
  /** Whether a count of 0 is shown too. */
  isShowCount?: boolean;
  /** Whether the count is a share, shown as a percentage. */
  isShowSmall?: boolean;
  star?: number;
  isShowStar?: boolean;
  lv?: number;
  /** Whether the badge with the level is shown. */
  isShowLTIcon?: boolean;
  isShowBg?: boolean;
  /** Whether the name is shown below the cell; true by default. */
  isBottom?: boolean;
  bottomText?: string;
  textColor?: number | string;
  textSize?: number;
  textY?: number;
  textBold?: boolean;
  /** Whether the background is dark, so that the name needs a bright colour and an outline. */
  isDeep?: boolean;
  /** Whether the name of an artifact is that of the general it belongs to. */
  isShop?: boolean;
  red?: boolean;
  new?: boolean;
  /** Whether the item is claimed. Its cell is shaded. */
  isGet?: boolean;
  isLock?: boolean;
  topIcon?: string;
  topText?: string;
  /** 1 for a glow, 2 for a light that runs around the cell. */
  showEffect?: number;
  isGray?: boolean;
  /** A mark on the picture: 1 for a random item, 2 or 3 for the first victory. */
  isFirst?: number;
  /** Step between two stars of a talisman. */
  step?: number;
}

const HERO = 2;
const ANY = 999;

/** Item of a cell that shows only its frame, for a place without a general. */
export const EMPTY_FRAME = { id: 0, name: '', icon: '', type: HERO, quality: 1 } as ItemRow;

type Kind = CellRules | (new () => CommItemRenderer);

/** The cell for everything that can be counted. It draws each type of item by the rules of that type. */
export class ItemIconView extends ItemRenderer<IconData> {
  comp: CommItemRenderer | null = null;
  #kind: Kind | undefined;

  /** Shows an item with its count. The cell stays empty if there is no item or no table has it. */
  show(item: KV | undefined, look?: Partial<IconData>): void {
    this.data = icons(item && [item], look)[0]!;
  }

  protected override dataChanged(): void {
    const { data } = this;
    if (!data) {
      this.removeComView();
      return;
    }
    data.itemType = data.npcData ? HERO : data.itemData?.type || data.itemType || ANY;
    this.updateComView(this.getComViewClass(data.itemType));
    this.scale = data.scale ?? 1;
    this.comp!.data = data;
    this.comp!.scale = 1;
  }

  getComViewClass(type: number): Kind {
    return CELLS[type] ?? contributions.all('cells').find(own => own[type])?.[type] ?? CELLS[ANY]!;
  }

  updateComView(kind: Kind): void {
    if (this.#kind === kind) return;
    this.removeComView();
    this.createComView(kind);
  }

  removeComView(): void {
    this.comp?.removeFromParent();
    this.comp = null;
    this.#kind = undefined;
  }

  createComView(kind: Kind): void {
    this.#kind = kind;
    this.comp = typeof kind === 'function' ? new kind() : new CommItemRenderer(kind);
    this.addChild(Object.assign(this.comp, { horizontalCenter: 0, verticalCenter: 0 }));
  }
}

classes.add({ ItemIconView });
