import { App } from '../../core/App';
import { Log } from '../../core/Log';
import {
  classes,
  type Display,
  forward,
  HorizontalLayout,
  type Image,
  ItemRenderer,
  type ItemTap,
  type Label,
  List,
  parseMarkup,
  type RendererClass,
  Rows,
  Scroller,
  UIEvent,
  VerticalLayout,
} from '../../engine';
import { withSkin } from '../withSkin';

/** Scrolls a list just far enough to show the whole selected row. */
function showSelected(list: List): void {
  const row = list.getElementAt(list.selectedIndex);
  if (!row) return;
  list.scrollH = intoView(list.scrollH, row.x, row.width * row.scaleX, list.width);
  list.scrollV = intoView(list.scrollV, row.y, row.height * row.scaleY, list.height);
}

function intoView(position: number, start: number, length: number, room: number): number {
  if (start < position) return start;
  return Math.max(position, start + length - room);
}

export interface ButtonListItem {
  index: number;
  name: string;
  view: number;
  selected: boolean;
  isShow: boolean;
  isShowRed: number | boolean;
  scale?: number;
  /** Width of the tab within the strip. */
  width?: number;
  isLock: boolean;
}

/** Space between tabs, and the maximum width of a tab. */
const GAP = 5;
const MAX_TAB_WIDTH = 190;

/**
 * A strip of tabs, one for each sub view. A tap only calls `onSelectHandler`. If the view may be opened, the handler
 * calls `openSeclectView`.
 */
export class ButtonList extends Scroller {
  readonly dataArray: Rows<ButtonListItem>;
  readonly list = new List();
  #curView: number;

  constructor(
    names: string[],
    private readonly views: number[],
    private readonly onSelectHandler: (view: number) => void,
    private readonly onSelectTarget: unknown,
    { scale }: { scale?: number } = {},
  ) {
    super();
    this.#curView = views[0]!;
    this.dataArray = new Rows(
      views.map((view, index) => ({
        index,
        name: names[index] ?? '',
        view,
        selected: index === 0,
        isShow: true,
        isShowRed: 0,
        scale,
        isLock: false,
      })),
    );
  }

  init(renderer: RendererClass = ButtonTab, direction?: number): void {
    this.list.renderer = renderer;
    this.list.useVirtualLayout = false;
    this.setDirection(direction);
    if (direction !== 1) this.onPermanent(UIEvent.RESIZE, this.#fitWidths, this);
    this.list.rows = this.dataArray;
    this.list.onPermanent(UIEvent.ITEM_TAP, this.#onItemTap, this);
    this.viewport = this.list;
  }

  /** Arranges the tabs vertically if the direction is 1, otherwise horizontally. */
  setDirection(direction?: number): void {
    const upright = direction === 1;
    const layout = upright ? new VerticalLayout() : new HorizontalLayout();
    layout.gap = GAP;
    layout.horizontalAlign = 'center';
    if (!upright) layout.verticalAlign = 'middle';
    this.list.layout = layout;
    this.scrollPolicyH = upright ? 'off' : 'auto';
    this.scrollPolicyV = upright ? 'auto' : 'off';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.percentWidth = 100;
    this.percentHeight = 100;
    this.verticalCenter = 0;
  }

  #onItemTap({ data }: { data: ItemTap<ButtonListItem> }): void {
    const { view } = data.item;
    if (view === this.#curView) return;
    App.SoundManager.playClickEffect();
    showSelected(this.list);
    this.onSelectHandler.call(this.onSelectTarget, view);
  }

  openSeclectView(view: number, ...args: unknown[]): void {
    if (!this.views.includes(view)) {
      Log.trace('视图不存在:', view);
      return;
    }
    if (view !== this.#curView) App.ViewMgr.close(this.#curView);
    this.#curView = view;
    this.updateBtnSelected();
    App.ViewMgr.open(view, ...args);
  }

  setCurView(view: number): void {
    this.#curView = view;
  }

  getCurView(): number {
    return this.#curView;
  }

  getAllView(): number[] {
    return this.views;
  }

  updateBtnSelected(): void {
    for (const item of this.dataArray.source) item.selected = item.view === this.#curView;
    this.dataArray.refresh();
  }

  updateBtnRedPoint(view: number, value: number | boolean = 0): void {
    this.#change(view, { isShowRed: value });
  }

  updateShow(view: number, isShow: boolean): void {
    this.#change(view, { isShow });
    if (this.width) this.#fitWidths();
  }

  /** Widens the tabs if there are few, so that they fill the strip and are easier to tap. */
  #fitWidths(): void {
    const shown = this.dataArray.source.filter(({ isShow }) => isShow);
    const width = Math.min(MAX_TAB_WIDTH, (this.width - GAP * (shown.length - 1)) / shown.length);
    for (const item of shown) if (item.width !== width) this.dataArray.itemUpdated(Object.assign(item, { width }));
  }

  updateLock(view: number, isLock: boolean): void {
    this.#change(view, { isLock });
  }

  #change(view: number, values: Partial<ButtonListItem>): void {
    const item = this.dataArray.source.find(row => row.view === view);
    if (item) this.dataArray.itemUpdated(Object.assign(item, values));
  }

  /** Returns the tab of each view, for callers that add something to it. */
  getAllBtn(): Record<number, Display | undefined> {
    return Object.fromEntries(this.views.map((view, index) => [view, this.list.getElementAt(index)]));
  }
}

export interface TabRow {
  name?: string;
  selected?: boolean;
  red?: boolean;
  isLock?: boolean;
  isShow?: boolean;
  scale?: number;
  /** Pictures of the tab, normal and selected. */
  up?: string;
  down?: string;
}

/** Base class of tabs. Applies the scale of the record, and its selection if it has one. */
class Tab<T extends { scale?: number; selected?: boolean }> extends ItemRenderer<T> {
  override isHarmless = true;

