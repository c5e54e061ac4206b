import { BitmapLabel, type Group, Image, type Label, stopTweens, tween } from '../../engine';
import { StringUtils } from '../../ui/text/StringUtils';
import { NUMBERS, setCentredText } from './Floats';
import { EN_TOTAL_DAMAGE_TREAT_POS, MY_TOTAL_DAMAGE_TREAT_POS } from './places';

const PULSE_MS = 100;
/** Size of the title beside the number: "total damage" or "total healing". */
const SIZE = { width: 112, height: 44 };
/** The vertical middle of the title, and a scale of the number that keeps the feet of the back row visible. */
const MIDDLE = 29;
const SCALE = 0.8;
/** Pictures of the titles. */
const TITLES = { hurt: 'zd_fonts_zsh_png', heal: 'zd_fonts_zjx_png' };

/** The total damage or healing of one action. */
export class ActionTotal {
  readonly #title = Object.assign(new Image(), { includeInLayout: false, ...SIZE });
  readonly #number = Object.assign(new BitmapLabel(), { includeInLayout: false });
  #value = 0;

  clear(): void {
    this.#value = 0;
    stopTweens(this.#number);
    this.#title.removeFromParent();
    this.#number.removeFromParent();
  }

  add(layer: Group, own: boolean, kind: 'hurt' | 'heal', value: number): void {
    this.#value += value;
    const { x, y } = own ? MY_TOTAL_DAMAGE_TREAT_POS : EN_TOTAL_DAMAGE_TREAT_POS;
    this.#title.source = TITLES[kind];
    Object.assign(layer.addChild(this.#title), { x, y });
    setCentredText(this.#number, String(this.#value), NUMBERS[kind].font);
    // The number grows from its left end, away from the title.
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

/** The total damage that a boss has taken. The label grows while its number counts up. */
export class DamageCounter {
  value = 0;

  constructor(private readonly label: Label) {}

  reset(value = 0): void {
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
    this.reset(before);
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
