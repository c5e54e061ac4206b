import type { Scope } from '../../../core/scope';
import { Group, Label } from '../../../engine';

const [WIDTH, HEIGHT] = [57, 88];
const DIGITS = 10;
/** Duration of each step to the next digit, in ms. The reel accelerates, runs, and slows down. */
const PACES = [250, 200, 160, 120, ...Array<number>(10).fill(90), 120, 160, 220, 300, 400, 470];

const digitLabel = (text: string, verticalCenter: number): Label =>
  Object.assign(new Label(), {
    text,
    verticalCenter,
    horizontalCenter: 0,
    size: 68,
    textColor: 0x7a4418,
    bold: true,
  });

/** Reel that shows one digit. */
export class Act10125Renderer extends Group {
  /** Two labels: one leaves the visible part while the other enters. */
  readonly #labels = [digitLabel('0', 0), digitLabel('0', -HEIGHT)] as const;

  constructor() {
    super();
    Object.assign(this, { width: WIDTH, height: HEIGHT, clip: true });
    for (const label of this.#labels) this.addChild(label);
  }

  /** Shows a digit without animation. */
  setLabaNum(value: number): void {
    const [shown, other] = this.#labels;
    Object.assign(shown, { text: String(value), verticalCenter: 0 });
    other.verticalCenter = -HEIGHT;
  }

  /** Rolls to a digit. */
  startRoll(run: Scope, value = 1, stopped = () => {}): void {
    run.onEnd(() => this.setLabaNum(value));
    // The last step shows `value`, and each step before it the previous digit. `10 * DIGITS` avoids negative results.
    const digitAt = (step: number) => String((value + 10 * DIGITS - (PACES.length - 1 - step)) % DIGITS);
    for (const [index, label] of this.#labels.entries()) {
      const chain = run.tween(label);
      // A label enters in one step and leaves in the next. The first one is already visible, so it begins with leaving.
      const firstEntry = index === 0 ? 1 : 0;
      if (firstEntry) chain.to({ verticalCenter: HEIGHT }, PACES[0]!);
      for (let step = firstEntry; step < PACES.length; step += 2) {
        chain.call(() => Object.assign(label, { text: digitAt(step), verticalCenter: -HEIGHT }));
        chain.to({ verticalCenter: 0 }, PACES[step]!);
        const next = PACES[step + 1];
        if (next) chain.to({ verticalCenter: HEIGHT }, next);
        else chain.call(stopped);
      }
    }
  }
}
