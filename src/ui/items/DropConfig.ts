import { type RowOf, type Tables, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';

const SLOTS = 12;

/** Possible items of drops, for display only. The server decides which ones the player gets. */
export class DropConfig extends withTables('drop_base', 'drop_group') {
  static groups = new Map<number, RowOf<'drop_group'>[]>();

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    DropConfig.groups.clear();
    for (const row of Object.values(DropConfig.drop_group)) {
      const group = DropConfig.groups.get(Number(row.gid)) ?? [];
      DropConfig.groups.set(Number(row.gid), [...group, row]);
    }
  }

  /** Returns the items of a drop, each one once. */
  static getReward(dropId: number): KV[] {
    return GameUtils.mergekvs(DropConfig.getReward2(dropId), []).filter(({ k }) => k > 0);
  }

  /** Returns all entries of a drop in the order of its slots. */
  static getReward2(dropId: number): KV[] {
    const row = DropConfig.drop_base[dropId];
    const pairs: KV[] = [];
    for (let slot = 1; row && slot <= SLOTS && Number(row[`id${slot}`]); slot++) {
      pairs.push(
        ...DropConfig.#slot(Number(row[`id${slot}`]), Number(row[`isg${slot}`]) !== 0, Number(row[`num${slot}`])),
      );
    }
    return pairs;
  }

  static #slot(id: number, isGroup: boolean, count: number): KV[] {
    if (!isGroup) return [{ k: id, v: count }];
    return (DropConfig.groups.get(id) ?? []).map(row => ({ k: Number(row.id), v: Number(row.num) * count }));
  }
}
