import { type IconData, ItemConfig } from '../ui';
import { leadToGoods } from './pay';

export class CommUtil {
  /** Sorts by quality, the best first. Items of the same quality keep their order. */
  static sortItemListByQality(cells?: IconData[]): void {
    cells?.sort((a, b) => b.itemData.quality - a.itemData.quality);
  }

  /** Despite the name, whether the player has enough of an item. If not, a window shows where to get it. */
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
