import { Component } from '../component';
import { TouchEvent, UIEvent } from '../events';
import { host } from '../host';
import { Label } from './label';
import { type Color, toColor } from './markup';

declare module '../skin/components' {
  interface Components {
    TextInput: TextInput;
  }
}

/** A line or a field to type in. While it has the focus, a field of the page lies over it. */
export class TextInput extends Component {
  readonly textDisplay = new Label();
  readonly promptDisplay = new Label();

  multiline = false;
  /** In 16-bit units; 0 sets no limit. */
  maxChars = 0;
  /** What a phone's keyboard offers. */
  inputType: 'text' | 'tel' | 'password' = 'text';

  #text = '';
  #field: HTMLInputElement | HTMLTextAreaElement | null = null;

  constructor() {
    super();
    this.touchChildren = false;
    this.promptDisplay.textColor = 0x9c917f;
    this.textDisplay.textColor = 0x66615c;
    this.on(TouchEvent.TAP, this.focus, this);
    this.on(UIEvent.REMOVED, this.blur, this);
  }

  protected override createChildren(): void {
    for (const label of [this.promptDisplay, this.textDisplay]) {
      label.percentWidth = 100;
      label.percentHeight = 100;
      label.verticalAlign = this.multiline ? 'top' : 'middle';
      this.addChild(label);
    }
    this.clip = true;
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string) {
    this.#take(value ?? '');
    if (this.#field) this.#field.value = this.#text;
  }

  get prompt(): string {
    return this.promptDisplay.text;
  }
  set prompt(value: string) {
    this.promptDisplay.text = value;
  }

  get size(): number {
    return this.textDisplay.size;
  }
  set size(value: number) {
    this.textDisplay.size = this.promptDisplay.size = value;
  }

  get textColor(): number {
    return this.textDisplay.textColor;
  }
  set textColor(value: Color) {
    this.textDisplay.textColor = toColor(value);
  }

  get textAlign(): 'left' | 'center' | 'right' {
    return this.textDisplay.textAlign;
  }
  set textAlign(value: 'left' | 'center' | 'right') {
    this.textDisplay.textAlign = this.promptDisplay.textAlign = value;
  }

  #take(value: string): void {
    this.#text = this.maxChars ? value.slice(0, this.maxChars) : value;
    this.textDisplay.text = this.inputType === 'password' ? '•'.repeat(this.#text.length) : this.#text;
    this.promptDisplay.visible = !this.#text;
  }

  focus(): void {
    const { stage } = this;
    const area = stage?.canvas?.parentElement;
    if (!this.enabled || !stage || !area || this.#field) return;
    const field = host.createField(this.multiline);
    if (!field) return;
    this.#field = field;
    if (field instanceof HTMLInputElement) field.type = this.inputType;
    if (this.maxChars) field.maxLength = this.maxChars;
    field.value = this.#text;
    this.#place(field);
    field.addEventListener('input', () => this.#typed(field.value));
    field.addEventListener('blur', () => this.blur());
    field.addEventListener('keydown', event => {
      if ((event as KeyboardEvent).key !== 'Enter' || this.multiline) return;
      this.emit(UIEvent.CONFIRM);
      field.blur();
    });
    area.appendChild(field);
    this.textDisplay.visible = false;
    this.promptDisplay.visible = false;
    field.focus();
    this.emit(UIEvent.FOCUS_IN);
  }

  #typed(value: string): void {
    this.#take(value);
    this.promptDisplay.visible = false;
    this.emit(UIEvent.CHANGE);
  }

  #place(field: HTMLElement): void {
    const stage = this.stage!;
    const corner = this.localToStage(0, 0);
    const { x, y } = stage.toScreen(corner.x, corner.y);
    Object.assign(field.style, {
      position: 'absolute',
      left: `${x}px`,
      top: `${y}px`,
      width: `${this.width * stage.zoom}px`,
      height: `${this.height * stage.zoom}px`,
      font: `${this.size * stage.zoom}px text, sans-serif`,
      color: `#${this.textColor.toString(16).padStart(6, '0')}`,
      textAlign: this.textAlign,
      background: 'transparent',
      border: 'none',
      outline: 'none',
      padding: '0',
      margin: '0',
      resize: 'none',
    });
  }

  blur(): void {
    const field = this.#field;
    if (!field) return;
    this.#field = null;
    field.remove();
    this.textDisplay.visible = true;
    this.promptDisplay.visible = !this.#text;
    this.emit(UIEvent.FOCUS_OUT);
  }
}
