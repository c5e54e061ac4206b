import { type RowOf, type Tables, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';

export type ToolRow = RowOf<'equip_tool'>;

/** A treasure tool of the player, with its levels of strengthening and practice. */
export interface Tool {
  uid: number;
  tid: number;
  slv: number;
  plv: number;
}

/** The two ways to raise a tool. */
export type Way = 'strengthen' | 'practice';
export const LEVEL = { strengthen: 'slv', practice: 'plv' } as const;

/** Tables of treasure tools, with the costs and attributes of their levels. */
export class HeroToolConfig extends withTables('equip_init', 'equip_tool', 'equip_strengthen', 'equip_practice', {
  equip_strengthenLv: 'equip_strengthenlv',
  equip_practiceLv: 'equip_practicelv',
}) {
  /** Weight of each attribute in a score. */
  static ratio: Record<number, number> = {};

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    HeroToolConfig.ratio = GameUtils.str2kvmap(HeroToolConfig.equip_init['ratio']?.value ?? '');
  }

  static calcScore(attributes: readonly KV[]): number {
    return attributes.reduce((sum, { k, v }) => sum + (HeroToolConfig.ratio[k] ?? 0) * v, 0);
  }

  static levelRow(way: Way, level: number): RowOf<'equip_strengthenlv' | 'equip_practicelv'> | undefined {
    return HeroToolConfig[`equip_${way}Lv`][level];
  }

  /** Returns the attributes that one level adds, which depend on the tool's slot. */
  static added({ tid }: Pick<Tool, 'tid'>, way: Way, level: number): KV[] {
    const row = HeroToolConfig.equip_tool[tid];
    return GameUtils.str2kv(row && HeroToolConfig.levelRow(way, level)?.[`position${row.position}`]);
  }

  /** Returns the attributes of a tool from one way of raising it: the base and all levels. */
  static attributesOf(tool: Omit<Tool, 'uid'>, way: Way): KV[] {
    const base = GameUtils.str2kv(HeroToolConfig.equip_tool[tool.tid]?.[`${way}attr`]);
    return GameUtils.mergekvs(
      base,
      stepsTo(tool[LEVEL[way]]).flatMap(level => HeroToolConfig.added(tool, way, level)),
    );
  }

  static costOf(way: Way, level: number): KV[] {
    return GameUtils.str2kv(HeroToolConfig.levelRow(way, level)?.consume);
  }

  /** Returns the type and number of tools that a practice level consumes, for the same slot and country. */
  static fodderOf({ tid }: Pick<Tool, 'tid'>, level: number): KV | undefined {
    const part = String(HeroToolConfig.equip_practiceLv[level]?.part ?? '');
    const row = HeroToolConfig.equip_tool[tid];
    if (!part || !row) return undefined;
    const [quality, count = 0] = part.split(',').map(Number);
    const food = Object.values(HeroToolConfig.equip_tool).find(
      other => other.position === row.position && other.country === row.country && other.quality === quality,
    );
    return food && { k: food.id, v: count };
  }
}

export const stepsTo = (level: number): number[] => Array.from({ length: level }, (_, index) => index + 1);
