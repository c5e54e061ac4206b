import { type RowOf, type Tables, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';

export type ToolRow = RowOf<'equip_tool'>;

/** A general's own weapon, with its levels of strengthening and practice. */
export interface Tool {
  /** Id of this piece, and of its type. */
  uid: number;
  tid: number;
  slv: number;
  plv: number;
}

/** The two ways to raise a tool. */
export type UpgradeKind = 'strengthen' | 'practice';
export const LEVEL_FIELDS = { strengthen: 'slv', practice: 'plv' } as const;

/** Tables of tools, the generals' own weapons, with the costs and attributes of their levels. */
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

  static levelRow(kind: UpgradeKind, level: number): RowOf<'equip_strengthenlv' | 'equip_practicelv'> | undefined {
    return HeroToolConfig[`equip_${kind}Lv`][level];
  }

  /** Returns the attributes that one level adds, which depend on the tool's slot. */
  static added({ tid }: Pick<Tool, 'tid'>, kind: UpgradeKind, level: number): KV[] {
    const row = HeroToolConfig.equip_tool[tid];
    return GameUtils.str2kv(row && HeroToolConfig.levelRow(kind, level)?.[`position${row.position}`]);
  }

  /** Returns the attributes that a tool has from strengthening or from practice, including those at level 0. */
  static attributesOf(tool: Omit<Tool, 'uid'>, kind: UpgradeKind): KV[] {
    const base = GameUtils.str2kv(HeroToolConfig.equip_tool[tool.tid]?.[`${kind}attr`]);
    return GameUtils.mergekvs(
      base,
      levelsUpTo(tool[LEVEL_FIELDS[kind]]).flatMap(level => HeroToolConfig.added(tool, kind, level)),
    );
  }

  static costOf(kind: UpgradeKind, level: number): KV[] {
    return GameUtils.str2kv(HeroToolConfig.levelRow(kind, level)?.consume);
  }

  /** Returns type and number of the tools that a practice level consumes. They have this tool's slot and country. */
  static fodderOf({ tid }: Pick<Tool, 'tid'>, level: number): KV | undefined {
    const part = String(HeroToolConfig.equip_practiceLv[level]?.part ?? '');
    const row = HeroToolConfig.equip_tool[tid];
    if (!part || !row) return undefined;
    const [quality, count = 0] = part.split(',').map(Number);
    const fodder = Object.values(HeroToolConfig.equip_tool).find(
      other => other.position === row.position && other.country === row.country && other.quality === quality,
    );
    return fodder && { k: fodder.id, v: count };
  }
}

export const levelsUpTo = (level: number): number[] => Array.from({ length: level }, (_, index) => index + 1);
