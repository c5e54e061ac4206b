import { contributions } from '../../core/contributions';
import type { Scope } from '../../core/scope';
import type { Label } from '../../engine';
import { ColorUtils, type ItemIconView, type ItemRow, StringUtils } from '../../ui';
import { showOwnedCount } from '../held';

interface ItemInfoParts {
  scope: Scope;
  icon: ItemIconView;
  labName: Label;
  labCount: Label;
  labDesc: Label;
}

/** Shows an item with its description, and how many the player has. */
export function showItemInfo(parts: ItemInfoParts, row: ItemRow): void {
  const { scope, icon, labName, labCount, labDesc } = parts;
  icon.data = { itemData: row, isBottom: false, popItemTips: false };
  ColorUtils.setTextColorByQuality(labName, row.name, row.quality || 1);
  labCount.excluded = !contributions.isCounted(row.id);
  showOwnedCount(scope, labCount, row.id);
  labDesc.textFlow = StringUtils.formatTextFlow(row.desc ?? '');
}
