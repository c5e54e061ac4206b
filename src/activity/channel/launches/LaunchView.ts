import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import type { AddMiniSkin } from '../../../skins.gen';
import { DialogView, Row, showItems, withSkin } from '../../../ui';
import { showPages } from '../../framework/carousel';
import type { LaunchReward } from './activity';

const INSTRUCTIONS = 10800;
const STEPS = [1, 2, 3, 4];

export interface LaunchView extends AddMiniSkin {}

/** Shows how to add the game to a place of the host, and gives the reward to players who started it from there. */
export class LaunchView extends DialogView {
  protected override readonly dialog = { shade: 'balckBg', closeButtons: ['closelBtn'] };

  constructor(readonly activity: LaunchReward) {
    super();
    this.skinName = activity.settings.skin;
  }

  override open(): void {
    super.open();
    const { activity, imgList, pointList } = this;
    const { pictures, rowSkin, turned } = activity.settings;
    this.tip.text = App.tr(INSTRUCTIONS);
    const steps = STEPS.map(step => ({ img: `${pictures}_img_ts0${step}_png` }));
    showPages(this.scope, steps, {
      list: imgList,
      dots: pointList,
      row: Picture,
      rowSkin,
      turned,
      turnsByItself: true,
    });
    this.scope.tap(this.getBtn, () => void activity.proxy.getMiniReward());
    follow(this.scope, activity, { draw: () => this.#draw() });
    // Updates the entrances and red dots when this window closes.
    this.scope.onEnd(() => activity.model.notify());
  }

  #draw(): void {
    const { startedFromPlace, data } = this.activity;
    const canClaim = startedFromPlace && !data.take;
    this.getBtn.setAction(App.tr(startedFromPlace ? (data.take ? 4231 : 4311) : 10005), canClaim);
    showItems(this.scope, this.rewList, data.reward, { gap: 3, scale: 0.8 });
  }
}

class Picture extends withSkin(Row<{ img: string }>, 'AddMiniItemSkin') {
  protected override draw({ img }: { img: string }): void {
    this.img.source = img;
  }
}
