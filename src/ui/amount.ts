import { App } from '../core/App';
import type { Scope } from '../core/scope';
import { ui } from '../core/ui';
import type { Display, Label } from '../engine';
import type { HorizontalSlider } from './controls/sliders';

const AT_MINIMUM = 10802;
const AT_MAXIMUM = 10803;

interface AmountRules {
  /** Shows the amount. */
  label?: Label;
  /** Buttons and their steps: 1, 10, -1, -10. */
  steps: readonly (readonly [button: Display | undefined, step: number])[];
  slider?: HorizontalSlider;
  most: number;
  /** Minimum, 1 by default. With 0 the player can choose none, and no toast appears at the limits. */
  least?: 0 | 1;
  /** Initial amount, 1 by default. */
  start?: number;
  /** Called with each new amount and with the initial one, for example to update a price. */
  changed?: (amount: number) => void;
}

/** An amount to buy, use or sell, between the minimum and what is available. If nothing is available, it is 0. */
export class Amount {
  #value = 0;
  #most = 0;

  constructor(
    scope: Scope,
    private readonly rules: AmountRules,
  ) {
    for (const [button, step] of rules.steps) scope.tap(button, () => this.#step(step));
    this.#followSlider(scope);
    this.reset(rules.most, rules.start);
  }

  #followSlider(scope: Scope): void {
    const { slider } = this.rules;
    if (!slider) return;
    slider.openListener();
    slider.setSliderChangeHandler(() => {
      this.value = slider.sliderValue;
    });
    scope.onEnd(() => {
      slider.removeListener();
      slider.setSliderChangeHandler(undefined);
    });
  }

  get value(): number {
    return this.#value;
  }
  set value(wanted: number) {
    const { label, slider, changed, least = 1 } = this.rules;
    this.#value = Math.min(this.#most, Math.max(least, Math.floor(wanted) || least));
    if (label) label.text = String(this.#value);
    slider?.resetSliderValue(this.#value);
    changed?.(this.#value);
  }

  get most(): number {
    return this.#most;
  }

  /** Sets a new maximum and the amount to start with. */
  reset(most: number, start = 1): void {
    this.#most = Math.max(0, Math.floor(most) || 0);
    const { slider } = this.rules;
    if (slider) {
      slider.miniNum = 0;
      slider.maxiNum = Math.max(1, this.#most);
    }
    this.value = start;
  }

  #step(step: number): void {
    const { least = 1 } = this.rules;
    const isAtLimit = step > 0 ? this.#value >= this.#most : this.#value <= least;
    if (!isAtLimit) this.value += step;
    else if (least) ui.toast(App.tr(step > 0 ? AT_MAXIMUM : AT_MINIMUM));
  }
}

/** Returns the steps for skins with the usual four buttons. */
export const fourSteps = ({ jia, jia10, jian, jian10 }: Record<'jia' | 'jia10' | 'jian' | 'jian10', Display>) =>
  [
    [jia, 1],
    [jia10, 10],
    [jian, -1],
    [jian10, -10],
  ] as const;
