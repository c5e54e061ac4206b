import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { parseMarkup, Rows, UIEvent } from '../../engine';
import {
  COUNTRY_TABS,
  DialogView,
  HeroTab1ItemRenderer,
  type IconData,
  ItemIconView,
  type ItemRow,
  icons,
  listIn,
  withSkin,
} from '../../ui';
import { contentsOf, isByCountry, rollText } from './contents';
import { BOX_CONTENTS } from './window';

/** View id for a box that was opened from inside another box. */
const BOX_IN_BOX_VIEW = 10813;

const ARTIFACT = 5;
const GAP = 8;
const GRID = { requestedColumnCount: 4, horizontalGap: 35, verticalGap: GAP };
/** Total height of tabs and grid. */
const MAX_HEIGHT = 608;
const TABS_HEIGHT = 100;
const NO_TABS_HEIGHT = 30;

/** The cell of an artifact also shows the general it belongs to, and needs more space. */
const LOOKS = {
  artifact: { scale: 1, textSize: 22 },
  other: { scale: 0.9, textSize: 22, textColor: 0x66615c },
};
const GRIDS = {
  artifact: { renderer: 'SelectSQItemIconView', paddingLeft: 20, rowHeight: 164 },
  other: { renderer: ItemIconView, paddingLeft: 40, rowHeight: 136 },
};

const lookOf = (type?: number) => (type === ARTIFACT ? 'artifact' : 'other');
const cellsOf = (items: KV[] = []): IconData[] =>
  icons(items).map(cell => ({ ...cell, ...LOOKS[lookOf(cell.itemData.type)] }));
/** If there is an artifact, all cells get its size. */
const gridOf = (cells: IconData[]) =>
  GRIDS[cells.some(({ itemData }) => itemData.type === ARTIFACT) ? 'artifact' : 'other'];

/** A list of items: rewards, or the possible contents of a box. */
export class ItemsTipsView extends withSkin(DialogView, 'ItemsTipSkin') {
  protected override readonly dialog = { shade: 'rt', closeButtons: ['useBtn'] };
  #lists: KV[][] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.useBtn.label = App.tr(1586);
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
  }

  override open(data: KV[] | ItemRow, title?: string, hint?: string, isBox = false): void {
    super.open();
    const row = isBox ? (data as ItemRow) : undefined;
    const byCountry = Boolean(row && isByCountry(row));
    this.#lists = row ? contentsOf(row) : [data as KV[]];
    this.labTitle.textFlow = title ? parseMarkup(title) : App.tr2(3300);
    this.labHint.textFlow = row ? rollText(row) : hint ? parseMarkup(hint) : App.tr2(1047);
    const tabsHeight = byCountry ? TABS_HEIGHT : NO_TABS_HEIGHT;
    this.listBtn.excluded = !byCountry;
    this.listBtn.height = tabsHeight;
    this.listBtn.selectedIndex = 0;
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.onChange, this);
    this.#fitHeight(tabsHeight);
    this.onChange();
  }

  /** Sets the height for the longest list. If it changed with the tab, the tabs would move away from the finger. */
  #fitHeight(tabsHeight: number): void {
    const cells = cellsOf(this.#lists[0]);
    const { rowHeight } = gridOf(cells);
    const rows = Math.ceil(cells.length / GRID.requestedColumnCount);
    this.content.height = Math.min((rowHeight + GAP) * rows, MAX_HEIGHT - tabsHeight);
  }

  /** Shows the list of the selected tab from its beginning. */
  onChange(): void {
    const grid = listIn<IconData>(this.scope, this.content, { row: ItemIconView, grid: GRID });
    const cells = cellsOf(this.#lists[this.listBtn.selectedIndex]);
    const { renderer, ...places } = gridOf(cells);
    grid.itemList.renderer = renderer;
    Object.assign(grid.itemList.layout, places);
    grid.refreshList(cells);
    grid.scrollToTop();
  }

  /** Closes the upper one of two boxes first. */
  override closeSelf(): void {
    App.ViewMgr.close(App.ViewMgr.isOpen(BOX_IN_BOX_VIEW) ? BOX_IN_BOX_VIEW : BOX_CONTENTS);
  }
}
