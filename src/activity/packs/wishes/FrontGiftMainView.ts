import { isOver } from '../../../common/activity/ActivityVo';
import { follow } from '../../../common/activity/follow';
import { offerJump } from '../../../common/pay';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { listIn, OVER_TEXT, UIUtils, withSkin } from '../../../ui';
import { disableIfOver, saleRow } from '../../framework/sales';
import { CHOICE_VIEW, frontGift, stages } from './activity';

const FrontGiftItemRenderer = saleRow('FrontGiftItemRendererSkin', {
  items: 'grpProp',
  icons: { scale: 87 / 108 },
  button: 'grpBuy',
  limit: ['labCount', 19908, 19908],
  textValues: ({ left }) => [1 - left, 1],
  price: { container: 'grpIcon', icon: 'imgIcon', amount: 'labIconNum' },
  texts: { money: 1117, soldOut: 19907, locked: 19906, askFor: 18000, lack: offerJump },
  drawMore(parts, { name, stage, locked, first }) {
    const isLocked = Boolean(locked) && !isOver(frontGift.data);
    if (locked && !isLocked) parts.grpBuy.label = App.tr(OVER_TEXT);
    parts.labName.text = App.tr(19916, name);
    parts.labStage.text = App.tr(19915, stage);
    parts.imgArrow.visible = !first;
    parts.labLock.text = App.tr(19903);
    parts.labLock.visible = isLocked;
    UIUtils.setGrayFilter(parts.grpContent, isLocked);
  },
});

export class FrontGiftMainView extends withSkin(BaseUiView, 'FrontGiftMainSkin') {
  override open(): void {
    super.open();
    this.labNull.text = App.tr(19901);
    const list = listIn(this.scope, this.itemGroup, { row: FrontGiftItemRenderer, gap: 8 });
    follow(this.scope, frontGift, {
      banner: this.banner,
      slogan: this.slogan,
      time: [this.labCd, () => this.#timeLeft()],
      draw: () => {
        const offers = frontGift.offers();
        list.refreshList(offers);
        this.grpNull.visible = !offers.length;
        this.#showChange();
      },
    });
    const next = frontGift.offers().findIndex(({ left }) => left);
    list.scrollToItem3(next < 0 ? frontGift.offers().length - 1 : next);
    this.scope.tap(this.btnChange, () => App.ViewMgr.open(CHOICE_VIEW));
  }

  /** Returns the remaining time as text. Its wording is the `describe` of the activity's version. */
  #timeLeft() {
    const { data } = frontGift;
    return App.tr3(data.atmp?.describe ?? '', data.getActivityLeftCDDesc());
  }

  #showChange(): void {
    if (disableIfOver(frontGift, this.btnChange)) return;
    const mustChoose = frontGift.rules.red!(frontGift.data);
    const canChange = stages().some(({ bought }) => !bought);
    this.btnChange.bgStr = mustChoose ? 'com_btn_yellow_png' : 'com_btn_green_png';
    this.btnChange.setAction(App.tr(mustChoose ? 19917 : 19904), canChange, mustChoose);
  }
}
