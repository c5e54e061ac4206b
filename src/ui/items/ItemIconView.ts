import { contributions } from '../../core/contributions';
import type { KV } from '../../core/kv';
import { classes, ItemRenderer } from '../../engine';
import type { LookRequest } from '../../hero/Hero';
import { CommItemRenderer } from './CommItemRenderer';
import { CELLS, type CellRules } from './cells';
import type { ItemRow } from './ItemConfig';
import { icons } from './icons';

declare module '../../engine/skin/components' {
  interface Components {
    ItemIconView: ItemIconView;
  }
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Cells of things that are no items, by their type. */
    cells?: Record<number, new () => CommItemRenderer>;
  }
}

/** What a screen says of an item to show; only the row is needed. */
export interface IconData {
  itemData: ItemRow;
  /** Kind of cell, where the row names none. */
  itemType?: number;
  /** Another player's general, shown as the server sent it. */
  npcData?: LookRequest;
  scale?: number;
  /** The player's own piece of that kind. */
  extra?: { slv?: number; plv?: number };
  hrdData?: unknown;
  /** A tap opens the tips unless this says otherwise. */
  popItemTips?: number | boolean;
  isbag?: number;
  id?: number;
  fromChatEquip?: boolean;
  fromChatProp?: boolean;
  isJigsaw?: number;
  count?: number;
  isShowCount?: boolean;
  isShowSmall?: boolean;
  star?: number;
  isShowStar?: boolean;
  lv?: number;
  isShowLTIcon?: boolean;
  isShowBg?: boolean;
  isBottom?: boolean;
  bottomText?: string;
  textColor?: number | string;
  textSize?: number;
  textY?: number;
  textBold?: boolean;
  isDeep?: boolean;
  isShop?: boolean;
  red?: boolean;
  new?: boolean;
  isGet?: boolean;
  isLock?: boolean;
  topIcon?: string;
  topText?: string;
  showEffect?: number;
  isGray?: boolean;
  isFirst?: number;
  step?: number;
}

const HERO = 2;
const ANY = 999;

type Kind = CellRules | (new () => CommItemRenderer);

/** The one cell for everything that can be counted: it shows each kind of thing in that kind's own way. */
export class ItemIconView extends ItemRenderer<IconData> {
  comp: CommItemRenderer | null = null;
  #kind: Kind | undefined;

  /** Shows so many of one item; nothing where there is none, or no table knows it. */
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
