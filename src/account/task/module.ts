import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { TaskSyatemProxy } from './TaskSyatemProxy';
import { TaskSystemConfig } from './TaskSystemConfig';
import { TaskSystemCtrl } from './TaskSystemCtrl';
import { TaskSystemEvent } from './TaskSystemEvent';
import { TaskSystemModel } from './TaskSystemModel';

const { TASK_GETREWARE, TASK_GETHY, TASK_RED } = TaskSystemEvent;
const tab = (index: number) => ({ systems: [20], run: () => App.CtrlMgr.getCtrl(10032)?.open(index) });

export default defineModule({
  configs: { TaskSystemConfig },
  ctrls: { 10032: TaskSystemCtrl },
  models: { task: TaskSystemModel },
  loginRequests: { 4050: () => TaskSyatemProxy.inst().taskReq() },
  emitAfterLogin: [TASK_GETREWARE, TASK_GETHY, TASK_RED],
  // Activity points are an item.
  reds: { 20: { on: [TASK_RED, CommEvent.DAOJU_GX], test: () => App.UserData.task.getred() } },
  jumps: { 3701: tab(0), 3702: tab(1) },
});
