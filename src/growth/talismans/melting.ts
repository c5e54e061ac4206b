import { explain } from '../../common';
import { SELECTION_GRID, type StackChoice, StackMeltView } from '../../common/gear';
import { App } from '../../core/App';
import type { GameEvent } from '../../core/EventMgr';
import { setting } from '../../core/GameData';
import { by, ItemConfig, JumpUtils, TALISMAN_SHOP_JUMP, type TabRules, TabWindow, withSkin } from '../../ui';
import { SymbolConfig } from './SymbolConfig';
import { SymbolEvent } from './SymbolEvent';
import { SymbolProxy } from './SymbolProxy';
import { type ItemMap, SymbolUtils } from './SymbolUtils';
import {
  BEST_FIRST,
  byQuality,
  GET_MORE_LINK,
  indexOfQuality,
  qualityAt,
  SPARE_CHANGES,
  spareCells,
  type TalismanCell,
} from './words';

/** Dismantling a talisman of this quality or better needs a second confirmation. */
const PRECIOUS = 5;
const { SYMBOL_SELECT_DECOMPOSE_QUALITY } = SymbolEvent;

/** Window for dismantling talismans and fragments. All its tabs show the same quality. */
export class SymbolDecomposeMainView extends withSkin(TabWindow, 'SymbolDecomposeMainSkin') {
  protected readonly tabs: TabRules[] = [
    { view: 47709, cls: 'SymbolRebornView', text: 17241, title: 17241 },
    { view: 47707, cls: 'SymbolDecomposeView', text: 17244, title: 17244 },
    { view: 47708, cls: 'SymbolDecomposeFragmentView', text: 17247, title: 17247 },
  ];
  #quality = 0;

  override open(view?: number): void {
    this.#quality = 0;
    super.open(view);
    this.scope.on(SYMBOL_SELECT_DECOMPOSE_QUALITY, ({ data }: GameEvent<number>) => {
      this.#quality = data;
    });
  }

  override openTab(view: number): boolean {
    return super.openTab(view, this.#quality);
  }
}

type Piece = StackChoice & Partial<Pick<TalismanCell, 'talisman'>>;

/** Differences between the tabs. The numbers are ids of texts. */
interface MeltKind {
  header: number;
  button: number;
  emptyToast: number;
  question: number;
  order: ((piece: any) => number)[];
  pieces: (amountOf: (id: number, owned: number) => number) => Piece[];
  yields: (piece: any) => ItemMap[];
  send: (picked: Piece[]) => unknown;
}

/** Base of the tabs: lists the pieces to dismantle, and the items that the selected ones give. */
abstract class SymbolMeltView extends withSkin(StackMeltView<Piece>, 'SymbolDecomposeSkin') {
  protected abstract readonly kind: MeltKind;
  #quality = 0;

  protected get rules() {
    const { pieces, order, yields, question, emptyToast, send } = this.kind;
    return {
      ...SELECTION_GRID,
      emptyText: 17231,
      sourceLink: GET_MORE_LINK,
      fullToast: 1587,
      emptyToast,
      pieces: () => pieces((id, owned) => this.amountOf(id, owned)),
      order: by<Piece>(...order),
      send,
      filters: byQuality<Piece>(),
      filterState: {
        start: () => indexOfQuality(this.#quality),
        changed: (index: number) => App.EventMgr.event(SYMBOL_SELECT_DECOMPOSE_QUALITY, qualityAt(index)),
      },
      on: SPARE_CHANGES,
      // Artifacts and talismans have the same limit.
      maxCount: () => Number(setting('artifact_init', 'decNumber')),
      yields: (piece: Piece) => Object.values(yields(piece).reduce(SymbolUtils.mergeKvs, {})),
      question: (picked: Piece[]) =>
        picked.some(({ itemData }) => itemData.quality >= PRECIOUS) ? question : undefined,
    };
  }

  override open(quality = 0): void {
    this.#quality = quality;
    super.open();
    this.labGain.textFlow = App.tr2(this.kind.header);
    this.btnMelt.label = App.tr(this.kind.button);
    this.scope.tap(this.btnShop, () => JumpUtils.jumpToView(TALISMAN_SHOP_JUMP));
    this.scope.tap(this.btnTips, () => explain(App.tr(17272), App.tr(17273)));
  }
}

const ids = (picked: Piece[]): string => picked.map(({ id }) => id).join(';');
// `requireSelection` only means that the cell can be selected.
const talismans = { pieces: () => spareCells({ requireSelection: true }) as Piece[], order: BEST_FIRST };

/** Tab that turns a talisman into the fragments that make one, and refunds all costs of its levels and stars. */
export class SymbolRebornView extends SymbolMeltView {
  protected readonly kind: MeltKind = {
    header: 17242,
    button: 17243,
    emptyToast: 17261,
    question: 17264,
    ...talismans,
    yields: ({ talisman }: TalismanCell) => [
      SymbolConfig.getSymbolMergeItems(talisman),
      SymbolConfig.getGradeCost(talisman),
      SymbolConfig.getStarCost(talisman),
    ],
    send: picked => SymbolProxy.inst().rebornReq(ids(picked)),
  };
}

export class SymbolDecomposeView extends SymbolMeltView {
  protected readonly kind: MeltKind = {
    header: 17245,
    button: 17246,
    emptyToast: 17262,
    question: 17265,
    ...talismans,
    yields: ({ talisman }: TalismanCell) => [
      SymbolConfig.getSymbolDecomposeItems(talisman),
      SymbolConfig.getGradeCost(talisman),
      SymbolConfig.getDecomposeFinalItems(talisman),
    ],
    send: picked => SymbolProxy.inst().decomposeReq(ids(picked)),
  };
}

export class SymbolDecomposeFragmentView extends SymbolMeltView {
  protected readonly kind: MeltKind = {
    header: 17248,
    button: 17249,
    emptyToast: 17263,
    question: 17266,
    order: [({ itemData }: Piece) => -itemData.quality, ({ id }: Piece) => id],
    pieces: amountOf =>
      App.UserData.symbol.fl.flatMap(({ i, c }) => {
        const itemData = ItemConfig.getItemData(i);
        const look = { requireSelection: true, popItemTips: false, textSize: 20 };
        return itemData && c > 0 ? [{ itemData, id: i, allCount: c, selCount: amountOf(i, c), ...look }] : [];
      }),
    yields: ({ id, selCount = 0 }: Piece) => [SymbolConfig.getSymbolFragmentDecomposeItems({ i: id, c: selCount })],
    send: picked => {
      const amounts = picked.map(({ id, selCount }) => `${id}:${selCount}`).join(';');
      // If the reply is lost, the fragments may be gone, so they must not stay selected.
      this.scope.wait(SymbolProxy.inst().decomposeFragmentReq(amounts), () => {
        const kept = this.chosen.filter(({ id }) => !picked.some(sent => sent.id === id));
        this.pick(piece => kept.includes(piece));
      });
    },
  };
}
