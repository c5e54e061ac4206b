import { ActivityIds } from '../../common/activity/ActivityConst';
import { ActivityUtil } from '../../common/activity/ActivityUtil';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { JOIN_LEGION } from '../../core/views/screens';
import { type Button, ClaimRow, GO_LOOK, icons, RewardState, StringUtils, withSkin } from '../../ui';
import { TaskSyatemProxy } from './TaskSyatemProxy';
import { isDaily, TaskSystemConfig } from './TaskSystemConfig';
import { type SystemTask, stateOf } from './TaskSystemModel';

/** Kinds of tasks that only members of a legion can do. */
const LEGION_TASKS = [10, 11, 12, 18, 37, 38, 62, 63, 77];

export class TaskItemRenderer extends withSkin(ClaimRow<SystemTask>, 'TaskItemSkin') {
  protected override looks = {
    [RewardState.CAN_GET]: { text: 1118 },
    [RewardState.CANT_GET]: { text: 3785, ...GO_LOOK },
  };
  protected override state = stateOf;
  protected override jump = ({ id }: SystemTask) => TaskSystemConfig.getTaskMsg(id)?.linked;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.labelFunction = (value, most) => [value, most].map(count => StringUtils.getResourcesStr(count)).join('/');
  }

  protected override get button(): Button {
    return this.useBtn;
  }

  protected override get stamp() {
    return this.imgDone;
  }

  protected override claim({ id }: SystemTask): void {
    if (isDaily(id)) void TaskSyatemProxy.inst().getDailyReward(id);
    else void TaskSyatemProxy.inst().getAchievententReward(id);
  }

  protected override go(task: SystemTask): void {
    const hasNoLegion = !App.UserData.unio.unioInfo?.leg?.id;
    if (hasNoLegion && LEGION_TASKS.includes(task.t)) App.ViewMgr.open(JOIN_LEGION);
    else super.go(task);
  }

  protected override draw(task: SystemTask): void {
    super.draw(task);
    const { desc = '', value = 1, reward = '', command } = TaskSystemConfig.getTaskMsg(task.id) ?? {};
    this.tip.text = desc;
    this.bar.maximum = value;
    this.bar.value = Math.min(task.p, value);
    const passReward = command && ActivityUtil.activityCanOpen(ActivityIds.zhanling, false) ? pairs(command) : [];
    const rewards = icons([...pairs(reward), ...passReward], { scale: 0.72, isBottom: false });
    for (const [index, slot] of [this.jl1, this.jl2, this.jl3].entries()) {
      slot.visible = index < rewards.length;
      if (rewards[index]) slot.data = rewards[index];
    }
  }
}
