import { classes, type Display, forward, type Group, Image, ItemRenderer, Label, UIEvent } from '../../engine';
import type { ProgressBar } from './ProgressBar';

/** States of the box at a milestone: not reached, claimable, claimed. */
export const rewardState = { beforeGet: 'pre', canGet: 'can', afterGet: 'next' } as const;
export type RewardStateText = (typeof rewardState)[keyof typeof rewardState];

/** A function that shows a state of a box. `className` is empty unless the box has just been created. */
interface StateCallback {
  callback: (className: string, box: any) => void;
  obj: unknown;
}

export interface Milestone {
  value: number;
  /** Share of the bar's length between the previous milestone and this one. */
  rate: number;
  /** Class of the box. Without it there is no box. */
  reward?: string;
  data?: unknown;
  state: RewardStateText;
  /** Text below the bar, such as the value. */
  condition?: string;
  /** How far the box is moved from its place on the bar. */
  offset?: [number, number];
  /** Width of the box. The fill of the bar ends at its edge. */
  boxW?: number;
}

interface ProcessBarData {
  params: Milestone[];
  stateFunc: Partial<Record<RewardStateText, StateCallback>>;
}

interface Mark {
  reward?: Display;
  /** Line across the bar. */
  triggerImg: Image;
  conditionLb: Label;
}

/** A progress bar with a reward box at each milestone. */
export class CommonProcessBar extends ItemRenderer<ProcessBarData> {
  declare bg: Image;
  declare bar: ProgressBar;
  declare barGrp: Group;
  declare rewardGrp: Group;

  declare barHeight: number;
  declare BarBgStr: string;
  declare BarFullImg: string;

  /** Labels of the milestones: font size, colour, distance from the bar, and outline. */
  clSize = 24;
  clTextColor = '0x38332E';
  clOffsetV = 35;
  clSkSize = 0;
  clSkColor = '0x000000';

  rewardList: Mark[] = [];
  all_rate = 0;
  #progress = 0;

  constructor() {
    super();
    this.onPermanent(UIEvent.REMOVED, this.#clearMarks, this);
    this.onPermanent(UIEvent.RESIZE, this.#place, this);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.slideDuration = 0;
    this.bar.fullImg = this.BarFullImg;
  }

  protected override dataChanged(): void {
    this.#clearMarks();
    if (!this.data) return;
    this.bar.maximum = 100;
    this.all_rate = this.data.params.reduce((sum, milestone) => sum + milestone.rate, 0);
    this.rewardList = this.data.params.map(milestone => this.#createMark(milestone));
    this.#place();
    // The last line would be at the end of the bar, unless its milestone is moved to the left.
    const last = this.data.params.at(-1);
    if (last && !((last.offset?.[0] ?? 0) < 0)) this.rewardList.at(-1)!.triggerImg.removeFromParent();
  }

  /** Places boxes and fill by the length of the bar. All parts must exist, so that one layout pass is enough. */
  #place(): void {
    let passed = 0;
    for (const [index, { reward, triggerImg, conditionLb }] of this.rewardList.entries()) {
      const { rate, offset } = this.data.params[index]!;
      passed += rate;
      const centre = (passed / this.all_rate) * this.width + (offset?.[0] ?? 0);
      for (const part of [reward, triggerImg, conditionLb]) if (part) part.x = centre - part.width / 2;
      if (reward) reward.y = (offset?.[1] ?? 0) - reward.height;
    }
    this.bar.value = this.getProcessNum(this.#progress);
  }

  #createMark(milestone: Milestone): Mark {
    const triggerImg = new Image('xsyj_line_xtfg_png');
    triggerImg.height = this.barHeight;
    this.rewardGrp.addChild(triggerImg);

    const reward = milestone.reward ? (classes.create(milestone.reward) as Display | undefined) : undefined;
    if (reward) {
      if (milestone.data && reward instanceof ItemRenderer) reward.data = milestone.data;
      this.#applyState(milestone, milestone.reward!, reward);
      this.rewardGrp.addChild(reward);
    }

    const conditionLb = new Label();
    conditionLb.text = milestone.condition ?? '';
    conditionLb.size = this.clSize;
    conditionLb.textColor = this.clTextColor;
    conditionLb.stroke = this.clSkSize;
    conditionLb.strokeColor = this.clSkColor;
    this.rewardGrp.addChild(conditionLb);
    conditionLb.y = this.barHeight + this.clOffsetV;
    return { reward, triggerImg, conditionLb };
  }

  #clearMarks(): void {
    this.rewardGrp?.removeChildren();
    this.rewardList = [];
    this.all_rate = 0;
  }

  #applyState(milestone: Milestone, className: string, box: Display | undefined): void {
    const state = this.data.stateFunc[milestone.state];
    state?.callback.call(state.obj, className, box);
  }

  setBarValue(progress: number): void {
    this.#progress = progress;
    this.bar.value = this.getProcessNum(progress);
  }

  /** Returns the filled percentage: from the right edge of the last box reached to the left edge of the next. */
  getProcessNum(progress: number): number {
    // A bar that is not on the stage has no milestones.
    if (!this.all_rate) return 0;
    const { params } = this.data;
    const next = params.findIndex(milestone => milestone.value > progress);
    if (next < 0) return 100;
    const from = params[next - 1];
    const to = params[next]!;
    const { width } = this;
    const half = (milestone?: Milestone) => (milestone?.boxW ?? 0) / 2 / width;
    const shift = (milestone?: Milestone) => (milestone?.offset?.[0] ?? 0) / width;
    const passed = params.slice(0, next).reduce((sum, milestone) => sum + milestone.rate, 0);
    const start = passed / this.all_rate + shift(from) + half(from);
    const end = Math.min((passed + to.rate) / this.all_rate + shift(to) - half(to), 1);
    const reached = from?.value ?? 0;
    return 100 * (((progress - reached) / (to.value - reached)) * (end - start) + start);
  }

  refrestBoxState(states: RewardStateText[]): void {
    for (const [index, state] of states.entries()) {
      if (!this.rewardList[index]) return;
      this.setStateByIndex(index, state);
    }
  }

  getStateByIndex(index: number): RewardStateText | undefined {
    return this.data?.params[index]?.state;
  }

  setStateByIndex(index: number, state: RewardStateText): void {
    const mark = this.rewardList[index];
    if (!mark) return;
    const milestone = this.data.params[index]!;
    milestone.state = state;
    this.#applyState(milestone, '', mark.reward);
  }
}

forward(CommonProcessBar, {
  barHeight: { part: 'barGrp', as: 'height', standard: 18 },
  BarBgStr: { part: 'bg', as: 'source', standard: 'xsyj_bar_di_png' },
  BarFullImg: { part: 'bar', as: 'fullImg', standard: 'com_bar_tyxt01_png' },
});

classes.add({ CommonProcessBar });
