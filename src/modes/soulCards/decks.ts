import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameData, setting } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { type KV, pairs } from '../../core/kv';
import { BaseUiView } from '../../core/views/BaseUiView';
import { classes, ItemRenderer, type Label, Rows, UIEvent } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { HeroUtils } from '../../hero/HeroUtils';
import { attributes, by, DialogView, Row, type TabRules, TabWindow, withSkin } from '../../ui';
import { cardOf, catalogue, type Deck, limitOf } from './catalogue';
import {
  bonusOf,
  canClaimAchievement,
  canRaise,
  cardsHeld,
  countryRed,
  hasAllStars,
  hasMaterial,
  heroSoulCatalog,
  materialsOf,
  starOf,
} from './mode';

/** Ids of views. */
const [MERGE, SETTINGS, SUMMARY] = [51103, 51105, 51106];
/** Tabs of the countries; 0 stands for all. */
const COUNTRIES = [0, 1, 2, 3, 4];
const [LIT_STAR, DIM_STAR] = ['com_img_xingxing2_png', 'com_img_xingxingd2_png'];

/** Window of the soul cards. */
export class HeroSoulCatalogMainView extends withSkin(
  TabWindow,
  'HeroSoulCatalogMainSkin',
  'release_herosoulcatalog,release_herocard',
) {
  protected override readonly dialog = { title: 21100, help: { part: 'btnTip', title: 21160, text: 21161 } };
  protected override readonly redOn = [heroSoulCatalog.changed, CommEvent.DAOJU_GX];
  protected override readonly tabScale = 0.95;
  protected readonly tabs: TabRules[] = [
    { view: 51101, cls: 'HeroSoulCatalogArrayView', text: 21101, red: countryRed },
    { view: 51102, cls: 'HeroSoulCatalogAchieveView', text: 21102, red: canClaimAchievement },
  ];
}

// ---- cards ----------------------------------------------------------------------------------------------------------

export interface CardCell {
  cardId: number;
  deckId?: number;
  /** How many of the card the player has, and how many are required. */
  own?: number;
  cost?: number;
  isRed?: boolean;
}

/** Face of a card. In a deck, a tap opens the window that merges it. */
export class HeroSoulCatalogArrayCardItemRenderer extends withSkin(
  Row<CardCell>,
  'HeroSoulCatalogArrayCardItemRendererSkin',
) {
  protected draw({ cardId, deckId, own, cost, isRed = false }: CardCell): void {
    const card = cardOf(cardId)!;
    this.imgHero.source = HeroConfig.hero_base[card.heroid]?.img ?? '';
    this.imgBg.source = `jhunlu_img_djk${card.quality - 1}_png`;
    this.labName.text = card.name;
    const counted = own !== undefined && cost !== undefined;
    this.imgCount.visible = this.labCount.visible = counted;
    if (counted) this.labCount.textFlow = App.tr2(own < cost ? 21109 : 21108, own, cost);
    this.imgRed.visible = isRed;
    this.touchEnabled = deckId !== undefined;
    if (deckId !== undefined) this.scope.tap(this, () => App.ViewMgr.open(MERGE, deckId, cardId));
  }
}

classes.add({ HeroSoulCatalogArrayCardItemRenderer });

// ---- decks ----------------------------------------------------------------------------------------------------------

/** Returns the attributes as lines of text. Percentages have one decimal. */
function attributeLines(list: readonly KV[], textId: number): string[] {
  return attributes(list, { rounding: 'cut' }).map(({ name, value, percent }) =>
    App.tr(textId, name, percent ? `${Number(value).toFixed(1)}%` : Math.floor(value)),
  );
}

/** A deck: its cards, its stars, and its bonuses. */
export class HeroSoulCatalogArrayItemRenderer extends withSkin(Row<Deck>, 'HeroSoulCatalogArrayItemRendererSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.listCard.renderer = HeroSoulCatalogArrayCardItemRenderer;
  }

  protected draw(deck: Deck): void {
    const pinned = heroSoulCatalog.data.t.includes(deck.id);
    const isComplete = hasAllStars(deck);
    this.imgBg.source = `jhl_img_djk${deck.quality - 1}_png`;
    this.imgTitle.source = `jhl_img_djk${deck.quality - 1}a_png`;
    this.labName.text = deck.name;
    this.listCard.rows = new Rows<CardCell>(
      materialsOf(deck).map(({ k: cardId, v: cost }) => ({
        cardId,
        deckId: deck.id,
        own: cardsHeld(cardId),
        cost,
        isRed: !isComplete && hasMaterial(cardId),
      })),
    );
    HeroUtils.setImages2(this.grpStar, starOf(deck), limitOf('stars'), LIT_STAR, DIM_STAR);
    const lines = attributeLines(bonusOf(deck), 21119);
    for (const [index, label] of this.grpAttr.children.entries()) (label as Label).text = lines[index] ?? '';
    this.btnTop.label = App.tr(pinned ? 21104 : 21103);
    this.btnUpStar.label = App.tr(starOf(deck) ? 21107 : 21106);
    const ready = canRaise(deck);
    this.btnUpStar.setEnabled(ready);
    this.btnUpStar.setRedPoint(ready);
    // `btnTop` pins the deck, or unpins it.
    this.scope.tap(this.btnTop, () => void heroSoulCatalog.proxy.topDeckReq(deck.id));
    this.scope.tap(this.btnUpStar, () => void heroSoulCatalog.proxy.upStarReq(deck.id));
  }
}

