import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import type { EventName } from '../../../core/EventMgr';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Group, type ItemTap, UIEvent } from '../../../engine';
import {
  type ChoiceData,
  type CommonListBase,
  ItemConfig,
  type ItemCostItemRenderer,
  listIn,
  SelectItemIconView,
} from '../../../ui';
import type { Recipe } from './crafts';

const GRID = { requestedColumnCount: 6, horizontalGap: 2, verticalGap: 8, rowHeight: 96, paddingTop: 8 };
const { coin } = ItemConfig.resourceIds;
const COST = {
  enough: '<font color=#70A53D>{1}</font>/<font color=#6A6A63>{0}</font>',
  short: '<font color=#CF4634>{1}/{0}</font>',
};
const MISSING_TEXT = 7970;

/** Shows the details of a missing item. */
export const showMissing = (id: number): void =>
  App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, [
    ItemConfig.getItemData(id)!,
    undefined,
    undefined,
    App.tr(MISSING_TEXT),
  ]);

export function showCoins(cell: ItemCostItemRenderer, v: number): void {
  const own = ItemConfig.getItemCount(coin);
  cell.data = { k: coin, v, own, format: v <= own ? COST.enough : COST.short, space: 2 };
}

/** A recipe. The selected one is shaded. */
export class HeroEquipMergeItemRenderer extends SelectItemIconView {}

type RecipeChoice = ChoiceData & { itemData: Recipe };

/** Base of the workshop's pages: a list of recipes, and the details of the selected one. */
export abstract class RecipePage extends BaseUiView {
  declare itemGroup: Group;
  /** Number of the page: the equipment position or the country whose recipes it lists. */
  abstract readonly page: number;
  /** Id of the selected recipe. The selection stays when the page closes. */
  #chosen = 0;
  #list!: CommonListBase<RecipeChoice>;

  protected abstract get refreshOn(): readonly EventName<any>[];
  protected abstract rows(): Recipe[];
  protected abstract isRed(row: Recipe): boolean;
  protected abstract show(row: Recipe): void;

  override open(): void {
    super.open();
    this.#list = listIn(this.scope, this.itemGroup, { row: HeroEquipMergeItemRenderer, grid: GRID });
    this.#list.itemList.allowMultipleSelection = false;
    this.scope.listen(this.#list.itemList, UIEvent.ITEM_TAP, ({ data }) => this.#choose(data as ItemTap<RecipeChoice>));
    this.#chosen ||= this.rows().find(row => this.isRed(row))?.id ?? 0;
    this.refresh();
    this.scope.on([...this.refreshOn, CommEvent.DAOJU_GX], this.refresh, this);
  }

  protected get row(): Recipe | undefined {
    return this.rows().find(({ id }) => id === this.#chosen);
  }

  refresh(): void {
    const rows = this.rows();
    this.#chosen ||= rows[0]?.id ?? 0;
    // `requireSelection` only means that the cell can be selected.
    const look = { scale: 0.85, popItemTips: false, isBottom: false, requireSelection: true };
    this.#list.refreshList(rows.map(itemData => ({ itemData, red: this.isRed(itemData), ...look })));
    this.#list.itemList.selectedIndex = rows.findIndex(({ id }) => id === this.#chosen);
    if (this.row) this.show(this.row);
  }

  #choose({ item }: ItemTap<RecipeChoice>): void {
    this.#chosen = item.itemData.id;
    this.show(item.itemData);
  }
}
