import type { EngineEvent } from '../dispatcher';
import { Component } from '../display/component';
import type { Display } from '../display/display';
import type { Stage } from '../display/stage';
import { TouchEvent, UIEvent } from '../events';
import { host } from '../host/host';
import { cssFont } from './fonts';
import { Label } from './label';
import { type Color, toColor } from './markup';

type Field = HTMLInputElement | HTMLTextAreaElement;

/** `keyCode` that browsers report while an input method is active, some also for the key that ends it. */
const COMPOSING_KEY = 229;

/** Space between the lines of a multi-line field, as a share of the font size. */
const SPACING = 0.4;

/** Halves of emojis and rare characters, which take two UTF-16 units. Whole characters don't match. */
const HALVES = /[\ud800-\udfff]/gu;

/** An input field with one or several lines. While it has the focus, an input field of the page covers it. */
export class TextInput extends Component {
  readonly textDisplay = new Label();
  readonly promptDisplay = new Label();

  /** Maximum length in UTF-16 units; 0 sets no limit. */
  maxChars = 0;
  /** Type of the page's input field. It determines the keyboard on phones. */
  inputType: 'text' | 'tel' | 'password' = 'text';

  #text = '';
  #multiline = false;
  #field: Field | null = null;
  #focusedOn: Stage | null = null;
  /** Whether an input method is composing a word. */
  #isComposing = false;
  /** Calls that wait for the end of the word. */
  #afterWord: (() => void)[] = [];

  constructor() {
    super();
    this.touchChildren = false;
    this.clip = true;
    this.promptDisplay.textColor = 0x776c5d;
    this.textDisplay.textColor = 0x66615c;
    this.multiline = false;
    this.size = 22;
  }

  protected override createChildren(): void {
    for (const label of this.#labels) {
      this.addChild(Object.assign(label, { percentWidth: 100, percentHeight: 100 }));
    }
  }

