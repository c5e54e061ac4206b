import { payFor } from '../../common';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { Component, ItemRenderer, Rows } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { ColorUtils, DialogView, ItemConfig, StringUtils, showItems, standFigure, withSkin } from '../../ui';
import { Carousel } from './Carousel';
import { cardOf, deckOf } from './catalogue';
import { cardsHeld, heroSoulCatalog, materialsOf } from './mode';

const REQUEST_VIEW = 51104;
const CLOCK_FORMAT = 1;

/** A card in the row of its deck. */
class HeroSoulCatalogMergeCardItemRenderer extends withSkin(Component, 'HeroSoulCatalogMergeCardItemRendererSkin') {}

/** An item that a card requires, and how many the player has. */
export class HeroSoulCatalogMergeCostItemRenderer extends withSkin(
  ItemRenderer<KV>,
  'HeroSoulCatalogMergeCostItemRendererSkin',
) {
  protected override dataChanged(): void {
    const { k, v } = this.data;
    const own = ItemConfig.getItemCount(k);
    const [held, needed] = [own, v].map(amount => StringUtils.getResourcesStr(amount));
    this.icon.show({ k, v: 0 }, { scale: 0.9, isBottom: false });
    this.labName.text = ItemConfig.getItemName(k);
    this.labCount.textFlow = StringUtils.formatTextFlow(
      `<font color=${ColorUtils.enough(own >= v)}>${held}</font>/${needed}`,
    );
  }
}

/** Cards of a deck. The button merges the one in the centre from items. */
export class HeroSoulCatalogMergeCardView extends withSkin(DialogView, 'HeroSoulCatalogMergeCardSkin') {
  protected override readonly dialog = { title: 21123 };
  deckId = 0;
  cardId = 0;
  #carousel!: Carousel<HeroSoulCatalogMergeCardItemRenderer>;
  readonly #drawn = this.scope.child();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labCost.text = App.tr(21124);
    this.btnAskGive.label = App.tr(21125);
    this.btnMerge.label = App.tr(21126);
    this.listCost.renderer = HeroSoulCatalogMergeCostItemRenderer;
  }

  override open(deckId: number, cardId: number): void {
    super.open();
    Object.assign(this, { deckId, cardId });
    this.#carousel = new Carousel(this.scope, this.grpCard, index => {
      this.cardId = this.#cards[index]!;
      this.#showCard();
    });
    this.scope.tap(this.btnMerge, this.#merge, this);
    this.scope.tap(this.btnAskGive, this.#openRequest, this);
    this.scope.on(CommEvent.DAOJU_GX, this.#showCard, this);
    // `follow` comes last, because it draws at once, and that closes the window if the deck does not exist.
    heroSoulCatalog.follow(this.scope, () => this.#draw());
  }

  get #cards(): number[] {
    return deckOf(this.deckId)?.cards ?? [];
  }

  #draw(): void {
    const deck = deckOf(this.deckId);
    if (!deck) {
      this.closeSelf();
      return;
    }
    this.#drawn.clear();
    const cards = materialsOf(deck).map(({ k, v }, index) => {
      const { heroid, photo, name } = cardOf(k)!;
      const card = new HeroSoulCatalogMergeCardItemRenderer();
      card.imgPhoto.source = photo;
      card.labName.text = name;
      const own = cardsHeld(k);
      card.labCount.textFlow = App.tr2(own < v ? 21109 : 21108, own, v);
      const { stand } = HeroConfig.hero_base[heroid] ?? {};
      if (stand) standFigure(this.#drawn, card.grpMold, stand);
      this.#drawn.tap(card, () => this.#carousel.show(index));
      return card;
    });
    this.grpCard.removeChildren();
    this.#carousel.fill(cards, this.#cards.indexOf(this.cardId));
    this.#showCard();
    this.#drawn.countdown(this.labCd, heroSoulCatalog.data.cd, { form: CLOCK_FORMAT, atZero: 'hide' });
  }

  #showCard(): void {
    const { material, gift } = cardOf(this.cardId)!;
    this.cardObtain.data = { cardId: this.cardId };
    showItems(this.scope, this.listObtain, gift, { scale: 0.8, gap: 12 });
    this.listCost.rows = new Rows(material);
  }

  #merge(): void {
    payFor(cardOf(this.cardId)!.material, { pay: () => heroSoulCatalog.proxy.mergeCardReq(this.cardId) });
  }

  #openRequest(): void {
    if (heroSoulCatalog.data.cd.left() > 0) ui.toast(App.tr(21132));
    else App.ViewMgr.open(REQUEST_VIEW, this.cardId);
  }
}
