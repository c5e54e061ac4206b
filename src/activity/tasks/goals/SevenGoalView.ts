import { isOver } from '../../../common/activity/ActivityVo';
import { follow } from '../../../common/activity/follow';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { ITEMS_POPUP } from '../../../core/views/screens';
import { type ItemTap, Rows, UIEvent } from '../../../engine';
import {
  applyButtonLook,
  type CommonListBase,
  chests,
  DialogView,
  GO_LOOK,
  ItemConfig,
  listIn,
  OVER_TEXT,
  RewardState,
  type RewardStateText,
  Row,
  rewardState,
  StringUtils,
  showItems,
  showMilestones,
  UIUtils,
  withSkin,
} from '../../../ui';
import {
  claimedGoals,
  daysOf,
  type Goal,
  type GoalDay,
  type GoalTab,
  goalsOf,
  priceOf,
  sevenGoal,
  tabsOf,
} from './activity';

const GOALS_PER_ROW = 2;
const [LOCKED, CHEST_TITLE, ALREADY_CLAIMED] = [3784, 4506, 4708];

export class SevenGoalView extends withSkin(DialogView, 'SevenGoalSkin') {
  protected override readonly dialog = { shade: 'black' };
  #day = 0;
  #tab?: number;
  #goals!: CommonListBase<Goal>;

