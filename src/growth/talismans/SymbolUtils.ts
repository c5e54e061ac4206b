import type { KV } from '../../core/kv';

/** Items by their ids. */
export type ItemMap = Record<number, KV>;

export class SymbolUtils {
  /** Adds the counts of `source` to `target`. */
  static mergeKvs(target: ItemMap, source: ItemMap): ItemMap {
    for (const { k, v } of Object.values(source)) target[k] = { k, v: (target[k]?.v ?? 0) + v };
    return target;
  }
}

export const itemMap = (...items: KV[]): ItemMap =>
  items.reduce<ItemMap>((sum, item) => SymbolUtils.mergeKvs(sum, { [item.k]: item }), {});
