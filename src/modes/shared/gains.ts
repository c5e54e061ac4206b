import type { Scope } from '../../core/scope';
import type { Group, LinearLayout } from '../../engine';
import { type IconData, ItemIconView, listIn } from '../../ui';

/** So far do marks stand out above the icons that wear them. */
const MARK = 12;

/** What a stage brings, with marks for what only may drop, or comes with the first victory. */
export function showGains(scope: Scope, group: Group, gains: IconData[]): void {
  const list = listIn<IconData>(scope, group, { row: ItemIconView, across: true, gap: 8, arrowScale: 0.6 });
  Object.assign(list.itemList.layout as LinearLayout, { paddingTop: MARK, paddingLeft: MARK });
  list.refreshList(gains.map(icon => ({ ...icon, isBottom: false })));
}
