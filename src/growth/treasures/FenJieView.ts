import { PieceListView } from '../../common/gear';
import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { type ItemTap, Rows, UIEvent } from '../../engine';
import { by, ItemConfig, type ItemRow, Row, UIUtils, withSkin } from '../../ui';
import { GuoQiConfig } from './GuoQiConfig';
import { GuoQiEvent } from './GuoQiEvent';
import type { Ware } from './GuoQiModel';
import { showStars } from './stars';

const PREVIEW_VIEW = 30708;
const MAX_SELECTED = 10;
/** Jump to the draws for treasures. */
const DRAWS_JUMP = 3602;

/** A piece that can be dismantled: a treasure, or a pile of fragments. */
export interface Spare {
  /** Id of the treasure, or of the fragments' item. */
  id: number;
  row: ItemRow;
  ware?: Ware;
  /** How many there are, or how many were selected. */
  count: number;
  /** Whether the whole piece or pile is selected already. */
  seled?: boolean;
}

/** Cell of a treasure with its level and stars, or of fragments with their number. */
export class FenjieItemRenderer extends withSkin(Row<Spare>, 'FenjieItemSkin') {
  protected draw({ row, ware, count, seled = false }: Spare): void {
    // `pinzhi` is the frame in the colour of the quality.
    this.pinzhi.source = (ware ? GuoQiConfig.getGuoqiImage : ItemConfig.getQualityImage)(row.quality) ?? '';
    this.icon.source = row.icon ?? '';
    this.gqname.text = row.name;
    this.lv.text = String(ware?.lv ?? count);
    showStars(this.star, ware?.s ?? 0, { size: 18 });
    this.seled.visible = seled;
    for (const part of [this.pinzhi, this.icon]) UIUtils.setGrayFilter(part, seled);
  }
}

/** Tab for dismantling fragments, or treasures outside the slots. Selected ones appear in a row of their own. */
export class FenJieView extends withSkin(PieceListView<Spare>, 'FenJieSkin', 'release_guoqiIcon') {
  /** Selected amounts by id, in the order of selection. */
  readonly #selectedAmounts = new Map<number, number>();
  /** Whether fragments are shown instead of treasures. */
  #showsFragments = false;

  protected readonly rules = {
    pieces: () => this.#spares(),
    order: by<Spare>(
      ({ row }) => -row.quality,
      ({ ware }) => -(ware?.s ?? 0),
      ({ ware }) => -(ware?.lv ?? 0),
      ({ ware, id }) => (ware ? 0 : -id),
    ),
    row: FenjieItemRenderer,
    look: { grid: { requestedColumnCount: 5, horizontalGap: 10, verticalGap: 6, paddingLeft: 8, paddingTop: 8 } },
    // `#spares` returns only the chosen kind.
    filters: [1149, 1150].map(text => ({ text, passes: () => true })),
    filterState: {
      start: () => 0,
      changed: (index: number) => {
        this.#showsFragments = index > 0;
      },
    },
    on: [GuoQiEvent.GUOQI_RED],
    emptyText: 144012,
    sourceLink: [14404, () => DRAWS_JUMP] as const,
    choose: (spare: Spare) => this.#choose(spare),
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.fjBtn.label = App.tr(1151);
    this.chosen.renderer = FenjieItemRenderer;
  }

  override open(): void {
    this.#selectedAmounts.clear();
    this.#showsFragments = false;
    super.open();
    this.scope.listen(this.chosen, UIEvent.ITEM_TAP, ({ data }) => this.#deselect((data as ItemTap<Spare>).item));
    this.scope.on(GuoQiEvent.GuoQi_FJ, this.fillFromTop, this);
    this.scope.tap(this.fjBtn, this.#preview, this);
  }

  protected override fillFromTop(): void {
    this.#selectedAmounts.clear();
    super.fillFromTop();
  }

  /** Returns treasures or fragments, never both: a treasure can have the same id as a fragment. */
  #spares(): Spare[] {
    const { ws, ds, pw } = App.UserData.guoqi.guoqiData;
    const worn = new Set(Object.values(pw));
    const wares = ws
      .filter(({ id }) => !worn.has(id))
      .map(ware => ({ id: ware.id, row: ItemConfig.getItemData(ware.tid), ware, count: 1 }));
    const piles = ds.map(({ i, c }) => ({ id: i, row: ItemConfig.getItemData(i), count: c }));
    return (this.#showsFragments ? piles : wares).flatMap(({ row, ...spare }) => (row ? [{ row, ...spare }] : []));
  }

  /** Keeps the selected pieces that are still there. */
  protected override fill(): void {
    const spares = new Map(this.#spares().map(spare => [spare.id, spare]));
    for (const [id, amount] of this.#selectedAmounts) {
      const left = Math.min(amount, spares.get(id)?.count ?? 0);
      if (left) this.#selectedAmounts.set(id, left);
      else this.#selectedAmounts.delete(id);
    }
    super.fill();
    this.#show();
  }

  #show(): void {
    const { rows } = this.list.itemList;
    const spares = new Map(this.#spares().map(spare => [spare.id, spare]));
    for (const spare of rows.source as Spare[]) {
      const left = spares.get(spare.id)!.count - (this.#selectedAmounts.get(spare.id) ?? 0);
      if (!spare.ware) spare.count = left;
      spare.seled = left <= 0;
    }
    rows.refresh();
    this.chosen.rows = new Rows([...this.#selectedAmounts].map(([id, count]) => ({ ...spares.get(id)!, count })));
    const [some, full] = this.#showsFragments ? [1153, 1158] : [1152, 1157];
    this.tip.text = App.tr(this.#selectedAmounts.size < MAX_SELECTED ? some : full, this.#selectedAmounts.size);
  }

  /** Selects a piece. After ten pieces, only the row of selected ones reacts to taps. */
  #choose({ id, ware, row, count, seled }: Spare): void {
    if (this.#selectedAmounts.size >= MAX_SELECTED) return;
    if (ware) {
      if (seled) this.#selectedAmounts.delete(id);
      else this.#selectedAmounts.set(id, 1);
      this.#show();
    } else if (count > 0)
      App.ViewMgr.open(ITEM_WINDOW, ItemMode.CHOOSE_AMOUNT, row, count, (amount: number) => this.#add(id, amount));
  }

  #add(id: number, amount: number): void {
    this.#selectedAmounts.set(id, (this.#selectedAmounts.get(id) ?? 0) + amount);
    this.fill();
  }

  #deselect({ id }: Spare): void {
    this.#selectedAmounts.delete(id);
    this.#show();
  }

  #preview(): void {
    const chosen = this.chosen.rows.source as Spare[];
    const wares = chosen.filter(({ ware }) => ware);
    if (!chosen.length) ui.toast(App.tr(1198));
    else if (wares.length) App.ViewMgr.open(PREVIEW_VIEW, 0, wares, []);
    else App.ViewMgr.open(PREVIEW_VIEW, 1, [], chosen);
  }
}
