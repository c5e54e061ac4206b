import { App } from '../../core/App';
import { Bar, classes, forward, type Image, UIEvent } from '../../engine';
import { DateUtils, TWO_UNITS } from '../text/DateUtils';

/** A target for the bar. With `isDouble` (a level-up) the bar fills up first and restarts with the new maximum. */
interface ProgressStep {
  newValue: number;
  newMaxValue: number;
  isDouble: boolean;
  /** Called whenever the bar has moved, not only at the end. */
  callback?: () => void;
  obj?: unknown;
}

interface Grid {
  posX?: number;
  posY?: number;
  width?: number;
  height?: number;
}

const gridText = (grid: Grid, x: number, y: number, w: number, h: number): string =>
  [grid.posX ?? x, grid.posY ?? y, grid.width ?? w, grid.height ?? h].join();

/** A bar that approaches its targets in small steps. The steps are larger if more targets are queued. */
export class ProgressBar extends Bar {
  declare bg: Image;

  declare bgStr: string;
  declare fullImg: string;
  declare labelSize: number;
  declare labelVis: boolean;
  declare labelY: number;

  newValue = 0;
  newMaxValue = 0;
  /** Whether the bar is still filling up before a level-up. */
  isFirst = false;
  /** Size of a step, as a percentage of the maximum. */
  baseSpeed = 2;
  baseSpeedRate = 1;
  /** Milliseconds between steps. */
  changeTime = 10;
  curSpeedRate = 1;
  isAni = false;
  /** Estimated duration of the queued animations, in milliseconds. */
  remainTime = 0;
  #curAniList: ProgressStep[] = [];
  #running: ProgressStep | undefined;
  /** The label function that a countdown has replaced. */
  #replacedLabel: Bar['labelFunction'] | undefined;

  constructor() {
    super();
    this.onPermanent(UIEvent.REMOVED, this.#stopSteps, this);
  }

  set bgScale9(grid: Grid) {
    this.bg.scale9Grid = gridText(grid, 10, 3, 4, 12);
  }

  set thumbScale9(grid: Grid) {
    (this.thumb as Image).scale9Grid = gridText(grid, 6, 5, 1, 1);
  }

  setProgressValue(value: number, maximum: number): void {
    this.#resetAnimation();
    this.#stopSteps();
    if (this.#replacedLabel !== undefined) this.labelFunction = this.#replacedLabel;
    this.#replacedLabel = undefined;
    this.#showTarget(value, maximum);
  }

  resetProgress(): void {
    this.setProgressValue(0, 0);
  }

  /**
   * Shows a countdown: the bar shows the elapsed share, and the label the remaining time. `remaining` is in
   * milliseconds, but `total` in seconds.
   */
  setTimeKv(remaining: number, total: number): void {
    const elapsed = total - remaining / 1000;
    this.#resetAnimation();
    const text = total <= elapsed ? '' : DateUtils.formatByType(remaining / 1000, TWO_UNITS);
    if (this.#replacedLabel === undefined) this.#replacedLabel = this.labelFunction;
    this.labelFunction = () => text;
    this.#showTarget(elapsed, total);
  }

  #resetAnimation(): void {
    this.curSpeedRate = this.baseSpeedRate;
    this.isAni = false;
    this.remainTime = 0;
    this.#curAniList = [];
  }

  #showTarget(value: number, maximum: number): void {
    this.newValue = value;
    this.newMaxValue = maximum;
    this.maximum = maximum;
    this.value = value;
  }

  playAnimation(newValue: number, newMaxValue: number, isDouble = false, callback?: () => void, obj?: unknown): void {
    const target = { newValue, newMaxValue, isDouble, callback, obj };
    if (!this.isAni) {
      this.isAni = true;
      this.#start(target);
      return;
    }
    this.remainTime += this.#estimate(target);
    this.curSpeedRate = this.baseSpeedRate + Math.floor(this.remainTime / 1000);
    this.#curAniList.push(target);
  }

  #estimate(target: ProgressStep): number {
    const last = this.#curAniList.at(-1);
    const value = last?.newValue ?? this.value;
    const maximum = last?.newMaxValue ?? this.maximum;
    const steps = (distance: number, of: number) =>
      of > 0 ? Math.ceil(distance / Math.ceil((of / 100) * this.baseSpeed)) : 0;
    if (!target.isDouble) return steps(target.newValue - value, target.newMaxValue) * this.changeTime;
    return (steps(maximum - value, maximum) + steps(target.newValue, target.newMaxValue)) * this.changeTime;
  }

  #start(target: ProgressStep): void {
    this.#stopSteps();
    this.#running = target;
    this.isFirst = target.isDouble;
    this.maximum = target.isDouble ? this.newMaxValue : target.newMaxValue;
    this.value = this.newValue;
    this.newValue = target.newValue;
    this.newMaxValue = target.newMaxValue;
    App.TimerManager.doTimer(this.changeTime, 0, this.#advance, this);
  }

  #stopSteps(): void {
    App.TimerManager.remove(this.#advance, this);
  }

  #advance(): void {
    const target = this.#running;
    if (!target || !this.isAni) {
      this.#stopSteps();
      return;
    }
    const next = this.value + Math.ceil((this.maximum / 100) * this.baseSpeed * this.curSpeedRate);
    this.remainTime = Math.max(0, this.remainTime - this.changeTime * this.curSpeedRate);
    this.curSpeedRate = this.baseSpeedRate + Math.floor(this.remainTime / 1000);
    if (this.isFirst) {
      if (next < this.maximum) this.value = next;
      else {
        this.isFirst = false;
        this.maximum = this.newMaxValue;
        this.value = 0;
      }
    } else if (next < this.newValue) this.value = next;
    else this.#arrive();
    target.callback?.call(target.obj);
  }

  #arrive(): void {
    this.value = this.newValue;
    this.#stopSteps();
    const next = this.#curAniList.shift();
    if (next) this.#start(next);
    else this.isAni = false;
  }
}

forward(ProgressBar, {
  bgStr: { part: 'bg', as: 'source', standard: 'com_bar_tyxt02_png' },
  fullImg: { part: 'thumb', as: 'source', standard: 'com_bar_tyxt01_png' },
  labelSize: { part: 'labelDisplay', as: 'size', standard: 15 },
  labelVis: { part: 'labelDisplay', as: 'visible', standard: true },
  labelY: { part: 'labelDisplay', as: 'verticalCenter', standard: 0 },
});

classes.add({ ProgressBar });
