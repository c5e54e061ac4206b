import { type KV, pairs } from '../../core/kv';
import { ItemConfig } from './ItemConfig';
import type { IconData } from './ItemIconView';

/** Converts items to records for cells. Ids that are missing in the tables are skipped. */
export function icons(items: readonly KV[] | string | undefined, look: Partial<IconData> = {}): IconData[] {
  const list = typeof items === 'string' ? pairs(items) : (items ?? []);
  return list.flatMap(({ k, v }) => {
    const itemData = ItemConfig.getItemData(k);
    return itemData ? [{ itemData, count: v, ...look }] : [];
  });
}

/** Returns the jump id of the first place where players get the item. */
export const firstJump = (id: number): string => String(ItemConfig.getItemData(id)?.['linked'] ?? '').split(';')[0]!;
