import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Group, ItemRenderer, Rows } from '../../../engine';
import { ColorUtils, type IconData, ItemIconView, type ItemRow, listIn, withSkin } from '../../../ui';
import { HeroConfig, type HeroRow } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { MaterialSlots } from '../MaterialSlots';

interface PreRow {
  item: IconData;
  slots: MaterialSlots;
  bg: string;
  badge: string;
}

/** Rules of a preview. */
export interface Preview {
  /** Whether the step from this star to the next one is listed. */
  shows: (star: number, row: HeroRow) => boolean;
  /** Return the pictures of the background and the badge for the step to the star `target`. */
  bg: (target: number) => string;
  badge: (target: number) => string;
}

/** A step to a star: the general with this star, and the generals whom the step consumes. */
class StepRow extends withSkin(ItemRenderer<PreRow>, 'HeroDetailsStarPreItemRendererSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.listCost.renderer = ItemIconView;
  }

  protected override dataChanged(): void {
    const { item, slots, bg, badge } = this.data;
    this.icon.data = item;
    this.imgBg.source = bg;
    this.imgLv.source = badge;
    this.labName.text = item.itemData.name;
    this.labName.textColor = item.textColor ?? 0;
    this.listCost.rows = new Rows(slots.materialType.map((_, index) => this.#material(slots, index)));
  }

  #material(slots: MaterialSlots, index: number): IconData {
    const { star, count } = slots.materialType[index]!;
    const face = slots.face(index);
    return {
      itemData: { ...face, type: 2 } as ItemRow,
      popItemTips: false,
      star,
      isShowLTIcon: false,
      textSize: 20,
      textBold: true,
      scale: 0.8,
      bottomText: `${face.name}*${count}`,
    };
  }
}

export class HeroDetailsStarPreItemRenderer extends StepRow {}
export class HeroDetailsDegreePreItemRenderer extends StepRow {}

/** Lists all steps that a general can take. */
export abstract class StarPreView extends BaseUiView {
  protected abstract readonly preview: Preview;
  protected abstract readonly row: new () => StepRow;

  override open(id: number, type: number = HeroConst.HeroStarPre): void {
    super.open();
    // Filling many rows takes long, so the empty page appears first.
    this.scope.frames(1, () => this.set(id, type), this);
  }

  set(id: number, _type?: number): void {
    const group = (this as unknown as { itemGroup: Group }).itemGroup;
    const list = listIn<PreRow>(this.scope, group, { row: this.row, gap: 8 });
    list.refreshList(this.#steps(App.UserData.hero.get(id)?.tid ?? 0));
    list.scrollToTop();
  }

  #steps(tid: number): PreRow[] {
    const row = HeroConfig.hero_base[tid];
    if (!row) return [];
    const { shows, bg, badge } = this.preview;
    return Object.keys(HeroConfig.hero_star)
      .map(Number)
      .filter(star => HeroConfig.hero_star[star]!.material && shows(star, row))
      .map(star => {
        const target = star + 1;
        const slots = new MaterialSlots(tid, star, { returnPage: 0, autoFill: false });
        return { item: cellAt(row, target), slots, bg: bg(target), badge: badge(target) };
      });
  }
}

function cellAt(row: HeroRow, star: number): IconData {
  const name = star >= HeroConfig.wakeStar ? row.wakename : row.name;
  const quality = HeroConfig.getStarQuality(star);
  const itemData = { name, icon: row.icon, type: 2, country: row.country, quality } as ItemRow;
  return {
    itemData,
    popItemTips: false,
    star,
    isShowLTIcon: false,
    isBottom: false,
    textColor: ColorUtils.getHexColorByQuality(quality),
  };
}
