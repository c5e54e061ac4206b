import { type Cell, type Tables, withTables } from '../../core/GameData';

/** First and last id, both inclusive. */
export type IdRange = [from: number, to: number];

export interface TaskRow {
  id: number;
  desc: string;
  reward: string;
  /** Additional reward while a battle pass is running. */
  command?: string;
  value: number;
  linked: number | string;
  /** Level of the player at which it unlocks. */
  unlock: number;
  sequence: number;
}

const ranges = (text: Cell = ''): IdRange[] =>
  String(text)
    .split(';')
    .filter(Boolean)
    .map(pair => pair.split(',').map(id => Number.parseInt(id, 10)) as IdRange);

/** Whether the id is that of a daily task. All others are achievements. */
export const isDaily = (id: number): boolean => id > 10_000 && id < 20_000;

/** Tables of tasks and missions, with their settings. */
export class TaskSystemConfig extends withTables({ base: 'mission_base', init: 'mission_init' }) {
  static daily: Record<string, TaskRow> = {};
  static achievement: Record<string, TaskRow> = {};
  /** Ids of the first missions of the tutorial, and of missions in which the player can ignore the hand. */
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
