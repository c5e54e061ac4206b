import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import { type List, Rows } from '../../engine';
import {
  barLength,
  DialogView,
  type IconData,
  ItemIconView,
  icons,
  OVER_TEXT,
  Row,
  StringUtils,
  showCells,
  showItems,
  showOffer,
  TWO_UNITS,
  withSkin,
} from '../../ui';
import { ask, explain } from '..';
import { closeSale, priceOf, sellProduct } from '../product';
import type { PaidTrack, Plan, PlanStep } from './Plan';

const ALL = -1;
/** Height of a step's row, and length of the bar at both ends. */
const ROW_HEIGHT = 108;
const BAR_END = 50;
/** How many times its price the paid track is worth. */
export const WORTH_FACTOR = 15;

/** Returns the rewards of both tracks as cells, marked as claimed or locked. */
function rewardsOf(plan: Plan, step: PlanStep): { base: IconData[]; added: IconData[] } {
  const look = { isBottom: false, scale: 0.7 };
  return {
    base: icons(step.reward ? [step.reward] : [], { ...look, isGet: plan.isTaken(step, 'bget') }),
    added: icons(step.added, { ...look, isGet: plan.isTaken(step, 'sget'), isLock: !plan.bought }),
  };
}

function show(list: List, cells: IconData[]): void {
  list.renderer = ItemIconView;
  list.rows = new Rows(cells);
}

/** A step with its rewards. */
class PlanRow extends withSkin(Row<{ plan: Plan; step: PlanStep }>, 'StudyPlaneRendererSkin') {
  protected draw({ plan, step }: { plan: Plan; step: PlanStep }): void {
    const { texts, purchaseView, claim } = plan.rules;
    const { base, added } = rewardsOf(plan, step);
    const reached = plan.isReached(step);
    const taken = plan.isTaken(step, 'bget');
    const [moreText, claimText, notReachedText] = texts.states;
    this.lab.text = App.tr(texts.step, step.exp);
    show(this.baseList, base);
    show(this.addList, added);
    this.btn.visible = !(taken && plan.isTaken(step, 'sget'));
    this.btn.label = App.tr(taken ? moreText : reached ? claimText : notReachedText);
    this.btn.setEnabled(reached);
    this.btn.setRedPoint(plan.isWaiting(step));
    this.scope.tap(this.btn, () => {
      if (taken && !plan.bought && plan.isOver) ui.toast(App.tr(OVER_TEXT));
      else if (taken && !plan.bought) ask(App.tr(texts.ask), () => App.ViewMgr.open(purchaseView));
      else claim(step.index);
    });
  }
}

/** Returns the row to scroll to, so that the next reward is visible. */
export function firstRow(steps: readonly { reached: boolean; claimed: boolean }[]): number {
  const next = steps.findIndex(({ claimed }) => !claimed);
  if (next < 0) return Math.max(0, steps.length - 5);
  const row = next > steps.length - 6 ? steps.length - 4 : next;
  return Math.max(0, steps[next]!.reached ? row : row - 1);
}

/** The steps of a plan with their rewards. */
export abstract class PlanView extends withSkin(DialogView, 'StudyPlaneViewSkin') {
  protected abstract readonly plan: Plan;

  override open(): void {
    super.open();
    const { texts, purchaseView, claim, changed } = this.plan.rules;
    this.frame!.title = App.tr(texts.title);
    this.txt2.text = App.tr(texts.note);
    this.getbtn.label = App.tr(texts.claimAll);
    this.bigTxt.text = App.tr(texts.great);
    this.listSteps.renderer = PlanRow;
    this.scope.tap(this.tipBtn, () => explain(App.tr(texts.help[0]), App.tr(texts.help[1])));
    this.scope.tap(this.buyBtn, () => App.ViewMgr.open(purchaseView));
    this.scope.tap(this.getbtn, () => claim(ALL));
    this.scope.on(changed, this.updateView, this);
    this.updateView();
    this.scope.frames(1, this.moveToGet, this);
  }

  updateView(): void {
    const { plan } = this;
    const { steps, bought, isOver, rules } = plan;
    const { texts } = rules;
    const { exp } = plan.now;
    this.scope.countdown(this.time, rules.left(), { form: TWO_UNITS, text: 3790, done: () => this.updateView() });
    this.buyBtn.label = App.tr(bought ? texts.bought : isOver ? OVER_TEXT : texts.buy);
    this.buyBtn.setEnabled(!bought && !isOver);
    const price = bought ? undefined : priceOf(plan.product ?? '');
    this.moeny.text = price === undefined ? '' : App.tr(3001, price);
    this.txt1.textFlow = App.tr2(texts.exp, StringUtils.getResourcesStr(exp));
    const waits = steps.some(step => plan.isWaiting(step));
    this.getbtn.setEnabled(waits);
    this.getbtn.setRedPoint(waits);
    this.listSteps.rows = new Rows(steps.map(step => ({ plan, step })));
    this.imgWay.height = ROW_HEIGHT * steps.length;
    const neededExp = steps.map(step => step.exp);
    this.imgBar.height = barLength(neededExp, exp, ROW_HEIGHT, BAR_END);
    this.#showGreat();
  }

  #showGreat(): void {
    const { great } = this.plan;
    this.bigTimes.text = great ? App.tr(this.plan.rules.texts.step, great.exp) : '';
    if (!great) return;
    const { base, added } = rewardsOf(this.plan, great);
    showCells(this.scope, this.bigList, [...base, ...added], { gap: 8 });
  }

  moveToGet(): void {
    const { plan } = this;
    const steps = plan.steps.map(step => ({ reached: plan.isReached(step), claimed: plan.isTaken(step, 'bget') }));
    const { viewport } = this.sc;
    if (viewport)
      viewport.scrollV = Math.min(ROW_HEIGHT * firstRow(steps), Math.max(0, viewport.contentHeight - this.sc.height));
  }
}

/** Sells the paid track of a plan. */
export abstract class PlanBuyView extends withSkin(DialogView, 'ZLJJSkin') {
  protected override readonly dialog = { shade: 'black' };
  protected abstract readonly plan: PaidTrack;

  override open(): void {
    super.open();
    const { plan } = this;
    const { texts, changed } = plan.rules;
    const [title, worth, atOnce] = texts.sale;
    this.toptxt.text = App.tr(title);
    this.txt1.text = App.tr(5818);
    this.txt2.text = App.tr(atOnce);
    this.txt3.textFlow = App.tr2(worth, WORTH_FACTOR);
    showItems(this.scope, this.list1, pairs(plan.shown?.reward));
    showOffer(this.scope, this.list2, plan.shown?.show ?? '');
    const sale = this.scope.child();
    const draw = () => {
      sale.clear();
      if (plan.bought) closeSale(this.buyBtn, 1108);
      else if (plan.isOver) closeSale(this.buyBtn, OVER_TEXT);
      else {
        sellProduct(sale, this.buyBtn, plan.product ?? '', 5822);
        if (plan.left?.value) sale.after(plan.left.leftMs, draw);
      }
    };
    this.scope.on(changed, draw);
    draw();
  }
}
