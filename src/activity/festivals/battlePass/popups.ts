import { payFor } from '../../../common';
import { isOver } from '../../../common/activity/ActivityVo';
import { follow } from '../../../common/activity/follow';
import { closeOnceSpent } from '../../../common/items/spent';
import type { PaidTrack } from '../../../common/plan/Plan';
import { PlanBuyView } from '../../../common/plan/PlanView';
import { App } from '../../../core/App';
import { setting } from '../../../core/GameData';
import { pairs } from '../../../core/kv';
import { Amount, DialogView, showItems, withSkin } from '../../../ui';
import { highestLevel, rewardsOfNext, zhanling } from './activity';

/** Text for levels without free rewards, if the player has not bought the paid track. */
const NO_FREE_REWARDS = 5824;

/** Dialog to buy levels, with their rewards. */
export class ZLBuyLvView extends withSkin(DialogView, 'ZLBuyLvSkin') {
  protected override readonly dialog = { title: 5815 };

  override open(): void {
    super.open();
    this.shuliang.text = App.tr(5814);
    this.useBtn.label = App.tr(1188);
    const levelsLeft = () => Math.max(0, highestLevel() - zhanling.data.lv);
    const amount = new Amount(this.scope, {
      label: this.num,
      slider: this.slider,
      most: levelsLeft(),
      steps: [
        [this.jia, 1],
        [this.jian, -1],
      ],
      changed: count => this.#draw(count),
    });
    // The player may gain a level while the dialog is open.
    follow(this.scope, zhanling, { draw: () => amount.reset(levelsLeft(), amount.value) });
    closeOnceSpent(this, this.#priceOf(1).k);
    this.scope.tap(this.useBtn, () => {
      const count = amount.value;
      const pay = () => void zhanling.proxy.buyLv(count);
      if (count) payFor(this.#priceOf(count), { refused: zhanling.refusal, pay });
    });
  }

  #priceOf(count: number) {
    const { k, v } = pairs(setting('command_init', 'spend'))[0] ?? { k: 0, v: 0 };
    return { k, v: v * count };
  }

  #draw(count: number): void {
    const level = zhanling.data.lv + count;
    const gains = rewardsOfNext(count);
    const { k: costid, v: costNum } = this.#priceOf(count);
    this.txt1.textFlow = App.tr2(5816, level);
    this.txt2.textFlow = App.tr2(gains.length ? 5813 : NO_FREE_REWARDS, count, level);
    this.cost.data = { costid, costNum };
    this.useBtn.setBgGray(!count);
    showItems(this.scope, this.showList, gains);
  }
}

/** Rules for selling the paid track. */
const paidTrack: PaidTrack = {
  get bought() {
    return zhanling.data.up === 1;
  },
  get product() {
    return setting('command_init', 'pid');
  },
  get isOver() {
    return isOver(zhanling.data);
  },
  get shown() {
    return { reward: setting('command_init', 'reward'), show: setting('command_init', 'show') };
  },
  rules: { changed: zhanling.changed, texts: { sale: [5817, 5820, 5819] } },
};

export class ZLJJView extends PlanBuyView {
  protected readonly plan = paidTrack;

  override open(): void {
    super.open();
    follow(this.scope, zhanling);
  }
}
