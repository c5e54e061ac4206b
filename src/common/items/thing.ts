import { App } from '../../core/App';
import { handIns } from '../../core/handin';
import type { Label } from '../../engine';
import { ColorUtils, type IconData, ItemConfig, type ItemIconView, type ItemRow, StringUtils } from '../../ui';

interface ThingParts {
  icon: ItemIconView;
  labName: Label;
  labCount: Label;
  labDesc: Label;
}

/** What an item is, and how many of it the player has. */
export function showThing({ icon, labName, labCount, labDesc }: ThingParts, row: ItemRow, look?: Partial<IconData>) {
  icon.data = { itemData: row, isBottom: false, popItemTips: false, ...look };
  ColorUtils.setTextColorByQuality(labName, row.name, row.quality || 1);
  labCount.excluded = !handIns.isCounted(row.id);
  labCount.textFlow = App.tr2(7931, StringUtils.getResourcesStr(ItemConfig.getItemCount(row.id)));
  labDesc.textFlow = StringUtils.formatTextFlow(row['desc'] ?? '');
}
