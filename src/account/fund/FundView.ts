import { ask, explain } from '../../common';
import { ActivityIds } from '../../common/activity/ActivityConst';
import { closeSale, sellProduct } from '../../common/product';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { BaseUiView } from '../../core/views/BaseUiView';
import {
  ItemConfig,
  icons,
  JumpUtils,
  listIn,
  MONTH_CARDS_JUMP,
  OVER_TEXT,
  Row,
  showItems,
  TWO_UNITS,
  withSkin,
} from '../../ui';
import { recharge } from '../recharge/activity';
import { monthCards } from '../recharge/monthCards';
import { CLOSED, FOR_SALE, type FundOffer, MonthlyFundConst } from './MonthlyFundModel';
import { MonthlyFundProxy } from './MonthlyFundProxy';

const PREVIEW = 44_011;

interface Day {
  fund: number;
  day: number;
  k: number;
  v: number;
}

/** Base of the funds' tabs, before and after the purchase. */
abstract class FundView extends withSkin(BaseUiView, 'MonthlyFund128MainSkin') {
  protected abstract readonly fund: number;
  /** Ids of texts: the slogan during the sale, and the question for players without the month card. */
  protected abstract readonly texts: { slogan: number; card: number };
  /** Bindings of the current state. */
  readonly #stateScope = this.scope.child();

  override open(): void {
    super.open();
    this.scope.tap(this.btnHelp, () => explain(App.tr(3005), App.UserData.monthlyFund.row(this.fund)?.describe ?? ''));
    this.scope.tap(this.btnPreview, () => void App.ViewMgr.open(PREVIEW, pairs(this.#offer?.reward)));
    this.scope.tap(this.btnAll, () => void MonthlyFundProxy.inst().mFundRewardReq(this.fund, 0));
    this.scope.on(MonthlyFundConst.MONTHLYFUND_UPDATE, this.#draw, this);
    this.#draw();
  }

  get #offer(): FundOffer | undefined {
    return App.UserData.monthlyFund.vo[this.fund];
  }

  #draw(): void {
    this.#stateScope.clear();
    App.UserData.monthlyFund.markViewed(this.fund);
    // `d` is the current day of a bought fund, from 1, or the state of one that the player has not bought.
    const { d, left } = App.UserData.monthlyFund.fund(this.fund);
    const offer = this.#offer;
    if (d === CLOSED || !offer) return;
    const forSale = d === FOR_SALE;
    this.currentState = forSale ? 'beforeBuy' : 'afterBuy';
    this.banner.source = App.UserData.monthlyFund.row(this.fund)?.banner ?? '';
    const text = forSale ? 3603 : 3622;
    this.#stateScope.countdown(this.cdLb, left, { text, form: TWO_UNITS, done: () => this.#draw() });
    if (forSale) this.#drawOffer(offer, left.hasRunOut);
    else this.#drawDays(offer, d);
  }

  /** A fund cannot be bought after its time is over, even if the server has not closed it yet. */
  #drawOffer({ pid, days, value, show, card }: FundOffer, isOver: boolean): void {
    this.titleLb.textFlow = App.tr2(this.texts.slogan);
    this.goldLb.textFlow = App.tr2(3601, recharge.model.getMsg(pid)?.g ?? 0);
    this.daysLb.textFlow = App.tr2(3602, days, value);
    this.showLb.text = App.tr(3604);
    showItems(this.#stateScope, this.showGrp, show, { gap: 12 });
    if (isOver) closeSale(this.btnBuy, OVER_TEXT);
    else
      sellProduct(this.#stateScope, this.btnBuy, pid, 3605, buy => {
        if (monthCards()?.isActive(card)) buy();
        else ask(App.tr(this.texts.card), () => JumpUtils.jumpToView(MONTH_CARDS_JUMP));
      });
  }

  #drawDays({ days, value, reward }: FundOffer, currentDay: number): void {
    const { monthlyFund } = App.UserData;
    const isAllClaimed = monthlyFund.getAllReward(this.fund);
    this.titleLb.textFlow = App.tr2(3608);
    this.goldLb.textFlow = App.tr2(3606, days);
    this.daysLb.textFlow = App.tr2(3607, value);
    this.dayTitle.text = App.tr(3610);
    this.reachedLb.textFlow = App.tr2(3609, currentDay);
    this.btnAll.label = App.tr(3611);
    this.btnAll.setEnabled(!isAllClaimed);
    const list = listIn<Day>(this.scope, this.dayGrp, { row: MonthlyFundAfterBuyItemRenderer, gap: 8 });
    list.refreshList(pairs(reward).map((item, index) => ({ ...item, day: index + 1, fund: this.fund })));
    list.scrollToItem3(monthlyFund.curShowRewardIndex(this.fund));
  }
}

export class MonthlyFund128View extends FundView {
  protected override readonly fund = ActivityIds.MonthlyFund128;
  protected override readonly texts = { slogan: 3600, card: 3621 };
}

export class MonthlyFund328View extends FundView {
  protected override readonly fund = ActivityIds.MonthlyFund328;
  protected override readonly texts = { slogan: 3623, card: 3624 };
}

/** Row with the reward of one day. */
export class MonthlyFundAfterBuyItemRenderer extends withSkin(Row<Day>, 'MonthlyFundAfterBuyItemSkin') {
  protected override draw({ fund, day, k, v }: Day): void {
    // `d`: current day of the fund, `ds`: days whose reward was claimed.
    const { d, ds } = App.UserData.monthlyFund.fund(fund);
    const [icon] = icons([{ k, v }], { isBottom: false, isShowCount: false, count: 0, scale: 0.8 });
    if (icon) this.icon.data = icon;
    this.dayLb.text = App.tr(3612, day);
    this.nameLb.text = ItemConfig.getItemName(k);
    this.countLb.textFlow = App.tr2(3614, v);
    const isDue = day <= d;
    const isClaimed = ds.includes(day);
    this.btnGet.visible = isDue;
    this.btnGet.label = App.tr(isClaimed ? 3615 : 3616);
    this.btnGet.setEnabled(!isClaimed);
    this.btnGet.setRedPoint(isDue && !isClaimed);
    this.waitLb.visible = !isDue;
    this.waitLb.text = App.tr(3613, day);
    this.scope.tap(this.btnGet, () => void MonthlyFundProxy.inst().mFundRewardReq(fund, day));
  }
}
