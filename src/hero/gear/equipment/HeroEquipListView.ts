import { PieceListView } from '../../../common/gear';
import { App } from '../../../core/App';
import { attributeText, by, ColorUtils, type IconData, ItemConfig, Row, withSkin } from '../../../ui';
import { equipmentOf } from '../../contributions';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';

/** Text of the link to more equipment, and its target: the campaign. */
const EQUIPMENT_SOURCE = [10506, () => 100] as const;

interface Piece extends IconData {
  /** Whether the piece is better than the worn one. */
  isRed: boolean;
}

/** An unused piece, with its attributes and amount. */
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

/** Picker for a general's equipment at a position. It emits the chosen id as an event. */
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
    emptyText: 1598,
    sourceLink: EQUIPMENT_SOURCE,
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
    const wornId = equipmentOf(hero.get(this.#hero)).worn[this.#place] ?? 0;
    const wornScore = ItemConfig.getItemData(wornId)?.score ?? Number.POSITIVE_INFINITY;
    return (hero.esPoss[this.#place] ?? [])
      .filter(({ c }) => c > 0)
      .flatMap(({ i, c }) => {
        const itemData = ItemConfig.getItemData(i);
        if (!itemData) return [];
        const isRed = (itemData.score ?? 0) > wornScore;
        return [{ itemData, count: c, isRed, popItemTips: false, isBottom: false }];
      });
  }

  /** Removes the listeners of the view that opened the picker. */
  override close(): void {
    this.offAll(HeroConst.Selected);
    super.close();
  }
}
