import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ITEMS_POPUP } from '../../../core/views/screens';
import {
  chests,
  RewardState,
  type RewardStateText,
  rewardState,
  StringUtils,
  showItems,
  showMilestones,
  withSkin,
} from '../../../ui';
import { continuityRecharge, daysDone, finalState, progress } from './activity';

const FINAL_TEXTS = { [RewardState.CANT_GET]: 6802, [RewardState.CAN_GET]: 6803, [RewardState.GOT]: 6804 };

export class ContinuityRechargeMainView extends withSkin(BaseUiView, 'ContinuityRechargeMainSkin') {
  override open(): void {
    super.open();
    this.scope.tap(this.getBtn, this.#takeFinal, this);
    const draw = () => this.#draw();
    follow(this.scope, continuityRecharge, { banner: this.banner, time: [this.cdLb, 6808], draw });
  }

  #draw(): void {
    const { data } = continuityRecharge;
    const { reward, condition, money, needDay, register, drawDays } = data;
    showItems(this.scope, this.itemGrp, reward, { gap: 10.5, scale: 86 / 108 });
    this.needLb.text = App.tr(6800, condition);
    this.rechargeLb.textFlow = App.tr2(6805, money);
    const done = daysDone(data);
    this.processLb.textFlow = App.tr2(done < needDay ? 6811 : 6801, done, needDay);
    const days = Array.from({ length: needDay }, (_, index) => index + 1);
    showMilestones(this.cbar, {
      type: 0,
      rewards: Object.fromEntries(days.map(day => [day, register[day]?.[0] ?? { k: 0, v: 0 }])),
      progress: progress(),
      claimed: drawDays,
      box: chests((state, day) => this.#tapDay(state, day)),
      label: day => App.tr(6806, StringUtils.NumberToChinese(day)),
      offset: [0, 10],
    });
    const state = finalState(data);
    this.getBtn.label = App.tr(FINAL_TEXTS[state]);
    this.getBtn.setEnabled(state !== RewardState.GOT);
    this.getBtn.setRedPoint(state === RewardState.CAN_GET);
  }

  #tapDay(state: RewardStateText, day: number): void {
    const { register, condition } = continuityRecharge.data;
    if (state === rewardState.canGet) void continuityRecharge.proxy.continuityRechargeGetRegisterReq(day);
    else {
      const hint = state === rewardState.beforeGet ? App.tr(6809, condition, day) : App.tr(6804);
      App.ViewMgr.open(ITEMS_POPUP, register[day] ?? [], App.tr(6810), hint);
    }
  }

  #takeFinal(): void {
    if (finalState(continuityRecharge.data) === RewardState.CANT_GET) ui.toast(App.tr(6807));
    else void continuityRecharge.proxy.continuityRechargeGetRewardReq();
  }
}
