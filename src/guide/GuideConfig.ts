import type { Tables } from '../core/GameData';

export interface GuideStep {
  step: number;
  missionid: number;
  /** The next step of the mission; 0 or nothing ends it. */
  nextstep?: number;
  /** Id of the hand's target; 0 shows no hand. */
  fingerid: number;
  /** Effect of taps beside the hand: 0 lets them through, 1 blocks them, -1 hides the hand. */
  force: -1 | 0 | 1;
  /** Whether the hand is hidden, so that a tap anywhere counts as a tap on its target. */
  hide?: number;
  tip?: string;
  /** Offset of the tip from the hand: `x:y`. */
  tippoint?: string;
  /** Action of a tap on the hand: `1:TARGET` opens a screen, `3:0` passes the tap on to the target. */
  interface?: string;
  /**
   * Action when the step begins: 1 reports it to the server, 4 continues without a tap, `3:ID` shows a general, and
   * `5:KEY` shows the general of one of the first draws. With any other value, a screen continues the tutorial later.
   */
  specialstep?: string | number;
}

/** Steps of the tutorial, linked by mission. */
export class GuideConfig {
  static step: Record<number, GuideStep> = {};

  static initConfig(tables: Tables): void {
    GuideConfig.step = (tables['guide_step'] ?? {}) as Record<number, GuideStep>;
  }

  /** Returns the first step of a mission. */
  static getGuideStepByMid(missionId: number): GuideStep | null {
    return Object.values(GuideConfig.step).find(row => row.missionid === missionId) ?? null;
  }

  /** Returns a mission's last step, or `undefined` if a link leads to a missing step or back to an earlier one. */
  static getLastStepByMid(missionId: number): GuideStep | undefined {
    const last = GuideConfig.chain(missionId).at(-1);
    return last?.nextstep ? undefined : last;
  }

  /** Returns the steps of a mission in order, each of them once. */
  static chain(missionId: number): GuideStep[] {
    const steps = new Set<GuideStep>();
    let row = GuideConfig.getGuideStepByMid(missionId) ?? undefined;
    while (row && !steps.has(row)) {
      steps.add(row);
      row = row.nextstep ? GuideConfig.step[row.nextstep] : undefined;
    }
    return [...steps];
  }
}
