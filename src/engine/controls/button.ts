import { Component } from '../display/component';
import type { Display } from '../display/display';
import { Group } from '../display/group';
import type { Image } from '../display/image';
import { TouchEvent, UIEvent } from '../events';
import type { Label } from '../text/label';
import { parseMarkup } from '../text/markup';
import { watchPress } from './press';

/** A button. Parts of its skin never receive touches themselves. */
export class PushButton extends Component {
  declare labelDisplay?: Label;
  declare iconDisplay?: Image;

  #label = '';
  #icon = '';
  #pressed = false;

  constructor() {
    super();
    this.touchChildren = false;
    watchPress(this, pressed => this.#press(pressed));
  }

  get label(): string {
    return this.#label;
  }
  /** May contain markup. */
  set label(value: string) {
    this.#label = value;
    if (!this.labelDisplay) return;
    this.labelDisplay.text = value;
    if (/[<&]/.test(this.labelDisplay.text)) this.labelDisplay.textFlow = parseMarkup(value);
  }

  /** The name and the label without digits: a new level or price in the label doesn't change what a tap does. */
  override get tapMeaning(): string {
    return this.name + this.#label.replace(/[\d.]+/g, '');
  }

  get icon(): string {
    return this.#icon;
  }
  set icon(value: string) {
    this.#icon = value;
    if (this.iconDisplay) this.iconDisplay.source = value;
  }

  /** Taps on parts outside the button's box count too, such as a label below it. */
  override hitTest(x: number, y: number): Display | 'parent' | null {
    return super.hitTest(x, y) ?? (this.touchEnabled && this.hitChildren(x, y) ? this : null);
  }

  protected override partsReady(): void {
    if (this.#label) this.label = this.#label;
    if (this.#icon) this.icon = this.#icon;
  }

  #press(on: boolean): void {
    if (this.#pressed === on) return;
    this.#pressed = on;
    this.invalidateState();
  }

  protected get pressed(): boolean {
    return this.#pressed;
  }

  override getCurrentState(): string {
    if (!this.enabled) return 'disabled';
    return this.#pressed ? 'down' : 'up';
  }
}

/** A button that stays down. `CHANGE` is sent only for taps of the player, after the value has changed. */
export class ToggleButton extends PushButton {
  #selected = false;

  constructor() {
    super();
    this.isHarmless = true;
    this.onPermanent(TouchEvent.TAP, this.#onTap, this);
  }

  get selected(): boolean {
    return this.#selected;
  }
  set selected(value: boolean) {
    if (this.#selected === value) return;
    this.#selected = value;
    this.invalidateState();
  }

  protected toggle(): void {
    this.selected = !this.selected;
  }

  #onTap(): void {
    const before = this.#selected;
    this.toggle();
    if (before !== this.#selected) this.emit(UIEvent.CHANGE);
  }

  override getCurrentState(): string {
    if (!this.enabled) return this.#selected ? 'disabledAndSelected' : 'disabled';
    return this.#selected || this.pressed ? 'down' : 'up';
  }
}

export class CheckBox extends ToggleButton {}

/** A toggle of a group. Only one of a group on the same screen can be selected. */
export class RadioToggle extends ToggleButton {
  value: unknown;
  group = '';

  override get selected(): boolean {
    return super.selected;
  }
  override set selected(value: boolean) {
    super.selected = value;
    if (!value || !this.group) return;
    let screen: Display = this;
    while (screen.parent) screen = screen.parent;
    this.#deselectOthers(screen);
  }

  /** Deselects the others of the group, anywhere on the screen. */
  #deselectOthers(display: Display): void {
    if (display instanceof RadioToggle) {
      if (display !== this && display.group === this.group) display.selected = false;
    } else if (display instanceof Group) for (const child of display.children) this.#deselectOthers(child);
  }

  protected override toggle(): void {
    this.selected = true;
  }
}
