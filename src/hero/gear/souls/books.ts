import { PieceListView, wearerName } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { Rows, UIEvent } from '../../../engine';
import {
  by,
  ColorUtils,
  DialogView,
  HeroTabItemRenderer,
  type IconData,
  ItemIconView,
  listIn,
  Row,
  withSkin,
} from '../../../ui';
import { appliesTo } from '../../gearKinds';
import { HeroConfig } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import {
  BEST_QUALITY,
  bestShown,
  filtersBy,
  OFFER_ORDER,
  offered,
  rowOf,
  SOUL_SHOP,
  type SoulPick,
  type SoulRow,
} from './souls';

const GRID = { requestedColumnCount: 5, horizontalGap: 12, verticalGap: 8, paddingTop: 8 };

const souls = (): SoulRow[] => Object.values(HeroConfig.soul_base).filter(row => row.isshow);

/** Gallery of all war souls, optionally only those that a general may wear. */
export class HeroDetailsSoulMapView extends withSkin(PieceListView<IconData>, 'HeroDetailsSoulMapSkin') {
  protected override readonly dialog = { title: 10513 };
  #hero?: number;

  protected readonly rules = {
    pieces: () => this.#souls().map((itemData): IconData => ({ itemData })),
    order: by<IconData>(
      ({ itemData }) => -itemData.quality,
      ({ itemData }) => itemData.id,
    ),
    row: ItemIconView,
    look: { grid: GRID },
    on: [],
    emptyText: 10505,
    filters: filtersBy<IconData>(({ itemData }) => itemData),
  };

  #souls(): SoulRow[] {
    const tid = App.UserData.hero.get(this.#hero)?.tid;
    return tid && this.ck.selected ? souls().filter(row => appliesTo(row.applyhero, tid)) : souls();
  }

  override open(hero?: number): void {
    this.#hero = hero;
    this.ck.visible = Boolean(hero);
    this.ck.label = App.tr(10520);
    super.open();
    this.scope.listen(this.ck, UIEvent.CHANGE, this.fillFromTop, this);
  }
}

/** A soul with its description. Pickers also show its wearer, and whether it fits. */
export class HeroDetailsSoulIllustatedItemRenderer extends withSkin(
  Row<SoulRow | SoulPick>,
  'HeroDetailsSoulIllustatedItemSkin',
) {
  protected draw(data: SoulRow | SoulPick): void {
    const pick = 'fits' in data ? (data as SoulPick) : undefined;
    const row = pick?.row ?? (data as SoulRow);
    this.icon.data = { itemData: row, isBottom: false, popItemTips: false };
    ColorUtils.setTextColorByQuality(this.labName, row.name, row.quality);
    this.labScore.text = App.tr(1561, row.strength);
    this.labDesc.textFlow = App.tr3(row.desc);
    this.labWearer.text = pick?.wearer ? App.tr(1570, wearerName(pick.wearer)) : '';
    this.labFits.text = pick ? App.tr(pick.fits ? 1568 : 1569) : '';
  }
}

const QUALITIES = [
  [4, 1571],
  [5, 1574],
  [6, 1573],
  [BEST_QUALITY, 1572],
] as const;

/** Lists the souls of a quality with their descriptions. */
export class HeroDetailsSoulIllustratedView extends withSkin(DialogView, 'HeroDetailsSoulIllustatedSkin') {
  protected override readonly dialog = { title: 1597 };

  override open(): void {
    super.open();
    const shown = QUALITIES.filter(([quality]) => quality !== BEST_QUALITY || bestShown());
    this.listBtn.renderer = HeroTabItemRenderer;
    this.listBtn.rows = new Rows(shown.map(([, name]) => ({ name: App.tr(name) })));
    const list = listIn<SoulRow>(this.scope, this.itemGroup, { row: HeroDetailsSoulIllustatedItemRenderer, gap: 10 });
    const fill = () => {
      list.refreshList(souls().filter(({ quality }) => quality === shown[this.listBtn.selectedIndex]![0]));
      list.scrollToTop();
    };
    this.listBtn.selectedIndex = 0;
    fill();
    this.scope.listen(this.listBtn, UIEvent.CHANGE, fill);
    this.scope.listen(list.itemList, UIEvent.ITEM_TAP, ({ data }) =>
      App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, data.item),
    );
  }
}

/** Picker for a general's soul. It emits the chosen id as an event. */
export class HeroDetailsSoulListView extends withSkin(PieceListView<SoulPick>, 'HeroDetailsSoulListSkin') {
  protected override readonly dialog = { title: 1575 };
  #hero = 0;
  protected readonly rules = {
    pieces: () => offered(App.UserData.hero.get(this.#hero)),
    order: by(...OFFER_ORDER),
    row: HeroDetailsSoulIllustatedItemRenderer,
    on: [],
    emptyText: 10505,
    sourceLink: SOUL_SHOP,
    choose: ({ id }: SoulPick) => {
      this.emit(HeroConst.Selected, id);
      this.closeSelf();
    },
  };

  override open(hero: number): void {
    this.offAll(HeroConst.Selected);
    this.#hero = hero;
    super.open();
  }
}

/** Lists the souls that a general wears, in the order of their slots. */
export class HeroDetailsSoulDetailsListView extends withSkin(PieceListView<SoulRow>, 'HeroDetailsSoulListSkin') {
  protected override readonly dialog = { title: 2357 };
  #hero = 0;
  protected readonly rules = {
    pieces: () => {
      const { hero } = App.UserData;
      return Object.values(hero.get(this.#hero)?.ps ?? {}).flatMap(id => rowOf(hero.ss_[id] ?? { tid: 0 }) ?? []);
    },
    order: () => 0,
    row: HeroDetailsSoulIllustatedItemRenderer,
    on: [],
    emptyText: 10505,
    sourceLink: SOUL_SHOP,
  };

  override open(hero: number): void {
    this.#hero = hero;
    super.open();
  }
}
