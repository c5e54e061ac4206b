import type { Tables } from '../core/GameData';

export interface GuideStep {
  step: number;
  missionid: number;
  /** The next step of the mission; 0 or nothing ends it. */
  nextstep?: number;
  /** What the hand points at; 0 shows no hand. */
  fingerid: number;
  /** Taps beside the hand: 0 go through, 1 are held back, -1 sends the hand away. */
  force: -1 | 0 | 1;
  hide?: number;
  tip?: string;
  tippoint?: string;
  interface?: string;
  specialstep?: string | number;
}

/** The tutorial's steps, chained for each mission. */
export class GuideConfig {
  static step: Record<number, GuideStep> = {};

  static initConfig(tables: Tables): void {
    GuideConfig.step = (tables['guide_step'] ?? {}) as Record<number, GuideStep>;
  }

  static getGuideStepByMid(missionId: number): GuideStep | null {
    return Object.values(GuideConfig.step).find(row => row.missionid === missionId) ?? null;
  }

  /** Nothing when the chain leads to a step that does not exist, or round in a circle. */
  static getLastStepByMid(missionId: number): GuideStep | undefined {
    const last = GuideConfig.chain(missionId).at(-1);
    return last?.nextstep ? undefined : last;
  }

  /** A mission's steps in their order, each once. */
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
