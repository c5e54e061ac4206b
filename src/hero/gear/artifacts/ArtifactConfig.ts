import { GameData, type RowOf, type Tables, withTables } from '../../../core/GameData';
import { GameUtils } from '../../../core/GameUtils';
import type { KV } from '../../../core/kv';

/** Marks a talent that affects the wearer himself. */
const SELF = '0';

/** Tables of the artifacts. Each artifact belongs to one type of general. */
export class ArtifactConfig extends withTables('artifact_base', 'artifact_level', 'artifact_talent', 'artifact_init') {
  /** Currency that replaces missing copies for an upgrade, and the fee for dismantling an upgraded artifact. */
  static currency = 0;
  static spend: [item: number, count: number] = [0, 0];

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    const { k, v } = GameUtils.str2kv1(ArtifactConfig.artifact_init['spend']?.value ?? '0:0');
    ArtifactConfig.spend = [k, v];
    ArtifactConfig.currency = Number(ArtifactConfig.artifact_init['currency']?.value ?? 0);
  }

  /** Returns the rows from level 1 to this one. */
  static levels(level: number): RowOf<'artifact_level'>[] {
    return Array.from({ length: level }, (_, index) => ArtifactConfig.artifact_level[index + 1] ?? []).flat();
  }

  static get maxLevel(): number {
    return Math.max(0, ...Object.keys(ArtifactConfig.artifact_level).map(Number));
  }

  static getAttribute(level: number): KV[] {
    return GameUtils.mergekvs(
      ArtifactConfig.levels(level).flatMap(row => GameUtils.str2kv(row.attributeadd)),
      [],
    );
  }

  /** Returns the wearer's attributes from the talents unlocked at this level. */
  static getTalent(artifactId: number, level: number): KV[] {
    const talents = GameUtils.str2kv(ArtifactConfig.artifact_base[artifactId]?.talent)
      .filter(({ k }) => k <= level)
      .flatMap(({ v }) => ArtifactConfig.artifact_talent[v] ?? []);
    return GameUtils.mergekvs(
      talents.filter(row => String(row.target) === SELF).flatMap(row => GameUtils.str2kv(row.attribute)),
      [],
    );
  }

  static getHeroByArtifact(artifactId: number): RowOf<'hero_base'> | undefined {
    return Object.values(GameData.config['hero_base'] ?? {}).find(hero => Number(hero.artifact) === Number(artifactId));
  }

  static getCoinCountByLv(level: number): number {
    return ArtifactConfig.levels(level).reduce((sum, { coin }) => sum + Number(coin), 0);
  }

  /** Returns how many copies were consumed up to this level. */
  static getRYCountByLv(level: number): number {
    return ArtifactConfig.levels(level).reduce((sum, { expend }) => sum + (Number(expend) || 0), 0);
  }
}
