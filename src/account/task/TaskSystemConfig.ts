import type { Tables } from '../../core/GameData';

/** First and last id, both inside. */
export type IdRange = [from: number, to: number];

const ranges = (text = ''): IdRange[] =>
  text
    .split(';')
    .filter(Boolean)
    .map(pair => pair.split(',').map(id => Number.parseInt(id, 10)) as IdRange);

/** Settings of the missions. */
export class TaskSystemConfig {
  private static noviceGuideArea: IdRange[] = [];
  private static NoForceGuideArea: IdRange[] = [];

  static initConfig(tables: Tables): void {
    const init = tables['mission_init'] ?? {};
    TaskSystemConfig.noviceGuideArea = ranges(init['guideArea']?.value);
    TaskSystemConfig.NoForceGuideArea = ranges(init['fingerArea']?.value);
  }

  static getNoviceGuideArea(): IdRange[] {
    return TaskSystemConfig.noviceGuideArea;
  }

  static getNoForceGuideArea(): IdRange[] {
    return TaskSystemConfig.NoForceGuideArea;
  }
}
