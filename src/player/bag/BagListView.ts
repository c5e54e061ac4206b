import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { TileLayout, UIEvent } from '../../engine';
import type { djListSkin } from '../../skins.gen';
import { CommonListBase, type IconData, ItemIconView, JumpUtils, StringUtils } from '../../ui';
import type { Stack } from './BagModel';

/** What a tab shows and where it leads. */
export interface ListRules {
  state: 'type1' | 'type2' | 'type3' | 'type4';
  cells: () => IconData[];
  /** What ranks a cell, first things first; higher numbers come first. */
  order: ((cell: IconData) => number)[];
  /** Text of the empty tab, and the way to more of it. */
  empty: number;
  jump: () => number | string;
  /** Texts of the buttons and what they open. */
  buttons?: [text: number, open: () => void][];
  /** Events after which the tab is filled again. */
  on?: string[];
  renderer?: new () => ItemIconView;
  columns?: number;
}

const WIDTH = 608;
/** Room for the marks that stand out above a cell. */
const MARKS = 8;
const TO_GET = 3346;

/** How a piece looks in the bag. */
export const LOOK = { scale: 0.9, isbag: 1, popItemTips: 1, textColor: 0x66615c, textSize: 20 } as const;

export const column =
  (name: string) =>
  ({ itemData }: IconData): number =>
    Number(itemData[name] ?? 0);

export const BEST = [column('quality'), column('sequence'), column('id')];

/** A stack fills as many cells as it has piles; the full ones share one record, for there may be thousands. */
export function piles({ data, quantity }: Stack, more: Partial<IconData> = {}): IconData[] {
  const full: IconData = { itemData: data, count: quantity.pile, ...LOOK, ...more };
  const cells = new Array<IconData>(quantity.g).fill(full);
  if (quantity.min) cells[cells.length - 1] = { ...full, count: quantity.min };
  return cells;
}

const ranked = (cells: IconData[], order: ListRules['order']): IconData[] => {
  const ranks = new Map([...new Set(cells)].map(cell => [cell, order.map(rank => rank(cell))]));
  return cells.sort((a, b) => {
    if (a === b) return 0;
    const [first, second] = [ranks.get(a)!, ranks.get(b)!];
    const at = first.findIndex((rank, index) => rank !== second[index]);
    return at < 0 ? 0 : second[at]! - first[at]!;
  });
};

/** A tab of the bag: one kind of holding as a grid, or a word and a way where there is none. */
export abstract class BagListView extends BaseUiView {
  protected abstract readonly rules: ListRules;
  protected grid?: CommonListBase<IconData>;

  constructor() {
    super();
    this.skinName = 'djListSkin';
  }

  override open(): void {
    super.open();
    const { state, buttons = [], on = [] } = this.rules;
    this.currentState = state;
    for (const [index, button] of [this.eventBtn, this.eventBtn2].entries()) {
      button.label = buttons[index] ? App.tr(buttons[index][0]) : '';
      this.scope.tap(button, () => this.rules.buttons?.[index]?.[1]());
    }
    this.scope.tap(this.notxttwo, () => JumpUtils.jumpToView(Number(this.rules.jump())));
    this.scope.on(on, this.fill, this);
    this.#openGrid();
    this.fill();
  }

  #openGrid(): void {
    this.grid ??= this.#makeGrid();
    this.#fitGrid();
    this.scope.listen(this.bagList, UIEvent.RESIZE, this.#fitGrid, this);
    this.grid.open();
  }

  #fitGrid(): void {
    this.grid!.resetWH(WIDTH, this.bagList.height);
  }

  #makeGrid(): CommonListBase<IconData> {
    const { renderer = ItemIconView, columns = 6 } = this.rules;
    const layout = Object.assign(new TileLayout(), {
      requestedColumnCount: columns,
      horizontalGap: 4,
      verticalGap: 10,
      paddingTop: MARKS,
    });
    const grid = new CommonListBase<IconData>({
      render: renderer,
      layout,
      tileDist: 1,
      canScroller: true,
      width: WIDTH,
    });
    this.bagList.addChild(grid);
    return grid;
  }

  protected fill(): void {
    const { cells, order, empty } = this.rules;
    const shown = ranked(cells(), order);
    this.notxtone.text = App.tr(empty);
    this.notxttwo.text = App.tr(TO_GET);
    StringUtils.underlineText(this.notxttwo);
    this.nothing.visible = !shown.length;
    this.grid!.refreshList(shown);
  }

  override close(): void {
    this.grid?.close();
    super.close();
  }
}

export interface BagListView extends djListSkin {}
