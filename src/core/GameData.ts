import type { GameCfg } from '../start/types';

/** Tables by name, each an object of rows by id; modules add theirs to the type. */
export interface Tables {
  [table: string]: Record<string, any>;
}

/** What lives for the whole run. */
export class GameData {
  static gameCfg: GameCfg;
  static config: Tables = {};
  /** False while a login's data is on its way. */
  static readyNotify = false;
}

/** A value of a module's settings: `setting('hero_init', 'capacity')`; an empty text where there is none. */
export const setting = (table: string, name: string): string => String(GameData.config[table]?.[name]?.['value'] ?? '');
