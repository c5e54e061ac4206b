import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { Amount, DialogView, fourSteps, type ItemRow, StringUtils, withSkin } from '../../ui';
import { DEALS, type Deal } from './deals';
import { showItemInfo } from './itemInfo';
import { areSourcesShown, itemSourcesOf, showItemSources } from './sources';
import { closeOnceSpent } from './spent';

/** Shown for ids that are missing in the tables, so that nothing of the previous item remains. */
const UNKNOWN: ItemRow = { id: 0, name: '', icon: '', quality: 1 };

/** An item with an action and an amount: read, use or buy it. */
export class ItemDetailsView extends withSkin(DialogView, 'ItemDetailsSkin') {
  protected override readonly dialog = { shade: 'blackBg' };

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `huoqubox` shows the sources of the item, below the heading `tujing`.
    this.tujing.textFlow = App.tr2(3313);
  }

  override open(mode: number, ...args: unknown[]): void {
    super.open();
    const deal = DEALS[mode]!(...args);
    const { row, showsSources, title = App.tr2(3305), amountText = [], limit = [], text = '', closesAfter } = deal;
    this.currentState = deal.state;
    this.tip.textFlow = title;
    this.txt.textFlow = StringUtils.formatTextFlow(text);
    // The heading of the amount, and the purchase limit.
    this.shuliang.textFlow = amountText;
    this.xiangou.textFlow = limit;
    this.xiangou.excluded = !limit.length;
    if (deal.state !== 'type4') showItemInfo(this, row ?? UNKNOWN);
    const sources = row && showsSources && areSourcesShown() ? itemSourcesOf(row) : [];
    showItemSources(this, this.ways, sources);
    this.huoqubox.excluded = !sources.length;
    this.#showButton(deal, this.#amountOf(deal));
    if (deal.price) closeOnceSpent(this, deal.price(1).k);
    if (!closesAfter) return;
    const [event, isInvalid] = closesAfter;
    this.scope.on(event, () => isInvalid() && this.closeSelf());
  }

  #amountOf(deal: Deal): Amount {
    const { most = 1, start } = deal;
    return new Amount(this.scope, {
      label: this.num,
      steps: fourSteps(this),
      most,
      start,
      changed: value => this.#showTerms(deal, value),
    });
  }

  /** Shows the price of an amount, and how many items it brings. */
  #showTerms({ price, pack }: Deal, amount: number): void {
    if (pack) this.icon.data = { ...this.icon.data, count: pack * Math.max(1, amount) };
    if (!price) return;
    const { k, v } = price(amount);
    this.price.data = { costid: k, costNum: StringUtils.getResourcesStr(v) };
  }

  #showButton({ button = '', soldOut = false, confirm }: Deal, amount: Amount): void {
    this.useBtn.label = button;
    this.useBtn.setEnabled(!soldOut);
    this.scope.tap(this.useBtn, () => {
      if (!amount.value) ui.toast(App.tr(1197));
      else if (confirm(amount.value) === true) return;
      this.closeSelf();
    });
  }
}
