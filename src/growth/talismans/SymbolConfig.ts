import { type Tables, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { type ItemMap, itemMap, SymbolUtils } from './SymbolUtils';
import { attributesOf, STEPS_PER_STAR, starKey, type TalismanGrowth, totalOf } from './strength';

/** A talisman of the player. */
export interface Talisman {
  id: number;
  tid: number;
  lv: number;
  /** Number of stars, and of steps towards the next one. */
  star: number;
  step: number;
}

type StarPosition = Pick<TalismanGrowth, 'star' | 'step'>;

/** Position of the next star or step, and its cost. */
export interface NextStar extends StarPosition {
  cost?: KV;
}

/** Returns a list with the one item of a text like "5:3", or an empty list without a text. */
const itemListOf = (text: string | undefined): KV[] => (text ? [GameUtils.str2kv1(text)] : []);
const highestKey = (rows: object): number => Math.max(0, ...Object.keys(rows).map(Number));

function parsePosition(text: string): StarPosition {
  const [star = 0, step = 0] = text.split('-').map(Number);
  return { star, step };
}

/** Tables of war talismans: attributes and costs of levels and stars, and what dismantling gives back. */
export class SymbolConfig extends withTables(
  'symbol_init',
  'symbol_base',
  'symbol_level',
  'symbol_star',
  'symbol_fragment',
  'symbol_talent',
  'symbol_resonance',
) {
  static #starCosts = new Map<number, [key: number, cost: KV][]>();

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    SymbolConfig.#starCosts.clear();
  }

  // ---- limits ------------------------------------------------------------------------------------------------------

  static get maxLevel(): number {
    return highestKey(SymbolConfig.symbol_level);
  }

  static isTopStar(position: StarPosition): boolean {
    return starKey(position) >= highestKey(SymbolConfig.symbol_star);
  }

  // ---- attributes --------------------------------------------------------------------------------------------------

  static getTotalAttribute(talisman: TalismanGrowth): KV[] {
    return totalOf(SymbolConfig, talisman);
  }

  /** Returns the attributes from the level. */
  static getGradeAttribute(talisman: TalismanGrowth): KV[] {
    return attributesOf(SymbolConfig, talisman, ({ level }) => level);
  }

  /** Returns the attributes from stars: a value for each star, or a share of the level's value. */
  static getStarAttribute(talisman: TalismanGrowth): KV[] {
    return attributesOf(SymbolConfig, talisman, ({ level, star, perStar, addition }) =>
      perStar > 0 ? perStar * star : level * addition,
    );
  }

  static getScore(talisman: TalismanGrowth): number {
    const total = SymbolConfig.getTotalAttribute(talisman);
    const weights = GameUtils.str2kv(SymbolConfig.symbol_init['ratio']?.value);
    return GameUtils.clearDecimal(
      weights.reduce((sum, { k, v }) => sum + v * (total.find(entry => entry.k === k)?.v ?? 0), 0),
    );
  }

  static getTalent({ tid, star }: Pick<Talisman, 'tid' | 'star'>): string {
    const talent = SymbolConfig.getTalents(tid).find(entry => entry.star === star);
    return talent?.desc ?? '';
  }

  static getTalents(tid: number): { star: number; desc: string }[] {
    return GameUtils.str2kv(SymbolConfig.symbol_base[tid]?.talent, ';', ',').map(({ k, v }) => ({
      star: k,
      desc: String(SymbolConfig.symbol_talent[v]?.desc ?? ''),
    }));
  }

  // ---- costs -------------------------------------------------------------------------------------------------------

  static levelCost(lv: number): KV | undefined {
    return itemListOf(SymbolConfig.symbol_level[lv]?.cost)[0];
  }

  /** Returns the next star or step. Some talismans advance in steps, others by whole stars. */
  static nextStar(talisman: TalismanGrowth): NextStar | undefined {
    const increment = SymbolConfig.symbol_base[talisman.tid]?.advanced ? 1 : STEPS_PER_STAR;
    const next = SymbolConfig.symbol_star[starKey(talisman) + increment];
    if (!next) return undefined;
    const position = parsePosition(next.star);
    const cost = SymbolConfig.#starCostsOf(talisman.tid).find(([key]) => key === starKey(position))?.[1];
    return { ...position, cost };
  }

  /** Returns the costs of all stars of a type. Cached, because red dots need them often and the text is long. */
  static #starCostsOf(tid: number): [key: number, cost: KV][] {
    let costs = SymbolConfig.#starCosts.get(tid);
    if (!costs) {
      const entries = String(SymbolConfig.symbol_base[tid]?.starcost ?? '').split('|');
      costs = entries.filter(Boolean).map(entry => {
        const [position = '', cost = ''] = entry.split(',');
        return [starKey(parsePosition(position)), GameUtils.str2kv1(cost)];
      });
      SymbolConfig.#starCosts.set(tid, costs);
    }
    return costs;
  }

  /** Returns everything that the levels of a talisman have cost. */
  static getGradeCost({ lv }: TalismanGrowth): ItemMap {
    const rows = Object.values(SymbolConfig.symbol_level).filter(({ level }) => level <= lv);
    return itemMap(...rows.flatMap(({ cost }) => itemListOf(cost)));
  }

  /** Returns everything that the stars of a talisman have cost. */
  static getStarCost(talisman: TalismanGrowth): ItemMap {
    const paid = SymbolConfig.#starCostsOf(talisman.tid).filter(([key]) => key <= starKey(talisman));
    return itemMap(...paid.map(([, cost]) => cost));
  }

  // ---- refunds -----------------------------------------------------------------------------------------------------

  /** Returns what dismantling gives for the talisman itself, without its levels and stars. */
  static getSymbolDecomposeItems({ tid }: TalismanGrowth): ItemMap {
    return itemMap(...itemListOf(SymbolConfig.symbol_base[tid]?.decompose));
  }

  /** Returns the fragments that make a talisman. */
  static getSymbolMergeItems({ tid }: TalismanGrowth): ItemMap {
    const fragment = Object.values(SymbolConfig.symbol_fragment).find(({ talisman }) => Number(talisman) === tid);
    return fragment ? itemMap({ k: fragment.id, v: Number(fragment.param) }) : {};
  }

  /** Returns what dismantling gives for `c` fragments with the id `i`. */
  static getSymbolFragmentDecomposeItems({ i, c }: { i: number; c: number }): ItemMap {
    return itemMap(...itemListOf(SymbolConfig.symbol_fragment[i]?.decompose).map(({ k, v }) => ({ k, v: v * c })));
  }

  /** Returns what dismantling gives for the fragments that its stars have cost. */
  static getDecomposeFinalItems(talisman: TalismanGrowth): ItemMap {
    return Object.values(SymbolConfig.getStarCost(talisman))
      .map(({ k, v }) => SymbolConfig.getSymbolFragmentDecomposeItems({ i: k, c: v }))
      .reduce(SymbolUtils.mergeKvs, {});
  }
}