  get #labels(): Label[] {
    return [this.promptDisplay, this.textDisplay];
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string) {
    this.#setText(value);
    if (this.#field) this.#field.value = this.#text;
  }

  get prompt(): string {
    return this.promptDisplay.text;
  }
  set prompt(value: string) {
    this.promptDisplay.text = value;
    if (this.#field) this.#field.placeholder = this.prompt;
  }

  /** Whether the field has several lines. Then the Enter key begins a new line. */
  get multiline(): boolean {
    return this.#multiline;
  }
  set multiline(value: boolean) {
    this.#multiline = value;
    for (const label of this.#labels) {
      label.multiline = value;
      label.verticalAlign = value ? 'top' : 'middle';
    }
  }

  get size(): number {
    return this.textDisplay.size;
  }
  set size(value: number) {
    for (const label of this.#labels) {
      label.size = value;
      label.lineSpacing = value * SPACING;
    }
  }

  get textColor(): number {
    return this.textDisplay.textColor;
  }
  set textColor(value: Color) {
    this.textDisplay.textColor = toColor(value);
  }

  get textAlign(): Label['textAlign'] {
    return this.textDisplay.textAlign;
  }
  set textAlign(value: Label['textAlign']) {
    for (const label of this.#labels) label.textAlign = value;
  }

  get focused(): boolean {
    return this.#field !== null;
  }

  /**
   * Calls a function when no input method is composing a word, which is usually at once. Changes to the text must wait
   * for this, because they would separate the word from the letters that the player has typed for it.
   */
  afterWord(call: () => void): void {
    if (this.#isComposing) this.#afterWord.push(call);
    else call();
  }

  #setText(value: string): void {
    const text = String(value ?? '');
    this.#text = (this.maxChars ? text.slice(0, this.maxChars) : text).replace(HALVES, '');
    this.textDisplay.text = this.inputType === 'password' ? '•'.repeat(this.#text.length) : this.#text;
    this.#updateLabels();
  }

  /** While the page's input field is open, it shows the text and the prompt itself. */
  #updateLabels(): void {
    this.textDisplay.visible = !this.focused;
    this.promptDisplay.visible = !this.focused && !this.#text;
  }

  override setStage(stage: Stage | null): void {
    if (!stage) this.blur();
    super.setStage(stage);
  }

  override bubble(event: EngineEvent): void {
    super.bubble(event);
    if (event.type === TouchEvent.TAP) this.focus();
  }

  // ---- typing ----------------------------------------------------------------------------------------------------

  focus(): void {
    const { stage } = this;
    const area = stage?.canvas?.parentElement;
    if (!this.enabled || !stage || !area || this.#field) return;
    const field = host.createField(this.multiline);
    if (!field) return;
    this.#field = field;
    this.#focusedOn = stage;
    if ('type' in field && !this.multiline) (field as HTMLInputElement).type = this.inputType;
    if (this.maxChars) field.maxLength = this.maxChars;
    field.value = this.#text;
    field.placeholder = this.prompt;
    field.addEventListener('compositionstart', () => {
      this.#isComposing = true;
    });
    field.addEventListener('input', () => this.#onInput(field));
    field.addEventListener('compositionend', () => this.#endWord(field));
    field.addEventListener('keydown', event => this.#onKey(event as KeyboardEvent));
    field.addEventListener('blur', () => this.blur());
    this.#place();
    this.#updateLabels();
    area.appendChild(field);
    field.focus();
    stage.on(UIEvent.RESIZE, this.#place, this);
    stage.on(TouchEvent.BEGIN, this.#onTouch, this);
    this.emit(UIEvent.FOCUS_IN);
  }

  blur(): void {
    const field = this.#field;
    if (!field) return;
    this.#field = null;
    this.#focusedOn?.off(UIEvent.RESIZE, this.#place, this);
    this.#focusedOn?.off(TouchEvent.BEGIN, this.#onTouch, this);
    this.#focusedOn = null;
    field.remove();
    host.resetPagePosition();
    // Suggestions of phones end with a space, and copied names and codes often do.
    if (!this.multiline && this.inputType !== 'password') this.#setText(this.#text.trim());
    this.#updateLabels();
    this.#endWord();
    this.emit(UIEvent.FOCUS_OUT);
  }

  #endWord(field?: Field): void {
    this.#isComposing = false;
    if (field) this.#onInput(field);
    for (const call of this.#afterWord.splice(0)) call();
  }

  /** Takes over the typed text. Changing the field would disturb an input method that is composing. */
  #onInput(field: Field): void {
    const { value } = field;
    if (field !== this.#field || value === this.#text) return;
    this.#setText(value);
    // Some browsers report an emoji in two halves. The first one must stay in the field until the second one arrives.
    const isIncomplete = value.search(HALVES) >= 0 && !this.#isFull(value);
    if (!this.#isComposing && !isIncomplete && value !== this.#text) field.value = this.#text;
    this.emit(UIEvent.CHANGE);
  }

  #isFull(text: string): boolean {
    return this.maxChars > 0 && text.length >= this.maxChars;
  }

  /**
   * The Enter key that selects a word of an input method is not a confirmation. In a field with several lines it begins
   * a new line, but browsers ignore it there if the field is full.
   */
  #onKey({ key, keyCode, isComposing }: KeyboardEvent): void {
    if (key !== 'Enter' || isComposing || keyCode === COMPOSING_KEY) return;
    if (this.multiline && !this.#isFull(this.#text)) return;
    this.emit(UIEvent.CONFIRM);
    if (!this.multiline) this.blur();
  }

  /**
   * Closes the field when the player taps elsewhere. Phones don't do so when the canvas is touched. A tap on the
   * background only hides the keyboard. Otherwise it would also close the window, and the text would be lost.
   */
  #onTouch({ target, touchId }: TouchEvent): void {
    if (target === this) return;
    if (this.#isIn(target)) this.#focusedOn?.touches.cancel(touchId);
    this.blur();
  }

  /** Whether the input is within the area of another display. */
  #isIn(background: Display): boolean {
    const { x, y } = this.localToStage(this.width / 2, this.height / 2);
    const start = background.localToStage(0, 0);
    const end = background.localToStage(background.width, background.height);
    return x > start.x && x < end.x && y > start.y && y < end.y;
  }

  /** Places the field in stage pixels and scales it as a whole, because phones zoom into fields with small fonts. */
  #place(): void {
    const stage = this.#focusedOn;
    if (!stage || !this.#field) return;
    const corner = this.localToStage(0, 0);
    const rightEnd = this.localToStage(this.width, 0);
    const { x, y } = stage.toScreen(corner.x, corner.y);
    const scale = (stage.zoom * Math.hypot(rightEnd.x - corner.x, rightEnd.y - corner.y)) / (this.width || 1);
    // The browser adds half of the line spacing above the first line.
    const spacing = this.multiline ? this.size * SPACING : 0;
    Object.assign(this.#field.style, {
      position: 'absolute',
      left: `${x}px`,
      top: `${y - (spacing / 2) * scale}px`,
      width: `${this.width}px`,
      height: `${this.height + spacing}px`,
      transform: `scale(${scale})`,
      transformOrigin: '0 0',
      font: cssFont(this.textDisplay.fontFamily, this.size),
      lineHeight: spacing ? `${this.size + spacing}px` : 'normal',
      color: `#${this.textColor.toString(16).padStart(6, '0')}`,
      // A browser's forced dark mode would brighten the text, but not the canvas below.
      colorScheme: 'only light',
      textAlign: this.textAlign,
      boxSizing: 'border-box',
      background: 'transparent',
      border: 'none',
      outline: 'none',
      padding: '0',
      margin: '0',
      resize: 'none',
    });
  }
}
