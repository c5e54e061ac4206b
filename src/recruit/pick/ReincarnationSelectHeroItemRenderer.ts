import type { Candidate } from '../../common/ChooseHeroView';
import { ItemRenderer } from '../../engine';
import { HeroConfig, type HeroRow } from '../../hero/HeroConfig';
import { type IconData, icons, withSkin } from '../../ui';

/** Returns the icon of a general. A tap on it is handled by the screen. */
export function heroCell(inf: HeroRow, star: number, lv?: number, more: Partial<IconData> = {}): IconData {
  const bottomText = star >= HeroConfig.wakeStar ? inf.wakename : inf.name;
  return icons([{ k: inf.id, v: 0 }], { star, lv, bottomText, popItemTips: false, ...more })[0]!;
}

/** A general in a picker. He is marked while selected, and grey if he is locked or in a line-up. */
export class ReincarnationSelectHeroItemRenderer extends withSkin(
  ItemRenderer<Candidate>,
  'ReincarnationSelectHeroItemRendererSkin',
) {
  protected override dataChanged(): void {
    const { inf, star, level, isGray = false } = this.data;
    this.base.data = heroCell(inf, star, level);
    this.imgLock.visible = isGray;
    this.#shade();
  }

  override invalidateState(): void {
    super.invalidateState();
    if (this.data) this.#shade();
  }

  #shade(): void {
    const { isGray, unlock } = this.data;
    if (isGray) this.base.comp?.setItemGray(true);
    else this.base.comp?.setPicked(this.selected || Boolean(unlock));
  }
}
