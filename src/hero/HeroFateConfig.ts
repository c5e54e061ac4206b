import type { Cell, RowOf, Tables } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';

/** A pool from which fates are drawn. */
export type FatePool = RowOf<'fate_manage'>;

export interface FateRow {
  id: number;
  /** Types of generals who may wear the fate; -1 means all. */
  applyhero: Cell;
  strength: number;
  quality: number;
  name: string;
  desc: string;
  icon: string;
  /** Icon while the player does not own the fate. */
  iconunlock: string;
}

export type FateResonance = RowOf<'fate_resonance'>;

/** A level that all fates share. */
export interface FateLevel {
  /** Rank to which the level belongs. */
  degree: number;
  icon: string;
  /** 2 marks the step to the next rank. */
  type: number;
  attr: string;
  condition: string;
  consume: string;
}

const IMAGES_BY_QUALITY: Record<number, string> = { 4: 'xm_img_zsk_png', 5: 'xm_img_csk_png', 6: 'xm_img_hsk_png' };
const ANIMATIONS_BY_QUALITY: Record<number, string> = { 4: 'mx_db_zspz', 5: 'mx_db_cspz', 6: 'mx_db_hspz' };
/** Required star by slot. */
const SLOT_STARS: Record<number, number> = { 1: 0, 2: 10, 3: 11 };

const numbers = (list: string | number): number[] => String(list).split(',').map(Number);
/** Returns the list's entry for this number of uses, or the last one after its end. */
const nth = (list: readonly number[], times: number): number => list[Math.min(times, list.length - 1)] ?? 0;

export class HeroFateConfig {
  static manage: Record<string, FatePool> = {};
  static base: Record<string, FateRow> = {};
  static resonance: Record<string, FateResonance> = {};
  static advanced: Record<string, FateLevel> = {};

  static initConfig(tables: Tables): void {
    HeroFateConfig.manage = tables['fate_manage'] ?? {};
    HeroFateConfig.base = tables['fate_base'] ?? {};
    HeroFateConfig.resonance = tables['fate_resonance'] ?? {};
    HeroFateConfig.advanced = tables['hero_advanced'] ?? {};
  }

  static getItemData(id: number): FateRow | undefined {
    return HeroFateConfig.base[id];
  }

  static getFateImage(quality: number): string | undefined {
    return IMAGES_BY_QUALITY[quality];
  }

  static getFateAnimation(quality: number): string | undefined {
    return ANIMATIONS_BY_QUALITY[quality];
  }

  /** Returns the star that a general needs for each slot. */
  static getLockS(): Record<number, number> {
    return SLOT_STARS;
  }

  /** Returns the price of a pool's next draw after `used` draws, and the required count (`HeroStore.getHaveData`). */
  static nextDraw({ cost, number }: Pick<FatePool, 'cost' | 'number'>, used: number): { price: number; need: number } {
    return { price: nth(numbers(cost), used), need: nth(numbers(number), used) };
  }

  /** Returns the total attributes of all levels up to this one. */
  static getAttrValueById(level: number): Record<number, number> {
    const rows = Array.from({ length: level }, (_, index) => HeroFateConfig.advanced[index + 1]);
    const added = rows.flatMap(row => GameUtils.str2kv(row?.attr));
    return GameUtils.kv2map(GameUtils.mergekvs(added, []));
  }
}
