import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import {
  applyButtonLook,
  DialogView,
  GO_LOOK,
  icons,
  lookOnTable,
  RECHARGE_JUMP,
  RewardState,
  withSkin,
} from '../../../ui';
import { gifyToday, presentState } from './activity';

const LOOKS = {
  [RewardState.CANT_GET]: { text: 5601, ...GO_LOOK },
  [RewardState.CAN_GET]: { text: 5602 },
  [RewardState.GOT]: { text: 5603, grey: true },
};

export class GifyTodayMainView extends withSkin(DialogView, 'GifyTodayMainViewSkin') {
  protected override readonly dialog = { shade: 'bg' };

  override open(): void {
    super.open();
    this.scope.tap(this.goBtn, this.#act, this);
    follow(this.scope, gifyToday, { banner: this.banner, draw: () => this.#draw() });
  }

  #draw(): void {
    const { gold, req, reward } = gifyToday.data;
    const shown = icons(reward, lookOnTable());
    this.req.text = `${req}`;
    this.goldLb.textFlow = App.tr2(5600, gold);
    for (const [index, icon] of [this.item0, this.item1, this.item2, this.item3].entries()) {
      icon.visible = index in shown;
      if (shown[index]) icon.data = shown[index];
    }
    const state = presentState(gifyToday.data);
    applyButtonLook(this.goBtn, state, LOOKS);
    if (state === RewardState.CANT_GET) gifyToday.labelJumpButton(this.goBtn);
  }

  #act(): void {
    const state = presentState(gifyToday.data);
    if (state === RewardState.CAN_GET) void gifyToday.proxy.drawReq();
    if (state === RewardState.CANT_GET) gifyToday.goTo(RECHARGE_JUMP);
  }
}
