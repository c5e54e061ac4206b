import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import type { EventName } from '../../core/EventMgr';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import type { Sends } from '../../core/messages';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';
import { FireEventType } from '../../start/FireEventType';
import { platform } from '../../start/platform';
import { settings } from '../../start/settings';
import { VipConst } from './VipConst';
import { type VipInfo, type VipMissionState, vip } from './VipModel';

const fire = (...events: EventName<undefined>[]): void => {
  for (const event of events) App.EventMgr.event(event);
};

export class VipProxy extends BaseProxy {
  override pushes = {
    2953: (body: VipInfo & { u?: VipMissionState[]; ob?: KV[] }, reply: Reply) => {
      if (!GameUtils.checkMsg(reply)) return;
      ui.gains(body.ob);
      vip().updateMs(body);
      vip().updateInfo(body);
      fire(VipConst.VIP_UPDATE, VipConst.VIP_RED);
    },
  };

  /** Loads the VIP level. If that is refused, the player sees the error and the login continues. */
  vipLoadDataPush = this.loginRequest(
    2950,
    (body: VipInfo & { ob?: KV[] }, reply) => {
      GameUtils.checkMsg(reply);
      ui.gains(body.ob);
      vip().updateInfo(body);
    },
    { anyState: true },
  );

  vipGetTaskAwardReq = this.request(2951, (tid: number) => ({ tid }), {
    lock: 'eachTap',
    gains: 'ob',
    store({ m }: { m: VipMissionState; ob: KV[] }) {
      vip().updatem(m);
      fire(VipConst.VIP_UPDATE, VipConst.VIP_RED);
    },
  });

  vipLevelUpReq = this.request(2952, () => ({}), {
    gains: 'ob',
    store(body: VipInfo & { ob?: KV[] }) {
      vip().updateInfo(body);
      const token = settings.vipTokens[vip().vip - 1];
      if (token) void platform.fireEvent(FireEventType.ADJUSTEVENT, token);
      fire(VipConst.VIP_RED, VipConst.VIP_SHOW, VipConst.VIP_LVUP);
    },
  });

  vipGetGiftAwardReq = this.request(2954, (level: number) => ({ vip: level }), {
    lock: 'row',
    silent: true,
    gains: 'ob',
    store: (body: VipInfo & { ob: KV[] }) => vip().updateInfo(body),
    event: VipConst.VIP_GETGIFT,
  });

  sent: Sends<2956, object, VipInfo> = {};

  /** Tells the server that the player has seen the gift packs. A refusal may also bring changed values. */
  async cipgiftRed(): Promise<void> {
    await this.ask(2956, {}, reply => {
      GameUtils.checkMsg(reply);
      vip().updateInfo(reply.body);
      fire(VipConst.VIP_UPDATE, VipConst.VIP_RED);
    });
  }
}