  protected override dataChanged(): void {
    const { scale, selected } = this.data;
    this.scale = scale || 1;
    // If the record has no `selected`, the selection of the list decides.
    this.currentState = selected === undefined ? '' : selected ? 'down' : 'up';
  }
}

/** Space on both sides of a tab's text, and the smaller one for tabs that share the width of the strip. */
const [TAB_MARGIN, MIN_TAB_MARGIN] = [28, 16];

export class ButtonTab extends Tab<ButtonListItem> {
  declare lbName: Label;
  declare imgRedPoint: Image;
  declare imgLock: Image;

  protected override dataChanged(): void {
    super.dataChanged();
    const { name, isShow, isShowRed, isLock, width = 0 } = this.data;
    this.visible = this.includeInLayout = isShow;
    this.lbName.textFlow = parseMarkup(name);
    this.width = Math.max(this.lbName.width + 2 * (width ? MIN_TAB_MARGIN : TAB_MARGIN), width / this.scaleX);
    this.imgRedPoint.visible = Boolean(isShowRed);
    this.imgLock.visible = isLock;
  }
}

/** A text tab in windows with tabs. */
export class HeroTabItemRenderer extends withSkin(Tab<TabRow>, 'HeroTabItemSkin') {
  protected override dataChanged(): void {
    super.dataChanged();
    const { name = '', red, isLock, isShow } = this.data;
    this.lab.textFlow = parseMarkup(name);
    this.red.visible = Boolean(red);
    this.imgLock.visible = isLock === true;
    this.visible = isShow !== false;
  }
}

/** A tab with one picture for each state. The list's selection decides which one is visible. */
abstract class PictureTab<T> extends ItemRenderer<T> {
  override isHarmless = true;
  declare imgUp: string;
  declare imgDown: string;
}

forward(PictureTab, {
  imgUp: { part: 'upDisplay', as: 'source', standard: '' },
  imgDown: { part: 'downDisplay', as: 'source', standard: '' },
});

export class HeroTab1ItemRenderer extends withSkin(PictureTab<TabRow>, 'HeroTabItem1Sikn') {
  protected override dataChanged(): void {
    const { scale, red, up = '', down = '' } = this.data;
    this.scale = scale || 1;
    this.red.visible = Boolean(red);
    this.imgDown = down;
    this.imgUp = up;
  }
}

/** Records for `HeroTab1ItemRenderer`: a tab for all generals and one for each country. */
export const COUNTRY_TABS: TabRow[] = ['quan', 'wei', 'shu', 'wu', 'qun'].map(key => ({
  up: `tjp_btn_${key}a_png`,
  down: `tjp_btn_${key}l_png`,
}));

/** A tab that consists of two pictures. */
export class HeroListTabItemRenderer extends withSkin(
  PictureTab<{ imgUp: string; imgDown: string }>,
  'HeroListTabSkin',
) {
  protected override dataChanged(): void {
    this.imgUp = this.data.imgUp;
    this.imgDown = this.data.imgDown;
  }
}

/** A list of tabs that scrolls a tapped tab fully into view. */
export class HeroTabListView extends List {
  open(): void {
    this.on(UIEvent.ITEM_TAP, this.#onItemTap, this);
  }

  close(): void {
    this.off(UIEvent.ITEM_TAP, this.#onItemTap, this);
  }

  #onItemTap(): void {
    showSelected(this);
  }
}

classes.add({
  ButtonTab,
  HeroTabItemRenderer,
  HeroTab1ItemRenderer,
  HeroListTabItemRenderer,
  HeroTabListView,
});
