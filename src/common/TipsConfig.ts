import type { Tables } from '../core/GameData';

/** What a refused request tells the player. */
export class TipsConfig {
  static #tips: Tables[string] = {};

  static initConfig(tables: Tables): void {
    TipsConfig.#tips = tables['tips_base'] ?? {};
  }

  static getTipContent(state: number | string): string | undefined {
    return TipsConfig.#tips[state]?.['desc'];
  }
}
