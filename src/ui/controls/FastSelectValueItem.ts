import { Component, classes, type Label, type PushButton, TouchEvent, UIEvent } from '../../engine';

/** An amount between a minimum and a maximum, with buttons for steps of 1 and 10. */
export class FastSelectValueItem extends Component {
  declare valueLb: Label;
  declare subTenBtn: PushButton;
  declare subBtn: PushButton;
  declare addBtn: PushButton;
  declare addTenBtn: PushButton;

  value = 0;
  maxValue = 0;
  minValue = 0;
  changeHandler: ((value: number) => void) | undefined;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const steps: [PushButton, string, number][] = [
      [this.subTenBtn, TouchEvent.BEGIN, -10],
      [this.subBtn, TouchEvent.END, -1],
      [this.addBtn, TouchEvent.BEGIN, 1],
      [this.addTenBtn, TouchEvent.END, 10],
    ];
    for (const [button, type, step] of steps) button.onPermanent(type, () => this.#change(step), this);
    this.onPermanent(UIEvent.ADDED, () => this.setValue(0), this);
  }

  #change(step: number): void {
    this.value += step;
    this.#refresh();
  }

  #refresh(): void {
    this.value = Math.min(Math.max(this.value, this.minValue), this.maxValue);
    this.valueLb.text = String(this.value);
    this.changeHandler?.(this.value);
  }

  initValue(value: number, maximum: number, minimum: number): void {
    this.value = value;
    this.maxValue = maximum;
    this.minValue = minimum;
    this.#refresh();
  }

  /** Sets the value without showing it, unlike `initValue`. */
  setValue(value: number): void {
    this.value = value;
  }
  getValue(): number {
    return this.value;
  }
  setMaxValue(maximum: number): void {
    this.maxValue = maximum;
  }
  setMinValue(minimum: number): void {
    this.minValue = minimum;
  }
  setChangeCallback(callback?: (value: number) => void): void {
    this.changeHandler = callback;
  }
}

classes.add({ FastSelectValueItem });
