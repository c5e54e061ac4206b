import { Component, classes, forward, SliderH, UIEvent } from '../../engine';
import type { ProgressBar } from './ProgressBar';

export class HSlider extends SliderH {
  declare barStr: string;
  declare blockStr: string;
  declare gridStr: string;
}

forward(HSlider, {
  barStr: { part: 'track', as: 'source', standard: '' },
  blockStr: { part: 'thumb', as: 'source', standard: '' },
  gridStr: { part: 'track', as: 'scale9Grid', standard: '1,1,1,1' },
});

type Listener = ((value?: number) => void) | undefined;

/** A slider whose track is filled to the left of the thumb. */
export class HorizontalSlider extends Component {
  declare proBar: ProgressBar;
  declare slider: SliderH;

  baseHeight = '39';
  #minNum = 0;
  #maxNum = 100;
  #sliValue = 0;
  #changed: Listener;
  #changedTarget: unknown;
  #started: Listener;
  #startedTarget: unknown;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.proBar.slideDuration = 0;
    this.#fit();
    // The thumb has no size until its picture has loaded.
    this.slider.thumb?.onPermanent(UIEvent.RESIZE, this.#fit, this);
  }

  /** Shortens the bar by half a thumb at both ends, so that the filled part ends under the middle of the thumb. */
  #fit(): void {
    const half = (this.slider.thumb?.width ?? 0) / 2;
    Object.assign(this.proBar, { percentWidth: NaN, left: half, right: half });
  }

  openListener(): void {
    this.proBar.minimum = 0;
    this.proBar.maximum = this.slider.maximum;
    this.slider.on(UIEvent.CHANGE_START, this.#onStart, this);
    this.slider.on(UIEvent.CHANGE, this.#onChange, this);
  }

  removeListener(): void {
    this.slider.off(UIEvent.CHANGE_START, this.#onStart, this);
    this.slider.off(UIEvent.CHANGE, this.#onChange, this);
  }

  get miniNum(): number {
    return this.#minNum;
  }
  set miniNum(value: number) {
    this.#minNum = this.slider.minimum = this.proBar.minimum = value;
  }

  get maxiNum(): number {
    return this.#maxNum;
  }
  set maxiNum(value: number) {
    this.#maxNum = this.slider.maximum = this.proBar.maximum = value;
  }

  get sliderValue(): number {
    return this.#sliValue;
  }
  set sliderValue(value: number) {
    this.resetSliderValue(value);
    this.#changed?.call(this.#changedTarget);
  }

  setSliderChangeHandler(callback: Listener, target?: unknown): void {
    this.#changed = callback;
    this.#changedTarget = target;
  }

  setSliderStartHandler(callback: Listener, target?: unknown): void {
    this.#started = callback;
    this.#startedTarget = target;
  }

  /** Sets the value without calling the change handler. */
  resetSliderValue(value: number): void {
    this.#sliValue = this.slider.value = this.proBar.value = value;
  }

  #onStart(): void {
    this.#started?.call(this.#startedTarget);
  }

  #onChange(): void {
    this.proBar.value = this.#sliValue = this.slider.pendingValue;
    this.#changed?.call(this.#changedTarget);
  }
}

classes.add({ HSlider, HorizontalSlider });
