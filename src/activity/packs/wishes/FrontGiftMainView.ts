import { follow } from '../../../common/activity/follow';
import { offerRow } from '../../../common/offerRow';
import { offerJump } from '../../../common/pay';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { listIn, UIUtils, wearing } from '../../../ui';
import { frontGift, stages } from './activity';

const CHOICE = 50201;

const FrontGiftItemRenderer = offerRow('FrontGiftItemRendererSkin', {
  ...{ items: 'grpProp', icons: { scale: 87 / 108 }, button: 'grpBuy' },
  ...{ limit: ['labCount', 19908, 19908], slots: ({ left }) => [1 - left, 1] },
  price: { cost: 'grpIcon', icon: 'imgIcon', count: 'labIconNum' },
  texts: { money: 1117, soldOut: 19907, locked: 19906, askFor: 18000, lack: offerJump },
  also(parts, { name, stage, locked = false, first }) {
    parts.labName.text = App.tr(19916, name);
    parts.labStage.text = App.tr(19915, stage);
    parts.imgArrow.visible = !first;
    parts.labLock.text = App.tr(19903);
    parts.labLock.visible = locked;
    UIUtils.setGrayFilter(parts.grpContent, locked);
  },
});

export class FrontGiftMainView extends wearing(BaseUiView, 'FrontGiftMainSkin') {
  override open(): void {
    super.open();
    this.labNull.text = App.tr(19901);
    const list = listIn(this.scope, this.itemGroup, { row: FrontGiftItemRenderer, gap: 8 });
    follow(this.scope, frontGift, {
      ...{ banner: this.banner, slogan: this.slogan },
      time: [this.labCd, () => App.tr3(frontGift.data.atmp?.describe ?? '', frontGift.data.getActivityLeftCDDesc())],
      draw: () => {
        const offers = frontGift.offers();
        list.refreshList(offers);
        this.grpNull.visible = !offers.length;
        this.#showChange();
      },
    });
    const next = frontGift.offers().findIndex(({ left }) => left);
    list.scrollToItem3(next < 0 ? frontGift.offers().length - 1 : next);
    this.scope.tap(this.btnChange, () => App.ViewMgr.open(CHOICE));
  }

  #showChange(): void {
    const asks = frontGift.rules.red!(frontGift.data);
    const open = stages().some(({ bought }) => !bought);
    this.btnChange.bgStr = asks ? 'com_btn_yellow_png' : 'com_btn_green_png';
    this.btnChange.offer(App.tr(asks ? 19917 : 19904), open, asks);
  }
}
