import type { TableOf, Tables } from '../core/GameData';

/** Texts for refused requests, by the `state` of the reply. */
export class TipsConfig {
  static #tips: TableOf<'tips_base'> = {};

  static initConfig(tables: Tables): void {
    TipsConfig.#tips = tables['tips_base'] ?? {};
  }

  static getTipContent(state: number | string): string | undefined {
    return TipsConfig.#tips[state]?.['desc'];
  }
}
