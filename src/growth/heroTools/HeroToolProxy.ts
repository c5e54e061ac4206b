import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { GameUtils } from '../../core/GameUtils';
import { HeroToolEvent } from './HeroToolEvent';
import type { HeroToolModel } from './HeroToolModel';

const tools = (): HeroToolModel => App.UserData.heroTool;

export class HeroToolProxy extends BaseProxy {
  load = this.loads(5601, body => tools().loadRes(body));

  streng = this.request(5602, (uid: number) => ({ uid }), {
    lock: true,
    store: body => tools().strengthRes(body),
    event: HeroToolEvent.HERO_TOOL_STRENG,
  });

  practice = this.request(5603, (uid: number) => ({ uid }), {
    lock: true,
    store: body => tools().practiceRes(body),
    event: HeroToolEvent.HERO_TOOL_PRACTICE,
  });

  synthetic = this.request(5605, (tid: number, num: number) => ({ tid, num }), {
    lock: true,
    store: body => tools().syntheticRes(body),
    event: HeroToolEvent.HERO_TOOL_SYNTHETIC,
  });

  /** Takes tools apart; their numbers are joined by ",". The list was cleared on sending, so a refusal fills it again. */
  decompose(uids: string): Promise<void> {
    return this.ask(5604, { uids }, reply => {
      if (GameUtils.checkMsg(reply)) tools().decomposeRes(reply.body ?? {});
      App.EventMgr.event(HeroToolEvent.HERO_TOOL_RESOLVE);
    });
  }
}
