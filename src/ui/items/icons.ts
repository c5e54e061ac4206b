import { type KV, pairs } from '../../core/kv';
import { ItemConfig } from './ItemConfig';
import type { IconData } from './ItemIconView';

/** Pairs as icon cells show them; ids that no table knows are left out. */
export function icons(items: readonly KV[] | string | undefined, look: Partial<IconData> = {}): IconData[] {
  const list = typeof items === 'string' ? pairs(items) : (items ?? []);
  return list.flatMap(({ k, v }) => {
    const itemData = ItemConfig.getItemData(k);
    return itemData ? [{ itemData, count: v, ...look }] : [];
  });
}

/** The first place where an item can be had. */
export const firstJump = (id: number): string => String(ItemConfig.getItemData(id)?.['linked'] ?? '').split(';')[0]!;
