import { PieceListView, putOn, wearerName } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { HeroEvent } from '../../hero/HeroEvent';
import { HeroProxy } from '../../hero/HeroProxy';
import { by, ColorUtils, Row, withSkin } from '../../ui';
import { BookConfig } from './BookConfig';
import { type BookPick, booksFor, FODDER_TYPE, scoreAt, showBook, talentAt } from './books';

/** Row of a book to choose, with the general who wears it. */
export class BookChangeItemRenderer extends withSkin(Row<BookPick>, 'HeroDetailsSoulBagItemSkin') {
  protected draw({ book: { lv }, row, wearer }: BookPick): void {
    showBook(this.icon, row, lv);
    ColorUtils.setTextColorByQuality(this.labName, row.name, row.quality);
    this.labScore.text = App.tr(10519, scoreAt(row, lv));
    this.labDesc.textFlow = App.tr3(talentAt(row, lv));
    this.labWearer.text = wearer ? App.tr(1570, wearerName(wearer)) : '';
    this.imgFits.source = wearer ? 'bs_fonts_ybcd_png' : '';
  }
}

/** List of the books that a general can wear in a slot. */
export class BookChangeView extends withSkin(PieceListView<BookPick>, 'BookChangeViewSkin') {
  protected override readonly dialog = { title: 11507 };
  #hero = 0;
  #slot = 0;

  protected readonly rules = {
    pieces: () =>
      booksFor(this.#slot).filter(({ row, wearer }) => row.booktype !== FODDER_TYPE && wearer !== this.#hero),
    order: by<BookPick>(
      ({ wearer }) => Number(Boolean(wearer)),
      ({ row }) => -row.quality,
      ({ book }) => -book.lv,
      ({ wearer }) => wearer ?? 0,
    ),
    row: BookChangeItemRenderer,
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    emptyText: 11554,
    sourceLink: [11505, () => Number(BookConfig.getInit('jump'))] as const,
    choose: ({ book, wearer }: BookPick) => putOn(wearer, 11596, () => this.#put(book.bid)),
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.titleTips.text = App.tr(11558);
  }

  override open(hero: number, slot: number): void {
    this.#hero = hero;
    this.#slot = slot;
    super.open();
  }

  async #put(book: number): Promise<void> {
    if (await HeroProxy.inst().heroBookPutonReq(this.#hero, book)) ui.toast(App.tr(11548));
  }
}
