import { App } from '../../core/App';
import type { EventName } from '../../core/EventMgr';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { TileLayout } from '../../engine';
import { type CommonListBase, type IconData, ItemIconView, JumpUtils, listIn, StringUtils, withSkin } from '../../ui';
import { type Rank, ranked } from './cells';

/** What a tab shows and where it leads. */
export interface ListRules {
  state: 'type1' | 'type2' | 'type3' | 'type4';
  cells: () => IconData[];
  /** What ranks the cells, the first of it first. */
  order: readonly Rank[];
  /** Text of the empty tab, and the jump to more of it. */
  empty: number;
  jump: () => number | string;
  /** Texts of the buttons, and the views that they open. */
  buttons?: readonly (readonly [text: number, view: number, ...args: unknown[]])[];
  /** Events after which the tab is filled again. */
  on?: readonly EventName[];
  cell?: new () => ItemIconView;
  /** Columns and gaps where they differ. */
  grid?: Partial<TileLayout>;
}

/** The room at the top is for marks that stand out above a cell. */
const GRID = { requestedColumnCount: 6, horizontalGap: 4, verticalGap: 10, paddingTop: 8 };
const TO_GET = 3346;

/** A tab of the bag: one kind of holding as a grid, or a word and a way where there is none. */
export abstract class BagListView extends withSkin(BaseUiView, 'djListSkin') {
  protected abstract readonly rules: ListRules;

  protected get grid(): CommonListBase<IconData> {
    const { cell = ItemIconView, grid } = this.rules;
    return listIn(this.scope, this.bagList, { row: cell, grid: { ...GRID, ...grid } });
  }

  override open(): void {
    super.open();
    this.currentState = this.rules.state;
    this.notxttwo.text = App.tr(TO_GET);
    StringUtils.underlineText(this.notxttwo);
    this.scope.tap(this.notxttwo, () => JumpUtils.jumpToView(this.rules.jump()));
    for (const [place, button] of [this.eventBtn, this.eventBtn2].entries())
      this.scope.tap(button, () => this.#follow(place));
    this.scope.on(this.rules.on ?? [], this.fill, this);
    this.fill();
  }

  #follow(place: number): void {
    const [, view, ...args] = this.rules.buttons![place]!;
    App.ViewMgr.open(view, ...args);
  }

  protected fill(): void {
    const { cells, order, empty, buttons = [], grid } = this.rules;
    const shown = ranked(cells(), order);
    this.notxtone.text = App.tr(empty);
    this.nothing.visible = !shown.length;
    // The empty places do not move with the list: they lie only behind one that need not be scrolled.
    this.wells.visible = !grid && shown.length > 0 && shown.length <= this.wells.numChildren;
    for (const [place, [text]] of buttons.entries()) [this.eventBtn, this.eventBtn2][place]!.label = App.tr(text);
    this.grid.refreshList(shown);
  }
}
