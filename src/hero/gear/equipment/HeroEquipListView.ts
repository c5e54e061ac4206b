import { PieceListView } from '../../../common/gear';
import { App } from '../../../core/App';
import { attributeText, by, ColorUtils, type IconData, ItemConfig, Row, withSkin } from '../../../ui';
import { equipmentOf } from '../../contributions';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';

/** The words of the way to more, and where it leads. */
const EQUIPMENT_SHOP = [10506, () => 1100] as const;

interface Piece extends IconData {
  /** Better than what is worn there. */
  isRed: boolean;
}

/** A free piece: what it brings, and how many there are. */
export class HeroEquipListItemRenderer extends withSkin(Row<Piece>, 'HeroEquipListItemSkin') {
  protected draw(data: Piece): void {
    const { itemData, isRed } = data;
    this.icon.data = data;
    this.imgRed.visible = isRed;
    ColorUtils.setTextColorByQuality(this.labName, itemData.name, itemData.quality || 1);
    this.labScore.text = App.tr(2327, itemData.score);
    this.labAttribute.text = attributeText(itemData.attribute);
  }
}

/** Free pieces for one place of a general. It says which was chosen by an event on itself. */
export class HeroEquipListView extends withSkin(PieceListView<Piece>, 'HeroEquipListSkin') {
  protected override readonly dialog = { title: 2335 };
  #hero = 0;
  #place = 0;

  protected readonly rules = {
    pieces: () => this.#pieces(),
    order: by<Piece>(
      ({ itemData }) => -(itemData.score ?? 0),
      ({ itemData }) => itemData.id,
    ),
    row: HeroEquipListItemRenderer,
    on: [HeroEvent.EQUIP_COUNT_UPDATE],
    none: 1598,
    way: EQUIPMENT_SHOP,
    choose: ({ itemData }: Piece) => {
      this.emit(HeroConst.Selected, itemData.id);
      this.closeSelf();
    },
  };

  override open(hero: number, place: number): void {
    this.#hero = hero;
    this.#place = place;
    super.open();
  }

  #pieces(): Piece[] {
    const { hero } = App.UserData;
    const now = equipmentOf(hero.get(this.#hero)).worn[this.#place] ?? 0;
    const worn = ItemConfig.getItemData(now)?.score ?? Number.POSITIVE_INFINITY;
    return (hero.esPoss[this.#place] ?? [])
      .filter(({ c }) => c > 0)
      .flatMap(({ i, c }) => {
        const itemData = ItemConfig.getItemData(i);
        if (!itemData) return [];
        const isRed = (itemData.score ?? 0) > worn;
        return [{ itemData, count: c, isRed, popItemTips: false, isBottom: false }];
      });
  }

  /** Whoever opened it before hears nothing of the next choice. */
  override close(): void {
    this.offAll(HeroConst.Selected);
    super.close();
  }
}