export class HeroSoulCatalogCountryItemRenderer extends withSkin(
  ItemRenderer<{ text: string; red: boolean }>,
  'HeroSoulCatalogCountryItemRendererSkin',
) {
  protected override dataChanged(): void {
    this.labCountry.text = this.data.text;
    this.imgRed.visible = this.data.red;
  }
}

/** Whether a deck or one of its cards has a red dot in the list, where players cannot hide them by quality. */
const hasRed = (deck: Deck): boolean => canRaise(deck) || (!hasAllStars(deck) && deck.cards.some(hasMaterial));

/** Sorts pinned decks first, then incomplete ones. Within each of these groups, decks with a red dot come first. */
const order = by<{ deck: Deck; pinned: boolean; isComplete: boolean; red: boolean }>(
  ({ pinned }) => -Number(pinned),
  ({ isComplete }) => Number(isComplete),
  ({ red }) => -Number(red),
  ({ deck }) => deck.id,
);

/** All decks of a country and a type. */
export class HeroSoulCatalogArrayView extends withSkin(BaseUiView, 'HeroSoulCatalogArraySkin') {
  /** Selected type, which stays while the window exists. */
  dropDownType = 0;
  /** Pinned decks when the list was last sorted. `undefined` makes the next draw sort it again. */
  #pins?: string;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.countryList.renderer = HeroSoulCatalogCountryItemRenderer;
    this.listItem.renderer = HeroSoulCatalogArrayItemRenderer;
    this.btnRemind.label = App.tr(21138);
    this.btnAttr.label = App.tr(21135);
  }

  override open(): void {
    super.open();
    const { scope } = this;
    scope.tap(this.btnRemind, () => App.ViewMgr.open(SETTINGS));
    scope.tap(this.btnAttr, () => App.ViewMgr.open(SUMMARY));
    this.#showTypes();
    this.countryList.rows = new Rows();
    this.#pins = undefined;
    heroSoulCatalog.follow(scope, () => this.#draw(), [CommEvent.DAOJU_GX]);
    this.countryList.selectedIndex = 0;
    scope.listen(this.countryList, UIEvent.CHANGE, this.#showFirst, this);
  }

  get #types(): KV[] {
    return pairs(setting('soulcard_init', 'typeName'));
  }

  #showTypes(): void {
    const choose = (index: number): boolean => {
      this.dropDownType = index;
      this.#showFirst();
      return true;
    };
    const last = this.#types.length - 1;
    const itemDatas = this.#types.map(({ v }, idx) => ({
      textFlow: App.tr2(v),
      idx,
      isLine: idx < last,
      lineImg: 'com_img_xiant_png',
    }));
    this.dropDownList.init(
      {
        itemDatas,
        itemRenderName: 'HeroLineUpSelectItemRenderer',
        backFunc: choose,
        isUp: true,
        imgBg: 'phb_img_fxkls_png',
        bgWidth: 140,
        btnUpImg: 'com_btn_zzrs_png',
        btnDownImg: 'com_btn_zzrx_png',
      },
      this.dropDownType,
    );
    this.scope.onEnd(() => this.dropDownList.close());
  }

  #showFirst(): void {
    this.scItem.stopAnimation();
    this.listItem.scrollV = 0;
    this.#pins = undefined;
    this.#drawDecks();
  }

  #draw(): void {
    const tabs = COUNTRIES.map(country => ({ text: App.tr(21110 + country), red: country > 0 && countryRed(country) }));
    this.countryList.rows.replaceAll(tabs);
    this.#drawDecks();
  }

  /** Decks keep their places while the player uses them, so that a second tap spends no cards on another deck. */
  #drawDecks(): void {
    const country = Math.max(0, this.countryList.selectedIndex);
    const type = this.#types[this.dropDownType]?.k ?? 0;
    const decks = catalogue().decks.filter(deck => !country || deck.country === country);
    const activated = decks.filter(deck => starOf(deck) > 0);
    this.labCollect.textFlow = App.tr2(21105, activated.length, decks.length);
    const { t: pinnedDecks } = heroSoulCatalog.data;
    const sorted = decks
      .filter(({ types }) => !type || types.includes(type))
      .map(deck => ({ deck, pinned: pinnedDecks.includes(deck.id), isComplete: hasAllStars(deck), red: hasRed(deck) }))
      .sort(order)
      .map(({ deck }) => deck);
    const keepOrder = this.#pins === pinnedDecks.join();
    this.#pins = pinnedDecks.join();
    this.listItem.rows.replaceAll(keepOrder ? [...this.listItem.rows.source] : sorted);
  }
}

/** Total bonuses of all decks. */
export class HeroSoulCatalogAttrView extends withSkin(DialogView, 'HeroSoulCatalogAttrSkin') {
  protected override readonly dialog = { title: 21135, closeButtons: ['btnConfirm'] };

  override open(): void {
    super.open();
    this.btnConfirm.label = App.tr(21136);
    heroSoulCatalog.follow(this.scope, () => {
      const { ds: stars } = heroSoulCatalog.data;
      const sum = GameUtils.mergekvs(
        catalogue().decks.flatMap(deck => (deck.id in stars ? bonusOf(deck) : [])),
        [],
      );
      const typeOf = (id: number) => Number(GameData.config['fight_attribute']?.[id]?.type ?? 1);
      const sorted = sum.sort(
        by(
          ({ k }) => typeOf(k),
          ({ k }) => k,
        ),
      );
      const lines = attributeLines(sorted, 21137);
      const column = (side: number) => App.tr3(lines.filter((_, index) => index % 2 === side).join('\n'));
      this.labAttr1.textFlow = column(0);
      this.labAttr2.textFlow = column(1);
      this.labNone.visible = !lines.length;
      this.labNone.text = App.tr(21162);
    });
  }
}
