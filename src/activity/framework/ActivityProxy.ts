import { ActivityConst, Registry } from '../../common/activity/ActivityConst';
import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { contributions } from '../../core/contributions';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';

const announce = (type: number): void => App.EventMgr.event(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, type);

/** Receives from the server which activities exist, and their changes. */
export class ActivityProxy extends BaseProxy {
  /** How long changes are collected, in ms. Then one event announces them all. */
  delayTime = 100;
  /** Timer for this event. */
  cdHandler: number | undefined;

  activityReq = this.loginRequest(Registry.LIST, body => {
    App.UserData.activity.initActivityData(body, Registry.LIST);
    announce(Registry.LIST);
  });

  activityStartPush = this.#push(Registry.START, body => App.UserData.activity.addAct(body, Registry.START));

  activityRemovePush = this.#push(Registry.REMOVE, ({ id }) => App.UserData.activity.removeAct(id, Registry.REMOVE));

  activityResetPush = this.#push(Registry.RESET, body => App.UserData.activity.resetActivityData(body, Registry.RESET));

  activityRefreshPush = (reply: Reply): void => {
    if (!GameUtils.checkMsg(reply)) return;
    ui.gains(reply.body?.ob);
    App.UserData.activity.refreshActivityData(reply.body ?? {}, Registry.REFRESH);
    this.cdHandler ??= App.TimerManager.doTimer(this.delayTime, 1, this.#announceRefresh, this);
  };

  protected override pushes = {
    [Registry.START]: (_: unknown, reply: Reply) => this.activityStartPush(reply),
    [Registry.REMOVE]: (_: unknown, reply: Reply) => this.activityRemovePush(reply),
    [Registry.RESET]: (_: unknown, reply: Reply) => this.activityResetPush(reply),
    [Registry.REFRESH]: (_: unknown, reply: Reply) => this.activityRefreshPush(reply),
    ...Object.fromEntries(
      contributions
        .all('activityPushes')
        .flatMap(own => Object.entries(own))
        .map(([type, store]) => [type, { store, gains: 'ob', ifRefused: 'toast' as const }]),
    ),
  };

  #push(type: number, store: (body: any) => void) {
    return (reply: Reply): void => {
      if (!GameUtils.checkMsg(reply)) return;
      store(reply.body ?? {});
      announce(type);
    };
  }

  #announceRefresh(): void {
    this.clearHandler();
    announce(Registry.REFRESH);
  }

  clearHandler(): void {
    App.TimerManager.removeByHandler(this.cdHandler);
    this.cdHandler = undefined;
  }
}
