import { GameData } from '../../core/GameData';
import type { Scope } from '../../core/scope';
import type { Label } from '../../engine';
import type { ProgressBar } from '../../ui';

/** Level and experience after a gain, and the gained experience. */
export interface ExpInfo {
  lv: number;
  curExp: number;
  addExp: number;
}

const STEPS = 25;
const STEP_MS = 10;

const needed = (level: number): number => GameData.config['avatar_levelup']?.[level]?.['exp'] ?? 0;
const highest = (): number => Math.max(...Object.keys(GameData.config['avatar_levelup'] ?? {}).map(Number));

/** Returns level and experience before the gain. */
export function beforeGain({ lv, curExp, addExp }: ExpInfo): { level: number; exp: number } {
  let [level, exp, rest] = [lv, curExp, addExp];
  while (rest > exp && level > 1) {
    rest -= exp;
    exp = needed(--level);
  }
  return { level, exp: Math.max(0, exp - rest) };
}

/** Animates the player's experience bar from the state before a gain to the one after it, through all levels. */
export class ExperienceAnimation {
  /** The level that the bar shows. */
  olv = 0;

  constructor(
    private readonly bar: ProgressBar,
    private readonly label: Label,
  ) {
    bar.labelFunction = (value, maximum) =>
      value === 1 && maximum === 1 ? 'Max' : `${Math.round(value)} / ${maximum}`;
  }

  start(info: ExpInfo, scope: Scope): void {
    if (info.lv >= highest()) {
      this.#show(info.lv, 1, 1);
      return;
    }
    const { level, exp } = beforeGain(info);
    this.#show(level, exp, needed(level));
    let left = STEPS;
    const advance = () => {
      this.setBarValue(info.addExp / STEPS);
      if (--left) scope.after(STEP_MS, advance);
      // Corrects rounding errors of the steps.
      else this.#show(info.lv, info.curExp, needed(info.lv));
    };
    scope.after(STEP_MS, advance);
  }

  /** Adds experience to the bar. A full bar continues with the next level. */
  setBarValue(gainedExp: number): void {
    const value = this.bar.value + gainedExp;
    if (value < this.bar.maximum) this.bar.value = value;
    else this.#show(this.olv + 1, value - this.bar.maximum, needed(this.olv + 1));
  }

  #show(level: number, value: number, maximum: number): void {
    this.olv = level;
    this.label.text = `lv.${level}`;
    this.bar.maximum = maximum;
    this.bar.value = value;
  }

  clear(): void {
    this.label.text = '';
    this.bar.minimum = this.bar.maximum = this.bar.value = 0;
  }
}
