import { BitmapLabel, type Group, Image, type Label, stopTweens, tween } from '../../engine';
import { StringUtils } from '../../ui/text/StringUtils';
import { lettered, NUMBERS } from './Floats';
import { EN_TOTAL_DAMAGE_TREAT_POS, MY_TOTAL_DAMAGE_TREAT_POS } from './places';

const PULSE_MS = 100;
/** Beside the number, not over it. */
const SIZE = { width: 112, height: 44 };
/** The middle of the letters in their picture, and a size of the number that leaves the feet of the back row free. */
const MIDDLE = 29;
const SCALE = 0.8;
const WORDS = { hurt: 'zd_fonts_zsh_png', heal: 'zd_fonts_zjx_png' };

/** What one action brings in all. */
export class Tally {
  readonly #words = Object.assign(new Image(), { includeInLayout: false, ...SIZE });
  readonly #number = Object.assign(new BitmapLabel(), { includeInLayout: false });
  #value = 0;

  clear(): void {
    this.#value = 0;
    stopTweens(this.#number);
    this.#words.removeFromParent();
    this.#number.removeFromParent();
  }

  add(layer: Group, own: boolean, kind: 'hurt' | 'heal', value: number): void {
    this.#value += value;
    const { x, y } = own ? MY_TOTAL_DAMAGE_TREAT_POS : EN_TOTAL_DAMAGE_TREAT_POS;
    this.#words.source = WORDS[kind];
    Object.assign(layer.addChild(this.#words), { x, y });
    lettered(this.#number, String(this.#value), NUMBERS[kind].font);
    // It swells away from the words.
    const beside = { x: x + SIZE.width + 10, y: y + MIDDLE, anchorOffsetX: 0 };
    Object.assign(layer.addChild(this.#number), beside, { scale: SCALE });
    stopTweens(this.#number);
    tween(this.#number)
      .to({ scale: 1.5 * SCALE }, PULSE_MS)
      .to({ scale: SCALE }, PULSE_MS);
  }
}

const GROW_MS = 250;
const STEPS = 8;
const STEP_MS = 70;

/** How much a boss has lost in all: it grows while the number rolls. */
export class HarmCounter {
  value = 0;

  constructor(private readonly label: Label) {}

  start(value = 0): void {
    stopTweens(this.label);
    this.value = value;
    this.label.scale = 1;
    this.#show(value);
  }

  #show(value: number): void {
    this.label.text = StringUtils.getBossHarmStr(value);
  }

  add(harm: number): void {
    const before = this.value;
    this.start(before);
    this.value += harm;
    const chain = tween(this.label).to({ scale: 1.5 }, GROW_MS);
    for (let step = 1; step < STEPS; step++)
      chain.wait(STEP_MS).call(() => this.#show(before + Math.floor((harm * step) / STEPS)));
    chain
      .wait(STEP_MS)
      .call(() => this.#show(this.value))
      .to({ scale: 1 }, GROW_MS);
  }
}
