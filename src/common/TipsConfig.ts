import type { TableOf, Tables } from '../core/GameData';

/** What a refused request tells the player. */
export class TipsConfig {
  static #tips: TableOf<'tips_base'> = {};

  static initConfig(tables: Tables): void {
    TipsConfig.#tips = tables['tips_base'] ?? {};
  }

  static getTipContent(state: number | string): string | undefined {
    return TipsConfig.#tips[state]?.['desc'];
  }
}
