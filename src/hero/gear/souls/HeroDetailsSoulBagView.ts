import { PieceListView, putOn, wearerName } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { by, ColorUtils, Row, type TabRules, TabWindow, withSkin } from '../../../ui';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { filtersBy, OFFER_ORDER, offered, SOUL_SHOP, type SoulPick } from './souls';

const CHOICE_TAB = 30149;

/** Window with two tabs: choosing a soul for a slot, and dismantling unused souls. */
export class HeroDetailsSoulBagMainView extends withSkin(TabWindow, 'HeroDetailsSoulBagMainSkin') {
  protected readonly tabs: TabRules[] = [
    { view: 30149, cls: 'HeroDetailsSoulBagView', text: 10409, title: 10507 },
    { view: 30150, cls: 'HeroDetailsSoulResolveView', text: 10410, title: 10508 },
  ];
  #hero?: number;
  #slot?: number;

  override open(view: number | undefined, hero?: number, slot?: number): void {
    this.#hero = hero;
    this.#slot = slot;
    super.open(view);
  }

  override openAgain(view = CHOICE_TAB, hero?: number, slot?: number): void {
    this.#hero = hero;
    this.#slot = slot;
    this.openTab(view);
  }

  override openTab(view: number): boolean {
    return super.openTab(view, this.#hero, this.#slot);
  }
}

/** A soul in the picker, with its effect, whether it fits, and its wearer. */
export class HeroDetailsSoulBagItem extends withSkin(Row<SoulPick>, 'HeroDetailsSoulBagItemSkin') {
  protected draw({ row, fits, wearer }: SoulPick): void {
    this.icon.data = { itemData: row, isBottom: false, popItemTips: false };
    ColorUtils.setTextColorByQuality(this.labName, row.name, row.quality);
    this.labScore.text = App.tr(10519, row.strength);
    this.labDesc.textFlow = App.tr3(row.desc);
    this.labWearer.text = wearer ? App.tr(1570, wearerName(wearer)) : '';
    this.imgFits.source = fits ? 'com_img_sy_png' : 'com_img_bsy_png';
  }
}

/**
 * Picker for the soul in a general's slot. The server refuses souls that do not fit. Without a slot, as in the bag, a tap
 * shows the details of a soul.
 */
export class HeroDetailsSoulBagView extends withSkin(PieceListView<SoulPick>, 'HeroDetailsSoulBagSkin') {
  #hero = 0;
  #slot = 0;

  protected readonly rules = {
    pieces: () => offered(App.UserData.hero.get(this.#hero)),
    order: by(...OFFER_ORDER),
    row: HeroDetailsSoulBagItem,
    filters: filtersBy<SoulPick>(({ row }) => row),
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    emptyText: 10505,
    sourceLink: SOUL_SHOP,
    choose: ({ id, row, wearer }: SoulPick) => {
      if (this.#slot) putOn(wearer, 7909, () => HeroProxy.inst().soulPut(this.#hero, this.#slot, id));
      else App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, { itemData: row, id });
    },
  };

  override open(hero = 0, slot = 0): void {
    this.#hero = hero;
    this.#slot = slot;
    super.open();
  }
}
