import type { Tables } from '../../core/GameData';

/** Something that may be left to do today. */
export interface ChoreRow {
  subtype: number;
  /** 1 stands in the list itself, 0 among the suggestions below it. */
  first: 0 | 1;
  openid?: number;
  /** While one of these is shown this one is not. */
  hide?: string;
  target?: number | string;
  icon: string;
  title: string;
  desc: string;
  linked: number | string;
}

export class PlayOpenConfig {
  static base: Record<number, ChoreRow> = {};

  static initConfig({ secretary_base = {} }: Tables): void {
    PlayOpenConfig.base = secretary_base as Record<number, ChoreRow>;
  }

  static getBase(subtype: number): ChoreRow | undefined {
    return PlayOpenConfig.base[subtype];
  }
}
