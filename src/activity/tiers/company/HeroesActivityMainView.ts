import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { applyButtonLook, DialogView, GO_LOOK, icons, RewardState, withSkin } from '../../../ui';
import { playDemoFight } from '../../framework/fight';
import { ALL, commonRewardState, heroesActivity, targetState } from './activity';

const LOOKS = { [RewardState.CAN_GET]: { text: 4703 }, [RewardState.CANT_GET]: { text: 4702, ...GO_LOOK } };
const COMMON_REWARD_LOOKS = {
  [RewardState.CAN_GET]: { text: 4703 },
  [RewardState.CANT_GET]: { text: 4703 },
  [RewardState.GOT]: { text: 4709 },
};
const TOASTS = { [RewardState.CANT_GET]: 4707, [RewardState.GOT]: 4708 };

export class HeroesActivityMainView extends withSkin(DialogView, 'HeroesActivityMainViewSkin') {
  protected override readonly dialog = { shade: 'bg' };

  get #targets() {
    return [
      { row: this.row0, button: this.goBtn0, red: this.fcRedImg0, done: this.finishImg0 },
      { row: this.row1, button: this.goBtn1, red: this.fcRedImg1, done: this.finishImg1 },
      { row: this.row2, button: this.goBtn2, red: this.fcRedImg2, done: this.finishImg2 },
    ];
  }

  override open(): void {
    super.open();
    this.previewLb.text = App.tr(4700);
    this.remindLb.textFlow = App.tr2(4704);
    this.missionLb0.textFlow = App.tr2(4705);
    this.missionLb1.textFlow = App.tr2(4706);
    this.scope.tap(this.previewBtn, () =>
      playDemoFight(this.scope, heroesActivity, heroesActivity.proxy.HeroPreviewReq()),
    );
    this.scope.tap(this.getBtn, this.#takeAll, this);
    for (const [index, { button }] of this.#targets.entries()) this.scope.tap(button, () => this.#act(index + 1));
    follow(this.scope, heroesActivity, { banner: this.banner, time: [this.cdLb, 4701], draw: () => this.#draw() });
  }

  #draw(): void {
    const { data } = heroesActivity;
    const shown = icons(data.show, { scale: 86 / 108, isBottom: false });
    for (const [index, icon] of [this.itemIV0, this.itemIV1, this.itemIV2, this.itemIV3].entries()) {
      icon.visible = index in shown;
      if (shown[index]) icon.data = shown[index];
    }
    for (const [index, { row, button, red, done }] of this.#targets.entries()) {
      const state = targetState(data, index + 1);
      row.visible = String(index + 1) in data.task;
      applyButtonLook(button, state, LOOKS);
      if (state === RewardState.CANT_GET) heroesActivity.labelJumpButton(button);
      button.setRedPoint(false);
      red.visible = state === RewardState.CAN_GET;
      done.visible = state === RewardState.GOT;
    }
    applyButtonLook(this.getBtn, commonRewardState(data), COMMON_REWARD_LOOKS);
  }

  #act(target: number): void {
    const { data } = heroesActivity;
    const link = data.linked[target - 1];
    if (targetState(data, target) === RewardState.CAN_GET) void heroesActivity.claim(target);
    else if (link) heroesActivity.goTo(link);
  }

  #takeAll(): void {
    const state = commonRewardState(heroesActivity.data);
    if (state === RewardState.CAN_GET) void heroesActivity.claim(ALL);
    else ui.toast(App.tr(TOASTS[state]));
  }
}
