import { ask } from '../../common';
import { SlotDetailsView, showSources } from '../../common/gear';
import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import { HeroEvent } from '../../hero/HeroEvent';
import { HeroProxy } from '../../hero/HeroProxy';
import { ColorUtils, type IconData, JumpUtils, listIn, Row, withSkin } from '../../ui';
import { BookConfig } from './BookConfig';
import { type BookRow, booksFor, scoreAt, showBook, talentsOf } from './books';

const STRENGTHEN_VIEW = 45606;

interface BookDetails {
  row: BookRow;
  lv: number;
  exp: number;
}

/** Row of a level and its talent. All levels except the book's own are faded. */
export class BookLevelItemRenderer extends withSkin(
  Row<{ lv: number; desc: string; gray: boolean }>,
  'BookLevelItemRendererSkin',
) {
  protected draw({ lv, desc, gray }: { lv: number; desc: string; gray: boolean }): void {
    this.title.text = App.tr(11556, lv);
    this.tips.textFlow = App.tr3(desc);
    this.title.alpha = this.tips.alpha = gray ? 0.55 : 1;
  }
}

/** Base of the views with the details of a book. */
abstract class BookDetailsView extends withSkin(
  SlotDetailsView<BookDetails>,
  'BookDetailViewSkin',
  'release_bigbanner',
) {
  protected override readonly dialog = { title: 11512 };
  /** The level to which the list has scrolled. */
  #level?: number;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title3.text = App.tr(11574);
    this.labPath.text = App.tr(11621);
    this.intensifyBtn.label = App.tr(11509);
    this.disboardBtn.label = App.tr(11510);
    this.changeBtn.label = App.tr(11511);
    this.sureBtn.label = App.tr(11506);
    this.progress.slideDuration = 0;
  }

  override open(..._args: unknown[]): void {
    super.open();
    this.#level = undefined;
  }

  protected draw({ row, lv, exp }: BookDetails, drawScope: Scope): void {
    const isMaxLevel = lv + 1 > Number(row.limit);
    const needed = Number(BookConfig.book_level[isMaxLevel ? lv : lv + 1]?.exp ?? 0);
    showBook(this.icon, row, lv);
    ColorUtils.setTextColorByQuality(this.bookName, row.name, row.quality);
    this.score.textFlow = App.tr2(11513, scoreAt(row, lv));
    this.attr0.text = App.tr(isMaxLevel ? 11568 : 11569, lv);
    this.attr1.text = App.tr(11570, App.tr(BookConfig.bookType[row.position] ?? 0));
    Object.assign(this.progress, { maximum: needed, value: isMaxLevel ? needed : exp });
    const talents = talentsOf(row).map(talent => ({ ...talent, gray: talent.lv !== lv }));
    const list = listIn(this.scope, this.itemGroup, { row: BookLevelItemRenderer, gap: 8 });
    list.refreshList(talents);
    if (lv !== this.#level) list.scrollToItem3(lv);
    this.#level = lv;
    showSources(drawScope, [this.one, this.two, this.three], row);
  }
}

/** Details of a book that a general wears, with buttons to strengthen, remove or replace it. */
export class BookDetailView extends BookDetailsView {
  protected readonly redrawOn = [HeroEvent.EQUIP_COUNT_UPDATE];
  #hero = 0;
  #slot = 0;

  override open(hero: number, slot: number): void {
    super.open();
    this.#hero = hero;
    this.#slot = slot;
    this.sureBtn.excluded = true;
    this.scope.tap(this.disboardBtn, () => void HeroProxy.inst().heroBookPutoffReq(hero, slot));
    this.scope.tap(this.intensifyBtn, this.#strengthen, this);
    this.scope.tap(this.changeBtn, () => {
      App.CtrlMgr.getCtrl(10086)?.openBookChangeView(hero, slot);
      this.closeSelf();
    });
    this.follow();
  }

  protected piece(): BookDetails | undefined {
    const book = App.UserData.book.getPos(this.#hero, this.#slot);
    const row = book && BookConfig.book_base[book.tid];
    return row && { row, lv: book.lv, exp: book.exp };
  }

  protected override draw(details: BookDetails, drawScope: Scope): void {
    super.draw(details, drawScope);
    const { hero } = App.UserData;
    this.intensifyBtn.excluded = details.lv >= Number(details.row.limit);
    this.changeBtn.setRedPoint(hero.canBookWear(this.#hero, this.#slot));
    this.intensifyBtn.setRedPoint(hero.canBookIntensify(this.#hero, this.#slot));
  }

  #strengthen(): void {
    if (!booksFor(this.#slot).some(({ wearer }) => !wearer))
      ask(App.tr(11598), () => JumpUtils.jumpToView(BookConfig.getInit('jump')));
    else {
      App.ViewMgr.open(STRENGTHEN_VIEW, this.#hero, this.#slot);
      this.closeSelf();
    }
  }
}

/** Details of any book: one of the player's, or one from the tables. */
export class BookDetailView2 extends BookDetailsView {
  protected readonly redrawOn = [];
  #data!: IconData;

  override open(data: IconData): void {
    super.open();
    this.#data = data;
    for (const button of [this.disboardBtn, this.intensifyBtn, this.changeBtn]) button.excluded = true;
    this.scope.tap(this.sureBtn, this.closeSelf, this);
    this.follow();
  }

  protected piece(): BookDetails | undefined {
    const { itemData, star: level = 0, id } = this.#data;
    const row = BookConfig.book_base[itemData.id];
    const own = id ? App.UserData.book.getBks(id) : undefined;
    return row && { row, lv: own?.lv ?? level, exp: own?.exp ?? 0 };
  }
}
