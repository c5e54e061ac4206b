import { closeSale, sellLimited } from '../../../common/product';
import { App } from '../../../core/App';
import type { KV } from '../../../core/GameUtils';
import type { Scope } from '../../../core/scope';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemRenderer } from '../../../engine';
import { DateUtils, ItemConfig, listIn, wearing } from '../../../ui';
import { follow } from '../../framework/follow';
import { activityGift } from './activity';

const TEXTS = { price: 5702, soldOut: 5703, left: 5705, none: 5704 };
const GRID = { horizontalGap: 26, verticalGap: 15 };

export class ActivityGiftMainView extends wearing(BaseUiView, 'ActivityGiftMainSkin') {
  override open(): void {
    super.open();
    const offer = this.scope.part();
    follow(this.scope, activityGift, {
      banner: this.banner,
      time: [this.cdLb, () => this.#timeLeft()],
      draw: () => this.#draw(offer),
    });
  }

  /** The pack's own time, unless the activity is over before. */
  #timeLeft() {
    const { entry } = activityGift;
    return App.tr2(5700, DateUtils.getFormatBySecond15(Math.min(entry.cd.left(), entry.getActivityLeftCD())));
  }

  #draw(offer: Scope): void {
    const { vo, td, ln } = activityGift.entry;
    const pack = vo[td];
    offer.clear();
    if (!pack) {
      closeSale(this.goBuyBtn);
      return;
    }
    this.titleLb.text = pack.name;
    this.obLb.text = App.tr(5701, pack.orgPrice);
    const left = Math.max(0, pack.limit - ln);
    sellLimited(offer, [this.goBuyBtn, this.limitBuyLb], { pid: pack.pid, left }, TEXTS);
    listIn<KV>(this.scope, this.itemGrp, { row: ActivityGiffItemRenderer, grid: GRID }).refreshList(pack.reward);
  }
}

export class ActivityGiffItemRenderer extends wearing(ItemRenderer<KV>, 'ActivityGiffItemSkin') {
  protected override dataChanged(): void {
    this.itemIV.show(this.data, { isBottom: false });
    this.nameLb.text = ItemConfig.getItemName(this.data.k);
  }
}
