import { App } from '../core/App';
import { BaseModel } from '../core/base';
import type { KV } from '../core/kv';
import { ui } from '../core/ui';
import { GuideConfig, type GuideStep } from './GuideConfig';
import { GuideEvent } from './GuideEvent';
import { GuideUtil } from './GuideUtil';
import {
  CLOSE_TEXT_TARGET,
  GuideNextTriggerByBattleFinish,
  GuideNextTriggerByClient,
  NoGuideMissionIds,
} from './triggers';

export interface Mission {
  id: number;
  /** Whether the goal has been reached. */
  f?: number;
  /** Progress towards the goal. */
  p?: number;
  /** Whether the award has been claimed. */
  r?: number;
}

/** The server's record of the tutorial. */
export type GuideInfo = Partial<Pick<GuideModel, 'gm' | 'ag'>>;

/** Award of a mission, and the next mission. */
export interface Awarded {
  ob?: KV[];
  gm?: Mission;
}

/** The player's progress in the tutorial. */
export class GuideModel extends BaseModel {
  /** The current mission. */
  gm?: Mission;
  /** Whether the server has sent the missions. Before that, as during a reconnect, a missing one is not the end. */
  isLoaded = false;
  /** Steps of the hints that the player has seen. */
  ag: number[] = [];

  init({ gm, ag }: GuideInfo): void {
    this.isLoaded = true;
    this.gm = gm ?? this.gm;
    this.ag = ag ?? [];
  }

  getAwardRes({ ob, gm }: Awarded): void {
    const old = this.gm;
    const silent =
      GuideUtil.functionMode() || (GuideUtil.checkNoForceGuide() && NoGuideMissionIds.includes(old?.id ?? 0));
    this.gm = gm;
    if (silent) {
      App.EventMgr.event(GuideEvent.GUIDE_MAIN_TASK_PUSH);
      ui.gains(ob);
    } else {
      const endStep = old && GuideConfig.getLastStepByMid(old.id);
      App.EventMgr.event(GuideEvent.GUIDE_GET_AWARD_RES, { ob, endStep });
    }
  }

  guidePush({ u }: { u?: Mission[] }): void {
    this.gm = u?.[0];
    if (!this.gm || GuideUtil.functionMode()) App.EventMgr.event(GuideEvent.GUIDE_MAIN_TASK_PUSH);
    else if (!NoGuideMissionIds.includes(this.gm.id)) this.#follow(this.gm);
  }

  /** Continues with the next step, unless a later one waits for a screen or a battle. */
  #follow(mission: Mission): void {
    const [first, ...later] = GuideConfig.chain(mission.id);
    const adviceOnly = GuideUtil.checkNoForceGuide();
    const waiting = later.find(({ step }) =>
      [...GuideNextTriggerByClient, ...GuideNextTriggerByBattleFinish].includes(step),
    );
    if (waiting) {
      if (adviceOnly && !GuideNextTriggerByBattleFinish.includes(waiting.step))
        GuideUtil.NAVIGATION_MISSION_VIEW?.updateDesc();
      return;
    }
    const end = later.at(-1) ?? first;
    if (mission.f && adviceOnly && end && endsOnReward(end))
      App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, end.step);
    else App.EventMgr.event(GuideEvent.GUIDE_PUSH);
  }
}

function endsOnReward(end: GuideStep): boolean {
  const hand = GuideUtil.GUIDE_HAND;
  return !end.nextstep && end.fingerid === CLOSE_TEXT_TARGET && hand !== undefined && !hand.visible;
}
