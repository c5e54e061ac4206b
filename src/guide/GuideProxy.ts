import { App } from '../core/App';
import { BaseProxy } from '../core/BaseProxy';
import { GameUtils } from '../core/GameUtils';
import type { Reply } from '../core/wire/frame';
import { Feature, platform } from '../start/platform';
import { GuideEvent } from './GuideEvent';
import type { Awarded, Mission } from './GuideModel';

/**
 * Requests of the tutorial. Its state arrives with the tasks (4050), whose login request also registers these pushes.
 */
export class GuideProxy extends BaseProxy {
  override pushes = {
    4058: (body: { u?: Mission[] }, reply: Reply) => {
      if (GameUtils.checkMsg(reply)) App.UserData.guide.guidePush(body);
    },
  };

  // Reports a step. The tutorial sends this without a tap, and would wait forever if a lock held it back.
  missionOptFinishReq = this.request(4057, (step: number) => ({ step }), {
    lock: 'reports',
    store: ({ step }: { step: number }) => App.EventMgr.event(GuideEvent.GUIDE_MISSION_OPT_FINISH_RES, step),
  });

  recordStepReq = this.request(4060, (step: number) => ({ step }), { lock: 'reports' });

  getAwardReq = this.request(4059, (tid: number, shield: number) => ({ tid, shield }), {
    store: (body: Awarded) => App.UserData.guide.getAwardRes(body),
  });

  /** Claims the award of a mission. On channels without payments, the award is a different one. */
  claim(mission: number): Promise<unknown> {
    return this.getAwardReq(mission, Number(!platform.checkFuncON(Feature.payment)));
  }
}
