import { type Cell, type Tables, withTables } from '../../core/GameData';

/** First and last id, both inside. */
export type IdRange = [from: number, to: number];

export interface TaskRow {
  id: number;
  desc: string;
  reward: string;
  /** One more reward while the battle pass runs. */
  command?: string;
  value: number;
  linked: number | string;
  /** The player's level from which it counts. */
  unlock: number;
  sequence: number;
}

const ranges = (text: Cell = ''): IdRange[] =>
  String(text)
    .split(';')
    .filter(Boolean)
    .map(pair => pair.split(',').map(id => Number.parseInt(id, 10)) as IdRange);

/** Daily tasks have numbers of their own; all others are achievements. */
export const isDaily = (id: number): boolean => id > 10_000 && id < 20_000;

/** Tasks, missions and their settings. */
export class TaskSystemConfig extends withTables({ base: 'mission_base', init: 'mission_init' }) {
  static daily: Record<string, TaskRow> = {};
  static achievement: Record<string, TaskRow> = {};
  private static noviceGuideArea: IdRange[] = [];
  private static NoForceGuideArea: IdRange[] = [];

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    TaskSystemConfig.daily = tables['mission_daily'] ?? {};
    TaskSystemConfig.achievement = tables['mission_achievement'] ?? {};
    TaskSystemConfig.noviceGuideArea = ranges(TaskSystemConfig.init['guideArea']?.value);
    TaskSystemConfig.NoForceGuideArea = ranges(TaskSystemConfig.init['fingerArea']?.value);
  }

  static getTaskMsg(id: number): TaskRow | undefined {
    return (isDaily(id) ? TaskSystemConfig.daily : TaskSystemConfig.achievement)[id];
  }

  static getNoviceGuideArea(): IdRange[] {
    return TaskSystemConfig.noviceGuideArea;
  }

  static getNoForceGuideArea(): IdRange[] {
    return TaskSystemConfig.NoForceGuideArea;
  }
}
