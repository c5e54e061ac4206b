import { App } from '../../core/App';
import type { KV } from '../../core/GameUtils';
import { ItemRenderer, parseMarkup, Rows, TileLayout, UIEvent } from '../../engine';
import type { ItemsTipSkin, ItemsTipsDetailsSkin } from '../../skins.gen';
import {
  COUNTRY_TABS,
  ColorUtils,
  CommonListBase,
  DialogView,
  HeroTab1ItemRenderer,
  type IconData,
  ItemConfig,
  ItemIconView,
  type ItemRow,
  icons,
} from '../../ui';
import { contentsOf, isByCountry, rollText } from './contents';

const FIRST = 10810;
/** A box opened from within a box. */
const SECOND = 10813;

const ARTIFACT = 5;
const COLUMNS = 4;
const ROW = 144;
const GAP = 8;
/** Room that tabs and grid share. */
const ROOM = 608;
const TABS_HEIGHT = 100;
const NO_TABS_HEIGHT = 30;

/** An artifact also names the general it belongs to, and needs more room. */
const LOOKS = {
  artifact: { scale: 1, textSize: 22 },
  other: { scale: 0.9, textSize: 22, textColor: 0x66615c },
};
const GRIDS = {
  artifact: { renderer: 'SelectSQItemIconView', paddingLeft: 20, rowHeight: 164 },
  other: { renderer: ItemIconView, paddingLeft: 40, rowHeight: ROW - GAP },
};

/** Many items at once: rewards to come, or what a box can hold. */
export class ItemsTipsView extends DialogView {
  protected override readonly dialog = { shade: 'rt', closers: ['closeBtn', 'backBtn', 'useBtn'] };
  #grid?: CommonListBase<IconData>;
  #lists: KV[][] = [];

  constructor() {
    super();
    this.skinName = 'ItemsTipSkin';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.useBtn.label = App.tr(1586);
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
  }

  override open(data: KV[] | ItemRow, title?: string, hint?: string, roll = false): void {
    super.open();
    const row = roll ? (data as ItemRow) : undefined;
    const byCountry = Boolean(row && isByCountry(row));
    this.#lists = row ? contentsOf(row) : [data as KV[]];
    this.labTitle.textFlow = title ? parseMarkup(title) : App.tr2(3300);
    this.labHint.textFlow = row ? rollText(row) : hint ? parseMarkup(hint) : App.tr2(1047);
    this.listBtn.excluded = !byCountry;
    this.listBtn.height = byCountry ? TABS_HEIGHT : NO_TABS_HEIGHT;
    this.listBtn.selectedIndex = 0;
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.onChange, this);
    this.#grid ??= this.#makeGrid();
    this.#grid.open();
    this.onChange();
  }

  #makeGrid(): CommonListBase<IconData> {
    const layout = Object.assign(new TileLayout(), {
      requestedColumnCount: COLUMNS,
      horizontalGap: 35,
      verticalGap: GAP,
    });
    const grid = new CommonListBase<IconData>({ render: ItemIconView, layout, arrowShow: false, tileDist: 1 });
    this.content.addChild(grid);
    return grid;
  }

  /** Shows the list of the chosen tab from its top. */
  onChange(): void {
    const grid = this.#grid!;
    const list = this.#lists[this.listBtn.selectedIndex] ?? [];
    const kindOf = (type?: number) => (type === ARTIFACT ? 'artifact' : 'other');
    const cells = icons(list).map(cell => ({ ...cell, ...LOOKS[kindOf(cell.itemData.type)] }));
    const kind = cells.some(({ itemData }) => itemData.type === ARTIFACT) ? 'artifact' : 'other';
    const { renderer, paddingLeft, rowHeight } = GRIDS[kind];
    grid.itemList.renderer = renderer;
    Object.assign(grid.itemList.layout, { paddingLeft, rowHeight });
    const height = Math.min((rowHeight + GAP) * Math.ceil(cells.length / COLUMNS), ROOM - this.listBtn.height);
    this.content.height = height;
    grid.resetWH(this.content.width, height);
    grid.refreshList(cells);
    grid.scrollToTop();
  }

  /** The box on top goes first. */
  override closeSelf(): void {
    App.ViewMgr.close(App.ViewMgr.isOpen(SECOND) ? SECOND : FIRST);
  }

  override close(): void {
    this.#grid?.close();
    super.close();
  }
}

export interface ItemsTipsView extends ItemsTipSkin {}

/** One item and how many of it, as a line. */
export class ItemsTipsDetailsItemRenderer extends ItemRenderer<KV> {
  constructor() {
    super();
    this.skinName = 'ItemsTipsDetailsSkin';
  }

  protected override dataChanged(): void {
    const { k, v } = this.data;
    const itemData = ItemConfig.getItemData(k);
    if (!itemData) return;
    this.icon.data = { itemData, isBottom: false };
    ColorUtils.setTextColorByQuality(this.labName, itemData.name, itemData.quality);
    this.labCount.text = `X${v}`;
  }
}

export interface ItemsTipsDetailsItemRenderer extends ItemsTipsDetailsSkin {}
