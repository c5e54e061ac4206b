import { sellLimited } from '../../../common/product';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { DateUtils, listIn, Row, showItems, wearing } from '../../../ui';
import { follow } from '../../framework/follow';
import { bookStore, type Offer, offers } from './activity';

const TEXTS = { price: 1117, left: 14202, none: 14203 };

export class BookStoreView extends wearing(BaseUiView, 'BookStoreSkin') {
  override open(): void {
    super.open();
    const list = listIn<Offer>(this.scope, this.list, { row: BookStoreRenderer });
    follow(this.scope, bookStore, {
      banner: this.banner,
      slogan: this.slogan,
      time: [this.time, () => App.tr2(14205, DateUtils.getFormatBySecond15(bookStore.entry.cd.left()))],
      help: [this.tipBtn],
      draw: () => list.refreshList(offers()),
    });
  }
}

export class BookStoreRenderer extends wearing(Row<Offer>, 'storeRendererSkin') {
  protected override draw(offer: Offer): void {
    sellLimited(this.scope, [this.eventBtn, this.xinagou], offer, TEXTS, [offer.t - offer.left, offer.t]);
    showItems(this.scope, this.relist, offer.re, { scale: 0.9 });
  }
}
