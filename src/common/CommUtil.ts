import { type IconData, ItemConfig } from '../ui';
import { leadToGoods } from './pay';

export class CommUtil {
  /** Best first; those of one quality keep their order. */
  static sortItemListByQality(cells?: IconData[]): void {
    cells?.sort((a, b) => b.itemData.quality - a.itemData.quality);
  }

  /** Whether the player holds so many of an item. If not, he is led to where he can have them. */
  static lackOfGoods(
    id: number,
    need: number | string,
    onEnough?: () => void,
    onLack?: () => void,
    showTip = true,
  ): boolean {
    if (Number.parseInt(String(need), 10) <= ItemConfig.getItemCount(id)) {
      onEnough?.();
      return true;
    }
    if (showTip) leadToGoods(id);
    onLack?.();
    return false;
  }
}
