import { ActivityConst } from '../../common/activity/ActivityConst';
import { GAINS_WINDOW } from '../../common/gains';
import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { merge } from '../../core/merge';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';
import type { GuideInfo } from '../../guide/GuideModel';
import { GuideProxy } from '../../guide/GuideProxy';
import { FireEventType } from '../../start/FireEventType';
import { platform } from '../../start/platform';
import { TaskSystemEvent } from './TaskSystemEvent';
import type { SystemTask, TaskData, TaskSystemModel } from './TaskSystemModel';

const { TASK_GETREWARE, TASK_GETHY, TASK_RED } = TaskSystemEvent;
/** Error state: the reward was already claimed. */
const TAKEN = 221;
/** Number of daily tasks. */
const DAILY_TASK_COUNT = 16;

/** Gained items, and the changed task. */
interface Claimed {
  ob: KV[];
  um?: SystemTask;
}

const model = (): TaskSystemModel => App.UserData.task;

export class TaskSyatemProxy extends BaseProxy {
  override pushes = { 4054: this.zeroPush, 4055: this.dailyPush, 4056: this.acheventPush };

  /** The reply also contains the tutorial's missions. */
  taskReq = this.loginRequest(
    4050,
    (body: Partial<TaskData> & GuideInfo) => {
      model().init(body);
      App.UserData.guide.init(body);
      GuideProxy.inst().registerPushMsg();
    },
    { anyState: true },
  );

  // ---- rewards -----------------------------------------------------------------------------------------------------

  getDailyReward = this.request(4051, (tid: number) => ({ tid }), {
    lock: 'eachTap',
    silent: true,
    refusals: { [TAKEN]: (tid: number) => model().taken(tid) },
    store({ ob, um }: Claimed) {
      ui.gains(ob);
      if (um) model().changeTask(um);
      App.EventMgr.event(TASK_GETHY);
      App.EventMgr.event(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, undefined);
    },
  });

  getAchievententReward = this.request(4052, (tid: number) => ({ tid }), {
    lock: 'eachTap',
    silent: true,
    gains: 'ob',
    store({ um }: Claimed) {
      if (um) model().changeTask(um);
    },
  });

  /** Opens a chest of the day. `target` is the number of points that the chest requires. */
  getActReward = this.request(4053, (target: number) => ({ target }), {
    lock: 'eachTap',
    silent: true,
    store({ ac, ob }: Partial<Pick<TaskData, 'ac'>> & { ob: KV[] }) {
      if (model().taskData) merge(model().taskData!, { ac: ac ?? [] });
      App.EventMgr.event(TASK_GETHY);
      App.ViewMgr.open(GAINS_WINDOW, ob, true);
      App.EventMgr.event(TASK_RED);
    },
  });

  // ---- pushes ------------------------------------------------------------------------------------------------------

  /** A new day has begun. */
  zeroPush({ ac, dms }: Partial<Pick<TaskData, 'ac' | 'dms'>>, { head }: Reply): void {
    if (head.state !== 200 || !model().taskData) return;
    merge(model().taskData!, { ac: ac ?? [], dms: dms ?? [] });
    App.EventMgr.event(TASK_GETREWARE);
    App.EventMgr.event(TASK_RED);
  }

  dailyPush({ u = [] }: { u?: SystemTask[] }, { head }: Reply): void {
    if (head.state !== 200 || !model().taskData) return;
    if (u.length >= DAILY_TASK_COUNT && u.every(({ f }) => f !== 0))
      void platform.fireEvent(FireEventType.UPDATEROLE, 'completeAllTask');
    this.#applyChanges(u);
  }

  acheventPush({ u = [] }: { u?: SystemTask[] }, { head }: Reply): void {
    if (head.state === 200 && model().taskData) this.#applyChanges(u);
    else App.EventMgr.event(TASK_RED);
  }

  #applyChanges(changed: SystemTask[]): void {
    for (const task of changed) {
      if (model().knows(task)) model().changeTask(task);
      else model().addTask(task);
    }
    App.EventMgr.event(TASK_RED);
  }
}
