import { App } from '../../core/App';
import type { EventName } from '../../core/EventMgr';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { TileLayout } from '../../engine';
import { type CommonListBase, type IconData, ItemIconView, JumpUtils, listIn, StringUtils, withSkin } from '../../ui';
import { type Rank, sortCells } from './cells';

/** Content and targets of a tab. */
export interface ListRules {
  /** State of the skin: without buttons, with one, with two, or with one and a choice between two types of items. */
  state: 'type1' | 'type2' | 'type3' | 'type4';
  cells: () => IconData[];
  /** Criteria by which the cells are sorted, the most important one first. */
  order: readonly Rank[];
  /** Text of the empty tab, and the jump to a source of such items. */
  emptyText: number;
  jump: () => number | string;
  /** Texts of the buttons, and the views that they open. */
  buttons?: readonly (readonly [text: number, view: number, ...args: unknown[]])[];
  /** Events after which the tab is filled again. */
  on?: readonly EventName[];
  cell?: new () => ItemIconView;
  /** Columns and gaps that differ from `GRID`. */
  grid?: Partial<TileLayout>;
}

/** The padding at the top leaves room for marks that extend beyond a cell. */
const GRID = { requestedColumnCount: 6, horizontalGap: 4, verticalGap: 10, paddingTop: 8 };
const GET_MORE_TEXT = 3346;

/** Tab of the bag that shows one type of items as a grid. If it is empty, it shows a text and a link to a source. */
export abstract class BagListView extends withSkin(BaseUiView, 'djListSkin') {
  protected abstract readonly rules: ListRules;

  protected get grid(): CommonListBase<IconData> {
    const { cell = ItemIconView, grid } = this.rules;
    return listIn(this.scope, this.bagList, { row: cell, grid: { ...GRID, ...grid } });
  }

  override open(): void {
    super.open();
    this.currentState = this.rules.state;
    this.notxttwo.text = App.tr(GET_MORE_TEXT);
    StringUtils.underlineText(this.notxttwo);
    this.scope.tap(this.notxttwo, () => JumpUtils.jumpToView(this.rules.jump()));
    for (const [place, button] of [this.eventBtn, this.eventBtn2].entries())
      this.scope.tap(button, () => this.#openTarget(place));
    this.scope.on(this.rules.on ?? [], this.fill, this);
    this.fill();
  }

  #openTarget(place: number): void {
    const [, view, ...args] = this.rules.buttons![place]!;
    App.ViewMgr.open(view, ...args);
  }

  protected fill(): void {
    const { cells, order, emptyText, buttons = [], grid } = this.rules;
    const sorted = sortCells(cells(), order);
    this.notxtone.text = App.tr(emptyText);
    this.nothing.visible = !sorted.length;
    // The background of empty places does not scroll with the list, so it is shown only if everything fits.
    this.wells.visible = !grid && sorted.length > 0 && sorted.length <= this.wells.numChildren;
    for (const [place, [text]] of buttons.entries()) [this.eventBtn, this.eventBtn2][place]!.label = App.tr(text);
    this.grid.refreshList(sorted);
  }
}
