import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';
import { type IconData, icons, showCells } from '../../ui';
import type { PreviewRow } from './NewSystemOpenModel';

const CELL = 98;
const GAP = 22;
/** Item icons are 108 pixels wide. */
const SCALE = CELL / 108;
/** Maximum width of the list. If there are more items, it scrolls. */
const MAX_WIDTH = 540;

/** Shows the gift of a system, centred in its popup. */
export function showGift(scope: Scope, place: Group, { award }: PreviewRow, look: Partial<IconData>): void {
  const goods = icons(award, { scale: SCALE, ...look });
  place.width = Math.min((CELL + GAP) * goods.length - GAP, MAX_WIDTH);
  showCells(scope, place, goods, { gap: GAP });
}
