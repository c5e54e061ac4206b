import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import { ITEMS_POPUP } from '../../core/views/screens';
import {
  by,
  type CommonListBase,
  chests,
  listIn,
  type RewardStateText,
  rewardState,
  showMilestones,
  withSkin,
} from '../../ui';
import { TaskItemRenderer } from './TaskItemRenderer';
import { TaskSyatemProxy } from './TaskSyatemProxy';
import { TaskSystemConfig } from './TaskSystemConfig';
import { TaskSystemEvent } from './TaskSystemEvent';
import { type SystemTask, stateOf } from './TaskSystemModel';

const { TASK_GETREWARE, TASK_GETHY, TASK_RED } = TaskSystemEvent;
const GAP = 6;
/** Delay before the chests are redrawn, so that their glow disappears first. */
const GLOW_FRAMES = 4;

/** Tab with the tasks of the day, and with chests for activity points. */
export class TaskDayView extends withSkin(BaseUiView, 'TaskDaySkin') {
  itemList!: CommonListBase<SystemTask>;

  override open(): void {
    super.open();
    // This text explains the chests, although the part is named after recharging.
    this.chongzhi.textFlow = App.tr2(4502);
    this.itemList = listIn(this.scope, this.msg, { row: TaskItemRenderer, gap: GAP });
    this.scope.on(TASK_GETREWARE, this.#fill, this);
    // Points can also change without a request of this view.
    const pointsChange = [TASK_GETHY, CommEvent.DAOJU_GX] as const;
    this.scope.on(pointsChange, () => this.#drawPoints());
    this.scope.on(pointsChange, () => this.scope.frames(GLOW_FRAMES, this.#drawChests, this));
    // A new day resets the points and the opened chests.
    this.scope.on(TASK_RED, this.#drawDay, this);
    this.#fill();
    this.#drawDay();
  }

  #drawDay(): void {
    this.#drawPoints();
    this.#drawChests();
  }

  /** During a reconnect the tasks are unknown, so the list stays as it is. */
  #fill(): void {
    if (!App.UserData.task.taskData) return;
    const order = by<SystemTask>(stateOf, ({ id }) => id);
    this.itemList.refreshList([...App.UserData.task.daily].sort(order));
  }

  #drawPoints(): void {
    const { points } = App.UserData.task;
    this.huoyue.textFlow = App.tr2(4501, points);
    this.cbar.setBarValue(points);
  }

  #drawChests(): void {
    const { re, points, opened } = App.UserData.task;
    const rewards = Object.fromEntries(Object.entries(re).map(([requiredPoints, [first]]) => [requiredPoints, first!]));
    const box = chests((state, requiredPoints) => this.#tapChest(state, requiredPoints));
    showMilestones(this.cbar, { type: 0, rewards, progress: points, claimed: opened, box, offset: [-16, 10] });
  }

  #tapChest(state: RewardStateText, requiredPoints: number): void {
    if (state === rewardState.canGet) void TaskSyatemProxy.inst().getActReward(requiredPoints);
    else {
      const text = state === rewardState.beforeGet ? App.tr(4509, requiredPoints) : App.tr(4534);
      App.ViewMgr.open(ITEMS_POPUP, App.UserData.task.re[requiredPoints], App.tr(4506), text);
    }
  }
}

export class TaskAchievenmentView extends withSkin(BaseUiView, 'TaskAchievementSkin') {
  itemList!: CommonListBase<SystemTask>;

  override open(): void {
    super.open();
    this.itemList = listIn(this.scope, this.msg, { row: TaskItemRenderer, gap: GAP });
    this.scope.on(TASK_GETREWARE, this.#fill, this);
    this.#fill();
  }

  /** During a reconnect the achievements are unknown, so the list stays as it is. */
  #fill(): void {
    if (!App.UserData.task.taskData) return;
    const row = ({ id }: SystemTask) => TaskSystemConfig.getTaskMsg(id);
    const isUnlocked = (task: SystemTask) =>
      (row(task)?.unlock ?? Number.POSITIVE_INFINITY) <= App.UserData.avatar.level;
    const order = by<SystemTask>(
      stateOf,
      task => row(task)!.sequence,
      ({ id }) => -id,
    );
    const achievements = App.UserData.task.achievements.filter(isUnlocked).sort(order);
    this.itemList.refreshList(achievements);
    this.nothing.visible = !achievements.length;
  }
}
