import { ActivityConst, RegistryMessage } from '../../common/activity/ActivityConst';
import type { ActivityRecord } from '../../common/activity/ActivityVo';
import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { contributions } from '../../core/contributions';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';

interface ActivityList {
  list?: ActivityRecord[];
}

const announce = (type: number): void => App.EventMgr.event(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, type);

/** Receives from the server which activities exist, and their changes. */
export class ActivityProxy extends BaseProxy {
  /** How long changes are collected, in ms. Then one event announces them all. */
  delayTime = 100;
  /** Timer for this event. */
  cdHandler: number | undefined;

  activityReq = this.loginRequest(RegistryMessage.LIST, (body: ActivityList) => {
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
    [RegistryMessage.START]: (_: ActivityRecord, reply: Reply) => this.activityStartPush(reply),
    [RegistryMessage.REMOVE]: (_: { id: number }, reply: Reply) => this.activityRemovePush(reply),
    [RegistryMessage.RESET]: (_: ActivityList, reply: Reply) => this.activityResetPush(reply),
    [RegistryMessage.REFRESH]: (_: ActivityRecord, reply: Reply) => this.activityRefreshPush(reply),
    // As `object`, because an index signature would hide the types of the pushes above.
    ...(Object.fromEntries(
      contributions
        .all('activityPushes')
        .flatMap(own => Object.entries(own))
        .map(([type, store]) => [type, { store, gains: 'ob', ifRefused: 'toast' as const }]),
    ) as object),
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