  override open(): void {
    super.open();
    this.tip.text = App.tr(3788);
    this.jindutxt.text = App.tr(3789);
    this.dayList.renderer = SevenGoaItemRenderer;
    this.taskList.renderer = SevneTaskTabItemRenderer;
    const grid = { requestedColumnCount: GOALS_PER_ROW, horizontalGap: 8, verticalGap: 8 };
    this.#goals = listIn(this.scope, this.showList, { row: SevenGoalShowItemRenderer, grid });
    this.scope.listen(this.dayList, UIEvent.ITEM_TAP, this.#onDay, this);
    this.scope.listen(this.taskList, UIEvent.ITEM_TAP, this.#onTab, this);
    this.#day = 0;
    follow(this.scope, sevenGoal, { time: [this.time, 3790], draw: () => this.#draw() });
  }

  #onDay({ data }: { data?: ItemTap<GoalDay> }): void {
    const { locked, day } = data!.item;
    if (locked) ui.toast(App.tr(LOCKED));
    else this.#choose(day);
    this.#draw();
    this.#goals.scrollToTop();
  }

  #onTab({ data }: { data?: ItemTap<GoalTab> }): void {
    this.#tab = data!.item.id;
    this.#draw();
    this.#goals.scrollToTop();
  }

  #choose(day: number): void {
    this.#day = day;
    this.#tab = tabsOf(day)[0]?.id;
  }

  #draw(): void {
    const days = daysOf(sevenGoal.data);
    const open = days.filter(({ locked }) => !locked);
    if (!open.some(({ day }) => day === this.#day)) this.#choose(open.at(-1)?.day ?? 0);
    const tabs = tabsOf(this.#day);
    // After a reconnect the tabs may differ.
    if (!tabs.some(({ id }) => id === this.#tab)) this.#tab = tabs[0]?.id;
    this.dayList.rows = new Rows(days);
    this.dayList.selectedIndex = days.findIndex(({ day }) => day === this.#day);
    this.taskList.rows = new Rows(tabs);
    this.taskList.selectedIndex = tabs.findIndex(({ id }) => id === this.#tab);
    const goals = goalsOf(this.#day, this.#tab);
    // `few` is a picture in the space below a single row.
    this.few.visible = goals.length <= GOALS_PER_ROW;
    this.#goals.refreshList(goals);
    this.#drawChests();
  }

  #drawChests(): void {
    const { cr, cg } = sevenGoal.data;
    this.jindu.text = String(claimedGoals());
    showMilestones(this.cbar, {
      type: 0,
      progress: claimedGoals(),
      claimed: cg,
      offset: [-16, 10],
      rewards: Object.fromEntries(Object.entries(cr).map(([at, [first]]) => [at, first!])),
      box: chests((state, at) => this.#tapChest(state, at)),
    });
  }

  #tapChest(state: RewardStateText, at: number): void {
    if (state === rewardState.canGet) {
      void sevenGoal.proxy.SevenGoal(at);
      return;
    }
    if (state === rewardState.afterGet) ui.toast(App.tr(ALREADY_CLAIMED));
    App.ViewMgr.open(ITEMS_POPUP, sevenGoal.data.cr[at] ?? [], App.tr(CHEST_TITLE));
  }
}

/** Tab of a day: selected, open, or locked. */
export class SevenGoaItemRenderer extends withSkin(Row<GoalDay>, 'SevenGoalItemSkin') {
  protected override draw({ day, locked, red }: GoalDay): void {
    this.lab.text = App.tr(3786, StringUtils.NumberToChinese(day));
    this.lock.visible = locked;
    this.red.visible = red;
  }
}

export class SevneTaskTabItemRenderer extends withSkin(Row<GoalTab>, 'SevneTaskTabItemSkin') {
  protected override draw({ id, red }: GoalTab): void {
    this.lab.text = App.tr(id);
    this.red.visible = red;
  }
}

const LOOKS = {
  [RewardState.CAN_GET]: { text: 1118 },
  [RewardState.CANT_GET]: { text: 3785, ...GO_LOOK },
  [RewardState.GOT]: { text: 2247, grey: true },
};
const PROGRESS = { [RewardState.CAN_GET]: 3787, [RewardState.CANT_GET]: 3792, [RewardState.GOT]: 3793 };

/** A goal with its progress, or a discounted offer. */
export class SevenGoalShowItemRenderer extends withSkin(Row<Goal>, 'SevenGoalShowItemSkin') {
  override get recordId(): number {
    return this.data.tid;
  }

  protected override draw(goal: Goal): void {
    // `v` is the target. Offers have none.
    this.currentState = goal.v ? 'type0' : 'type1';
    this.a.textFlow = App.tr3(goal.dc);
    showItems(this.scope, this.showList, goal.rw, { scale: 0.8 });
    if (goal.v) this.#drawTarget(goal);
    else this.#drawSale(goal);
  }

  /** Draws a goal with its target `v` and its link `lk`. */
  #drawTarget({ tid, v, lk, task, state }: Goal): void {
    const enough = task.p >= v || state !== RewardState.CANT_GET;
    this.b.textFlow = App.tr2(PROGRESS[state], enough ? v : task.p, v);
    applyButtonLook(this.btn, state, LOOKS);
    if (state === RewardState.CANT_GET) sevenGoal.labelJumpButton(this.btn);
    this.scope.tap(this.btn, () => {
      if (state === RewardState.CAN_GET) void sevenGoal.proxy.SevenGoalTask(tid);
      else if (state === RewardState.CANT_GET && lk) sevenGoal.goTo(lk);
    });
  }

  /** Draws an offer with its full price `op` and its current price `dp`. */
  #drawSale({ tid, dc, op, dp, task, free }: Goal): void {
    this.xianjia1.text = App.tr(1120);
    this.xianjia0.text = App.tr(1121);
    for (const [price, image, count] of [
      [op, this.coinx1, this.muchx1],
      [dp, this.coinx0, this.muchx0],
    ] as const) {
      image.source = price ? ItemConfig.getItemIcon(price.k) : '';
      count.text = String(price?.v ?? 0);
    }
    const bought = Boolean(task.r);
    this.boxb.visible = !bought;
    this.yigoumai.visible = bought;
    this.yigoumai.text = App.tr(1108);
    const closed = Boolean(dp?.v) && isOver(sevenGoal.data);
    this.btntxt.text = App.tr(closed ? OVER_TEXT : 1188);
    UIUtils.setGrayFilter(this.boxb, closed);
    this.red.visible = free;
    this.scope.tap(this.boxb, () => {
      const pay = () => void sevenGoal.proxy.SevenGoalTask(tid);
      if (!dp?.v) pay();
      else payFor(() => priceOf(tid) ?? dp, { refused: sevenGoal.refusal, ask: ({ v }) => [3791, v, dc], pay });
    });
  }
}
