import type { Scope } from '../../core/scope';
import type { Group, LinearLayout } from '../../engine';
import { type IconData, ItemIconView, listIn } from '../../ui';

/** How many pixels the marks extend beyond their icons. */
const MARK_MARGIN = 12;

/** Shows the rewards of a stage, with marks for random drops and first-victory rewards. */
export function showGains(scope: Scope, group: Group, gains: IconData[]): void {
  const list = listIn<IconData>(scope, group, { row: ItemIconView, across: true, gap: 8, arrowScale: 0.6 });
  Object.assign(list.itemList.layout as LinearLayout, { paddingTop: MARK_MARGIN, paddingLeft: MARK_MARGIN });
  list.refreshList(gains.map(icon => ({ ...icon, isBottom: false })));
}
