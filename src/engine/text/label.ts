import { Sprite, Texture } from 'pixi.js';
import { Display } from '../display';
import { TouchEvent, UIEvent } from '../events';
import { FONT_LOADED, resources } from '../resources';
import { cssFont, TEXT_FONT } from './fonts';
import { type Color, plainText, type TextRun, toColor } from './markup';
import { forgetWidths, layLines, type TextLine, type TextStyle } from './measure';
import { dropPages, dropPicture, sendPages, type TextPicture, takePicture } from './pages';

declare module '../skin/components' {
  interface Components {
    Label: Label;
  }
}

/** Share of the size between a line's top and its baseline, for type that fills its square as Chinese does. */
const BASELINE = 0.88;
/** Tails and accents reach beyond the line's box by this share of the size. */
const OVERHANG = 0.28;
/** A text that changed this often is likely to change again: it leaves the shared pages. */
const RESTLESS = 3;

const ALIGN = { left: 0, center: 0.5, right: 1, top: 0, middle: 0.5, bottom: 1 };

/** Labels on the stage whose picture is out of date. */
const unpainted = new Set<Label>();
let resolution = 1;

/** Draws what is in sight and out of date; called once before each drawing. */
export function paintLabels(): void {
  for (const label of unpainted) if (label.inSight) label.paint();
  sendPages();
}

/** How many canvas pixels a stage pixel takes: texts are drawn anew when it changes. */
export function setTextResolution(value: number): void {
  const next = Math.min(3, Math.max(1, Math.ceil(value * 2) / 2));
  if (next === resolution) return;
  resolution = next;
  for (const label of labels) label.repaint();
  dropPages(next);
}

const labels = new Set<Label>();

resources.on(FONT_LOADED, () => {
  forgetWidths();
  for (const label of labels) label.fontsChanged();
});

/** Text in one or several styles. Its size is right at once; it is drawn only when it comes into sight. */
export class Label extends Display {
  declare pixi: Sprite;

  #runs: TextRun[] = [];
  #text = '';
  #size = 22;
  #textColor = 0xffffff;
  #bold = false;
  #italic = false;
  #fontFamily = TEXT_FONT;
  #stroke = 0;
  #strokeColor = 0;
  #lineSpacing = 0;
  #textAlign: 'left' | 'center' | 'right' = 'left';
  #verticalAlign: 'top' | 'middle' | 'bottom' = 'top';
  #multiline = true;
  #maxLines = 0;

  #lines: TextLine[] | null = null;
  #limit = Number.POSITIVE_INFINITY;
  /** A width that the layout gave and the text has to wrap at. */
  #wrapAt = NaN;
  #picture: TextPicture | null = null;
  #changes = 0;

