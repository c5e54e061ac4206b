import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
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
const PREVIEW = 30914;
/** Chests lose their glow first, and then show how they stand. */
const GLOW_FRAMES = 4;

/** The tasks of the day, and chests for those who do many. */
export class TaskDayView extends withSkin(BaseUiView, 'TaskDaySkin') {
  itemList!: CommonListBase<SystemTask>;

  override open(): void {
    super.open();
    this.chongzhi.textFlow = App.tr2(4502);
    this.itemList = listIn(this.scope, this.msg, { row: TaskItemRenderer, gap: GAP });
    this.scope.on(TASK_GETREWARE, this.#fill, this);
    // Points may come by themselves, too.
    const pointsChange = [TASK_GETHY, CommEvent.DAOJU_GX] as const;
    this.scope.on(pointsChange, () => this.#drawPoints());
    this.scope.on(pointsChange, () => this.scope.frames(GLOW_FRAMES, this.#drawChests, this));
    // A new day takes points and opened chests away.
    this.scope.on(TASK_RED, this.#drawDay, this);
    this.#fill();
    this.itemList.scrollToTop();
    this.#drawDay();
  }

  #drawDay(): void {
    this.#drawPoints();
    this.#drawChests();
  }

  /** While a lost connection is made good the tasks are not known: the list stays as it is. */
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
    const rewards = Object.fromEntries(Object.entries(re).map(([at, [first]]) => [at, first!]));
    const box = chests((state, at) => this.#tapChest(state, at));
    showMilestones(this.cbar, { type: 0, rewards, progress: points, claimed: opened, box, offset: [-16, 10] });
  }

  #tapChest(state: RewardStateText, at: number): void {
    if (state === rewardState.canGet) void TaskSyatemProxy.inst().getActReward(at);
    else {
      const words = state === rewardState.beforeGet ? App.tr(4509, at) : App.tr(4534);
      App.ViewMgr.open(PREVIEW, App.UserData.task.re[at], App.tr(4506), words);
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
    this.itemList.scrollToTop();
  }

  /** As with the tasks of the day. */
  #fill(): void {
    if (!App.UserData.task.taskData) return;
    const row = ({ id }: SystemTask) => TaskSystemConfig.getTaskMsg(id);
    const reached = (task: SystemTask) => (row(task)?.unlock ?? Number.POSITIVE_INFINITY) <= App.UserData.avatar.level;
    const order = by<SystemTask>(
      stateOf,
      task => row(task)!.sequence,
      ({ id }) => -id,
    );
    this.itemList.refreshList(App.UserData.task.achievements.filter(reached).sort(order));
  }
}
