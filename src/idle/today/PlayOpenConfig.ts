import type { Tables } from '../../core/GameData';

/** A task that may be open today. */
export interface ChoreRow {
  subtype: number;
  /** 1 for the main list, 0 for the suggestions below it. */
  first: 0 | 1;
  openid?: number;
  /** Types of tasks that hide this one while they are shown. */
  hide?: string;
  /** Threshold of the task's rule, in percent or levels. */
  target?: number | string;
  icon: string;
  title: string;
  desc: string;
  /** Id of the jump to the task's screen. */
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
