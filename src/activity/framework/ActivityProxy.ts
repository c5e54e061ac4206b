import { ActivityConst, RegistryMessage } from '../../common/activity/ActivityConst';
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

  activityReq = this.loginRequest(RegistryMessage.LIST, body => {
    App.UserData.activity.initActivityData(body, RegistryMessage.LIST);
    announce(RegistryMessage.LIST);
  });

  activityStartPush = this.#push(RegistryMessage.START, body =>
    App.UserData.activity.addAct(body, RegistryMessage.START),
  );

  activityRemovePush = this.#push(RegistryMessage.REMOVE, ({ id }) =>
    App.UserData.activity.removeAct(id, RegistryMessage.REMOVE),
  );

  activityResetPush = this.#push(RegistryMessage.RESET, body =>
    App.UserData.activity.resetActivityData(body, RegistryMessage.RESET),
  );

  activityRefreshPush = (reply: Reply): void => {
    if (!GameUtils.checkMsg(reply)) return;
    ui.gains(reply.body?.ob);
    App.UserData.activity.refreshActivityData(reply.body ?? {}, RegistryMessage.REFRESH);
    this.cdHandler ??= App.TimerManager.doTimer(this.delayTime, 1, this.#announceRefresh, this);
  };

  override pushes = {
    [RegistryMessage.START]: (_: unknown, reply: Reply) => this.activityStartPush(reply),
    [RegistryMessage.REMOVE]: (_: unknown, reply: Reply) => this.activityRemovePush(reply),
    [RegistryMessage.RESET]: (_: unknown, reply: Reply) => this.activityResetPush(reply),
    [RegistryMessage.REFRESH]: (_: unknown, reply: Reply) => this.activityRefreshPush(reply),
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
    announce(RegistryMessage.REFRESH);
  }

  clearHandler(): void {
    App.TimerManager.removeByHandler(this.cdHandler);
    this.cdHandler = undefined;
  }
}