  constructor(text = '') {
    super(new Sprite(Texture.EMPTY));
    this.on(UIEvent.ADDED, this.#onStage, this);
    this.on(UIEvent.REMOVED, this.#offStage, this);
    this.text = text;
  }

  // ---- words -----------------------------------------------------------------------------------------------------

  get text(): string {
    return this.#text;
  }
  set text(value: string | number) {
    const text = String(value ?? '');
    if (text === this.#text && this.#runs.length <= 1 && !this.#runs[0]?.href) return;
    this.#text = text;
    this.#runs = text ? [{ text }] : [];
    this.#rewrite();
  }

  /** The text in runs of their own styles; it replaces `text`, which then reads as the plain words. */
  get textFlow(): TextRun[] {
    return this.#runs;
  }
  set textFlow(value: TextRun[]) {
    this.#runs = value ?? [];
    this.#text = plainText(this.#runs);
    this.#rewrite();
  }

  #rewrite(): void {
    this.#changes++;
    this.#wrapAt = NaN;
    this.#remeasure();
  }

  #remeasure(): void {
    this.#lines = null;
    this.invalidate();
    this.repaint();
  }

  // ---- style -----------------------------------------------------------------------------------------------------

  get size(): number {
    return this.#size;
  }
  set size(value: number) {
    if (this.#size === Number(value)) return;
    this.#size = Number(value);
    this.#remeasure();
  }

  get textColor(): number {
    return this.#textColor;
  }
  set textColor(value: Color) {
    const color = toColor(value);
    if (this.#textColor === color) return;
    this.#textColor = color;
    this.repaint();
  }

  get bold(): boolean {
    return this.#bold;
  }
  set bold(value: boolean) {
    if (this.#bold === value) return;
    this.#bold = value;
    this.#remeasure();
  }

  get italic(): boolean {
    return this.#italic;
  }
  set italic(value: boolean) {
    this.#italic = value;
    this.repaint();
  }

  get fontFamily(): string {
    return this.#fontFamily;
  }
  set fontFamily(value: string) {
    if (this.#fontFamily === value) return;
    this.#fontFamily = value;
    this.#remeasure();
  }

  /** Pixels of outline outside the letters. */
  get stroke(): number {
    return this.#stroke;
  }
  set stroke(value: number) {
    if (this.#stroke === Number(value)) return;
    this.#stroke = Number(value);
    this.repaint();
  }

  get strokeColor(): number {
    return this.#strokeColor;
  }
  set strokeColor(value: Color) {
    const color = toColor(value);
    if (this.#strokeColor === color) return;
    this.#strokeColor = color;
    if (this.#stroke) this.repaint();
  }

  get lineSpacing(): number {
    return this.#lineSpacing;
  }
  set lineSpacing(value: number) {
    this.#lineSpacing = value;
    this.#remeasure();
  }

  get textAlign(): 'left' | 'center' | 'right' {
    return this.#textAlign;
  }
  set textAlign(value: 'left' | 'center' | 'right') {
    if (this.#textAlign === value) return;
    this.#textAlign = value;
    this.repaint();
  }

  get verticalAlign(): 'top' | 'middle' | 'bottom' {
    return this.#verticalAlign;
  }
  set verticalAlign(value: 'top' | 'middle' | 'bottom') {
    this.#verticalAlign = value;
    this.transformChanged();
  }

  /** Off, the text stays on one line however narrow the label is. */
  get multiline(): boolean {
    return this.#multiline;
  }
  set multiline(value: boolean) {
    this.#multiline = value;
    this.#remeasure();
  }

  /** Lines beyond this many are not shown; 0 shows all. */
  get maxLines(): number {
    return this.#maxLines;
  }
  set maxLines(value: number) {
    this.#maxLines = value;
    this.#remeasure();
  }

  // ---- lines -----------------------------------------------------------------------------------------------------

  get #style(): TextStyle {
    return { fontFamily: this.#fontFamily, size: this.#size, bold: this.#bold, lineSpacing: this.#lineSpacing };
  }

  /** The lines as they are laid out, each with its runs. */
  get lines(): readonly TextLine[] {
    this.settle();
    return this.#laid();
  }

  get numLines(): number {
    return this.#text ? this.lines.length : 0;
  }

  #laid(): TextLine[] {
    if (!this.#lines) {
      const lines = layLines(this.#runs, this.#style, this.#limit);
      this.#lines = this.#maxLines ? lines.slice(0, this.#maxLines) : lines;
    }
    return this.#lines;
  }

  get #blockHeight(): number {
    const last = this.#laid().at(-1)!;
    return last.y + last.height;
  }

  protected override measure(): void {
    const { explicitWidth, maxWidth } = this;
    const given = Number.isNaN(explicitWidth) ? this.#wrapAt : explicitWidth;
    const limit = this.#multiline
      ? Math.min(Number.isNaN(given) ? Number.POSITIVE_INFINITY : given, maxWidth)
      : Number.POSITIVE_INFINITY;
    if (limit !== this.#limit) {
      this.#limit = limit;
      this.#lines = null;
      this.repaint();
    }
    const width = Math.max(...this.#laid().map(line => line.width));
    this.setMeasured(Math.ceil(width - 0.01), this.#text ? this.#blockHeight : this.#size);
  }

  protected override arrange(width: number): void {
    const natural = this.#laid().some(line => line.width > width + 1) || (this.#wrapAt > 0 && this.#wrapAt !== width);
    if (this.#multiline && Number.isNaN(this.explicitWidth) && natural && width > 0 && this.#wrapAt !== width) {
      this.#wrapAt = width;
      this.invalidate();
    }
    this.transformChanged();
  }

  fontsChanged(): void {
    this.#remeasure();
  }

  // ---- drawing ---------------------------------------------------------------------------------------------------

  #onStage(): void {
    labels.add(this);
    if (!this.#picture) this.repaint();
  }

  #offStage(): void {
    labels.delete(this);
    unpainted.delete(this);
    this.#letGo();
  }

  repaint(): void {
    if (this.stage) unpainted.add(this);
  }

  get inSight(): boolean {
    for (let display: Display | null = this; display; display = display.parent) if (!display.shown) return false;
    return true;
  }

  #letGo(): void {
    if (this.#picture) dropPicture(this.#picture);
    this.#picture = null;
    this.pixi.texture = Texture.EMPTY;
  }

  get #padding(): number {
    return Math.ceil(this.#stroke + this.#size * OVERHANG);
  }

  paint(): void {
    unpainted.delete(this);
    const old = this.#picture;
    this.#picture = null;
    if (this.#text.trim()) {
      const lines = this.#laid();
      const width = Math.max(...lines.map(line => line.width));
      const pad = this.#padding;
      this.#picture = takePicture(
        this.#key(lines.length > 1 ? this.#limit : 0),
        width + 2 * pad,
        this.#blockHeight + 2 * pad,
        resolution,
        this.#changes > RESTLESS,
        context => this.#draw(context, lines, width, pad),
      );
    }
    this.pixi.texture = this.#picture?.texture ?? Texture.EMPTY;
    if (old) dropPicture(old);
    this.transformChanged();
  }

  /** Whatever makes a difference to the picture. */
  #key(limit: number): string {
    const { size, textColor, bold, italic, fontFamily, stroke, strokeColor, lineSpacing, textAlign } = this;
    const words =
      this.#runs.length === 1 && Object.keys(this.#runs[0]!).length === 1 ? this.#text : JSON.stringify(this.#runs);
    return [
      size,
      textColor,
      bold,
      italic,
      fontFamily,
      stroke,
      strokeColor,
      lineSpacing,
      limit && textAlign,
      limit,
      this.#maxLines,
      words,
    ].join('|');
  }

  #draw(context: CanvasRenderingContext2D, lines: TextLine[], width: number, pad: number): void {
    context.textBaseline = 'alphabetic';
    context.lineJoin = 'round';
    context.fontKerning = 'none';
    const paint = (stroke: boolean) => {
      for (const line of lines) {
        const left = pad + (width - line.width) * ALIGN[this.#textAlign];
        for (const run of line.runs) {
          const size = run.size ?? this.#size;
          const baseline = pad + line.y + line.height - size * (1 - BASELINE);
          context.font = cssFont(this.#fontFamily, size, run.bold ?? this.#bold, run.italic ?? this.#italic);
          if (stroke) {
            context.strokeText(run.text, left + run.x, baseline);
            continue;
          }
          context.fillStyle = css(run.color ?? this.#textColor);
          context.fillText(run.text, left + run.x, baseline);
          if (run.underline) context.fillRect(left + run.x, baseline + size * 0.1, run.width, Math.max(1, size / 16));
        }
      }
    };
    if (this.#stroke) {
      // The canvas centres a stroke on the letters' edge: half of it lies outside.
      context.lineWidth = this.#stroke * 2;
      context.strokeStyle = css(this.#strokeColor);
      paint(true);
    }
    paint(false);
  }

  /** Where the text's block stands in the label's box. */
  get #offset(): { x: number; y: number } {
    if (!this.#lines) return { x: 0, y: 0 };
    const width = Math.max(...this.#lines.map(line => line.width));
    return {
      x: (this.boxWidth - width) * ALIGN[this.#textAlign],
      y: Math.max(0, this.boxHeight - this.#blockHeight) * ALIGN[this.#verticalAlign],
    };
  }

  protected override transformChanged(): void {
    const { x, y } = this.#offset;
    const pad = this.#padding;
    this.pixi.scale.set(this.scaleX, this.scaleY);
    this.pixi.pivot.set(this.anchorOffsetX - x + pad, this.anchorOffsetY - y + pad);
  }

  // ---- links -----------------------------------------------------------------------------------------------------

  protected override get answersTouch(): boolean {
    return super.answersTouch || (this.touchFlag !== false && this.has(UIEvent.LINK));
  }

  override bubble(event: TouchEvent): void {
    super.bubble(event);
    if (event.type !== TouchEvent.TAP || !this.has(UIEvent.LINK)) return;
    const { x, y } = this.stageToLocal(event.stageX, event.stageY);
    const href = this.runAt(x, y)?.href;
    if (href !== undefined) this.emit(UIEvent.LINK, href);
  }

  /** The run under a point of the label. */
  runAt(x: number, y: number): TextRun | undefined {
    const offset = this.#offset;
    const width = Math.max(...this.#laid().map(line => line.width));
    for (const line of this.#laid()) {
      if (y < offset.y + line.y || y >= offset.y + line.y + line.height) continue;
      const left = offset.x + (width - line.width) * ALIGN[this.#textAlign];
      return line.runs.find(run => x >= left + run.x && x < left + run.x + run.width);
    }
    return undefined;
  }
}

const css = (color: number): string => `#${color.toString(16).padStart(6, '0')}`;
