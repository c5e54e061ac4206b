import { PieceListView } from '../../common/gear';
import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { TALISMAN_DETAILS } from '../../core/views/screens';
import { by, type ChoiceData, ItemConfig, ItemIconView, Row, type TabRules, TabWindow, withSkin } from '../../ui';
import { SymbolConfig } from './SymbolConfig';
import { SymbolConst, SymbolEvent } from './SymbolEvent';
import { BEST_FIRST, GET_MORE_LINK, SPARE_CHANGES, spareCells, type TalismanCell } from './words';

const RESONANCES_VIEW = 47702;
const MELT_VIEW = 47706;
const MERGE_VIEW = 47713;

/** Pictures of the tabs' buttons. */
const [CHOSEN_TAB, OTHER_TAB] = ['gq_btn_spfjan_png', 'gq_btn_gqfjan_png'];

/** Tab of the bag with spare talismans and fragments. */
export class SymbolBagMainView extends withSkin(TabWindow, 'SymbolBagMainSkin') {
  protected override readonly redOn = [CommEvent.DAOJU_GX, SymbolEvent.SYMBOL_ACTIVE];
  protected readonly tabs: TabRules[] = [
    { view: 47704, cls: 'SymbolBagView', text: 17235, part: 'btnSpare' },
    {
      view: 47705,
      cls: 'SymbolBagFragmentView',
      text: 17236,
      part: 'btnFragments',
      red: () => App.UserData.symbol.checkFragmentRed(),
    },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnResonance.label = App.tr(17237);
    this.btnMelt.label = App.tr(17238);
  }

  override open(type = 0): void {
    super.open(this.tabs[type]?.view);
    this.scope.tap(this.btnResonance, () => App.ViewMgr.open(RESONANCES_VIEW));
    this.scope.tap(this.btnMelt, () => App.ViewMgr.open(MELT_VIEW));
  }

  override openTab(view: number): boolean {
    const opened = super.openTab(view);
    this.btnSpare.bgStr = view === 47704 ? CHOSEN_TAB : OTHER_TAB;
    this.btnFragments.bgStr = view === 47705 ? CHOSEN_TAB : OTHER_TAB;
    return opened;
  }

  override refreshTabs(): void {
    super.refreshTabs();
    this.btnResonance.setRedPoint(App.UserData.symbol.checkActiveRed());
  }
}

/** List of the talismans that nobody wears. */
export class SymbolBagView extends withSkin(PieceListView<TalismanCell>, 'SymbolBagSkin') {
  protected readonly rules = {
    pieces: () => spareCells({ scale: 0.9 }),
    order: by(...BEST_FIRST),
    row: ItemIconView,
    look: { grid: { requestedColumnCount: 5, horizontalGap: 22, verticalGap: 10, paddingTop: 8, paddingLeft: 12 } },
    on: SPARE_CHANGES,
    emptyText: 17231,
    sourceLink: GET_MORE_LINK,
    choose: ({ talisman }: TalismanCell) => App.ViewMgr.open(TALISMAN_DETAILS, talisman, SymbolConst.PREVIEW),
  };
}

interface FragmentCell extends ChoiceData {
  count: number;
  /** Whether there are enough fragments for a talisman. */
  isMerge: boolean;
}

/** How many fragments fit into a cell. */
const MAX_PER_CELL = 9999;

/** Returns the number of fragments in each cell of a type. A type without fragments has one empty cell. */
export function pilesOf(owned: number): number[] {
  const piles = Array.from({ length: Math.ceil(owned / MAX_PER_CELL) }, (_, index) =>
    Math.min(MAX_PER_CELL, owned - index * MAX_PER_CELL),
  );
  return piles.length ? piles : [0];
}

export class SymbolBagFragmentItemRenderer extends withSkin(Row<FragmentCell>, 'SymbolBagFragmentItemRendererSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnMerge.label = App.tr(17240);
    this.btnGet.label = App.tr(17239);
    this.progress.labelVis = false;
    this.progress.slideDuration = 0;
  }

  protected draw({ itemData, count, isMerge, ...look }: FragmentCell): void {
    const need = Number(itemData.param);
    this.icon.data = { ...look, itemData };
    Object.assign(this.progress, { maximum: need, value: Math.min(count, need) });
    this.labCount.text = `${count}/${need}`;
    this.btnMerge.visible = isMerge;
    this.btnMerge.setRedPoint(isMerge);
    this.btnGet.visible = !isMerge;
    this.scope.tap(this.btnMerge, () => App.ViewMgr.open(MERGE_VIEW, itemData));
    this.scope.tap(this.btnGet, () => App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, itemData));
  }
}

/** List of all fragments. Stacks that are large enough for a talisman come first. */
export class SymbolBagFragmentView extends withSkin(PieceListView<FragmentCell>, 'SymbolBagFragmentSkin') {
  protected readonly rules = {
    pieces: () => Object.keys(SymbolConfig.symbol_fragment).flatMap(id => this.#cells(Number(id))),
    order: by<FragmentCell>(
      ({ isMerge }) => Number(!isMerge),
      ({ itemData }) => -itemData.id,
    ),
    row: SymbolBagFragmentItemRenderer,
    look: { grid: { requestedColumnCount: 4, horizontalGap: 14, verticalGap: 12, paddingTop: 8 } },
    on: SPARE_CHANGES,
    emptyText: 17231,
    sourceLink: GET_MORE_LINK,
  };

  #cells(id: number): FragmentCell[] {
    const itemData = ItemConfig.getItemData(id);
    if (!itemData) return [];
    const owned = App.UserData.symbol.getFragmentCount(id);
    const isMerge = owned > 0 && owned >= Number(itemData.param);
    const look = { scale: 0.9, textColor: 0x66615c, textSize: 20 };
    return pilesOf(owned).map(count => ({ itemData, count, isMerge, ...look }));
  }
}
