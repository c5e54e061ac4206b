import { type RowOf, type SettingName, type TableOf, type Tables, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { type KV, pairs } from '../../core/kv';
import { exact } from '../../core/values';
import { type IconData, icons, wareFrame } from '../../ui';

export const TOP_STAR = 5;
const RARE_QUALITY = 5;
/** Values of `icontype` in the table of draw results. */
const TREASURE_RESULT = 1;
const OTHER_RESULT = 2;

/** Parses a list with a value for each star, such as "0,11;1,12". */
const byStar = (list: unknown): Record<number, number> => GameUtils.str2kvmap(String(list ?? ''), ';', ',');

export interface Extract {
  id: number;
  count: number;
  /** Its chance, from 0 to 1. */
  show: number;
}

/** Tables of state treasures. */
export class GuoQiConfig extends withTables({
  init: 'ware_init',
  base: 'ware_base',
  fragment: 'ware_fragment',
  level: 'ware_level',
  skill: 'ware_skill',
  resonance: 'ware_resonance',
  extract: 'ware_extract',
}) {
  /** How many fragments make a treasure, by the id of the fragments. */
  static #fragmentsNeeded = new Map<number, number>();

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    const needs = Object.values(GuoQiConfig.base).flatMap(({ synthetise }) => pairs(synthetise).slice(0, 1));
    // If the same fragments make several treasures, the first treasure counts.
    GuoQiConfig.#fragmentsNeeded = new Map(needs.reverse().map(({ k, v }) => [k, v]));
  }

  static setting(name: SettingName<'ware_init'>): string {
    return String(GuoQiConfig.init[name]?.value ?? '');
  }

  static getMaxLv(): number {
    return Number(GuoQiConfig.setting('lvMax'));
  }

  /** Returns the price of one draw in tickets. */
  static getExpend(): string {
    return GuoQiConfig.setting('expend');
  }

  /** Returns the prices in gold of one draw and of ten draws. */
  static getcost(): { value: string } {
    return { value: GuoQiConfig.setting('cost') };
  }

  /** Returns the levels of the player that open the slots. */
  static getOpenLv(): number[] {
    return pairs(GuoQiConfig.setting('unlock'), ';', ',').map(({ v }) => v);
  }

  static getGuoQiMsg(tid: number): RowOf<'ware_base'> | undefined {
    return GuoQiConfig.base[tid];
  }

  static getGuoQiTids(): number[] {
    return Object.values(GuoQiConfig.base).map(({ id }) => id);
  }

  static getLevelMsg(level: number): RowOf<'ware_level'> | undefined {
    return GuoQiConfig.level[level];
  }

  /** Returns the cost of raising a treasure of this type to a level. */
  static levelCost(tid: number, level: number): KV {
    const [cost = { k: 0, v: 0 }] = pairs(GuoQiConfig.level[level]?.cost);
    return { k: cost.k, v: cost.v * Number(GuoQiConfig.base[tid]?.levelparm ?? 1) };
  }

  /** Returns the table row of a type of fragments. */
  static getSuiPianMsg(fragment: number): RowOf<'ware_fragment'> | undefined {
    return GuoQiConfig.fragment[fragment];
  }

  /** Returns how many fragments make a treasure. */
  static getHeChengNum(fragment: number): number {
    return GuoQiConfig.#fragmentsNeeded.get(Number(fragment)) ?? 0;
  }

  /** Returns the share by which this star raises the attributes. */
  static getattrAdd(tid: number, star: number): number | undefined {
    return byStar(GuoQiConfig.base[tid]?.starparm)[star];
  }

  static getAttrAddition(tid: number, star: number): number {
    return GuoQiConfig.getattrAdd(tid, star) ?? 0;
  }

  static getSkillMsg(tid: number, star: number): RowOf<'ware_skill'> | undefined {
    return GuoQiConfig.skill[byStar(GuoQiConfig.base[tid]?.skill)[star] ?? 0];
  }

  /** Returns the costs of the next star: copies of the treasure, then an item. */
  static getUpStarMatersMsg(tid: number, star: number): KV[] {
    const entries = String(GuoQiConfig.base[tid]?.starcost ?? '').split('|');
    const next = entries.find(entry => Number.parseInt(entry, 10) === star + 1);
    return next ? pairs(next.slice(next.indexOf(',') + 1)) : [];
  }

  /** Returns what can be drawn: treasures if `kind` is 0, otherwise all other items. */
  static getExtracts(kind: number): Extract[] {
    const wanted = kind === 0 ? TREASURE_RESULT : OTHER_RESULT;
    return Object.values(GuoQiConfig.extract)
      .filter(({ icontype }) => icontype === wanted)
      .flatMap(({ reward, show }) => pairs(reward).map(({ k, v }) => ({ id: k, count: v, show: Number(show) })));
  }

  static getAllGM(): TableOf<'ware_resonance'> {
    return GuoQiConfig.resonance;
  }

  static getGuoqiImage(quality?: number): string | undefined {
    return wareFrame(quality);
  }

  /** Whether a treasure is rare. Rare ones are highlighted when they are drawn. */
  static isGQ(tid: number): boolean {
    return GuoQiConfig.base[tid]?.quality === RARE_QUALITY;
  }
}

/** Formats a share as a percentage with all its decimals. */
export const percent = (share: number): string => `${exact(100 * share)}%`;

/** Returns cells of treasures, without their number. */
export const wareIcons = (tids: readonly number[], look: Partial<IconData> = {}): IconData[] =>
  icons(
    tids.map(k => ({ k, v: 0 })),
    { isBottom: false, isShowCount: false, ...look },
  );
