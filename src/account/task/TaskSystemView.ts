import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { Group } from '../../engine';
import { type TabRules, TabWindow, withSkin } from '../../ui';
import { TaskSystemEvent } from './TaskSystemEvent';
import { isClaimable } from './TaskSystemModel';

/** Window with the tasks of the day and the achievements. */
export class TaskSystemView extends withSkin(TabWindow, 'TaskSystemSkin', 'release_task') {
  protected override readonly dialog = { title: 4503 };
  protected override readonly redOn = [TaskSystemEvent.TASK_RED, CommEvent.DAOJU_GX];
  protected override readonly tabs: TabRules[] = [
    { view: 41701, cls: 'TaskDayView', text: 4504, red: () => App.UserData.task.hasClaimableChest },
    {
      view: 41702,
      cls: 'TaskAchievenmentView',
      text: 4505,
      red: () => App.UserData.task.achievements.some(isClaimable),
    },
  ];

  override getContainer(): Group {
    return this.shoBox;
  }
}
