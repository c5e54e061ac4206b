import { Sprite, Texture } from 'pixi.js';
import { Display, showCount } from '../display/display';
import type { Stage } from '../display/stage';
import { TouchEvent, UIEvent } from '../events';
import { FONT_LOADED, resources } from '../resources';
import { cssFont, familyFor, TEXT_FONT } from './fonts';
import { type Color, plainText, type TextRun, toColor } from './markup';
import {
  alignValueRight,
  charWidth,
  forgetWidths,
  layLines,
  type PlacedRun,
  type TextLine,
  TOLERANCE,
} from './measure';
import { dropPicture, resolution, sendPages, setResolution, type TextPicture, takePicture } from './pages';
import { fitsOnePicture, TextPieces } from './pieces';

/** Distance from a line's top to its baseline, as a share of the size. Chinese characters fill their square. */
const BASELINE = 0.88;
/** How far letters may extend beyond their line, as shares of the size: accents, descenders, slanted tops. */
const OVERHANG = { top: 0.14, bottom: 0.27, side: 0.1, slanted: 0.3 };
/** Pairs of punctuation that browsers draw closer together than the widths used for line breaks. */
const PUNCTUATION_PAIR = /[\u2014\u2018-\u201d\u3001-\u3002\u3008-\u3011\u3014-\u301f\uff01-\uff0f\uff1a-\uff1f]{2}/;
/** Above the first limit no difference is visible. The second applies while the page has no size yet. */
const [MAX_RESOLUTION, MIN_RESOLUTION] = [3, 0.25];

const ALIGN = { left: 0, spaceBetween: 0, verse: 0, center: 0.5, right: 1, top: 0, middle: 0.5, bottom: 1 };

/** Replacements for text colours that are hard to read without an outline. */
export const readableColors = new Map<number, number>();

/** Labels on the stage. */
const labels = new Set<Label>();
/** Labels on the stage whose picture is out of date. */
const outdated = new Set<Label>();
/** Value of `showCount` when `outdated` was last checked. While it is the same, all labels left there are hidden. */
let checkedShowCount = NaN;
/** Labels whose text needs several pictures. */
const large = new Set<Label>();
/** Number of fonts loaded so far. Texts measured before the last one must be measured again. */
let loadedFontCount = 0;

/** Draws all visible labels that are out of date. Called once before each drawing. */
export function paintLabels(): void {
  if (checkedShowCount !== showCount) {
    for (const label of outdated) if (label.inSight) label.paint();
    checkedShowCount = showCount;
  }
  for (const label of large) if (label.inSight) label.paintPieces();
  sendPages();
}

/** Sets the size of a stage pixel in screen pixels. All texts are redrawn when it changes. */
export function setTextResolution(value: number): void {
  const next = Math.max(MIN_RESOLUTION, Math.min(MAX_RESOLUTION, value));
  if (setResolution(next)) for (const label of labels) label.repaint();
}

resources.on(FONT_LOADED, () => {
  loadedFontCount++;
  forgetWidths();
  for (const label of labels) label.remeasure();
});

/**
 * `spaceBetween` puts a name at the left of its line and its value at the right. `verse` breaks lines after commas if
 * the text needs several lines.
 */
type TextAlign = 'left' | 'center' | 'right' | 'spaceBetween' | 'verse';

interface Style {
  size: number;
  textColor: number;
  bold: boolean;
  italic: boolean;
  fontFamily: string;
  stroke: number;
  strokeColor: number;
  lineSpacing: number;
  textAlign: TextAlign;
  maxLines: number;
}

const verse = (run: TextRun): TextRun => ({ ...run, text: run.text.replace(/[，,](?=.)/g, '$&\n') });

/** A text in one or several styles. Its size is always up to date, but it is drawn only while it is visible. */
export class Label extends Display {
  declare pixi: Sprite | TextPieces;

  #text = '';
  #runs: TextRun[] = [];
  /** Whether the runs have their own styles. */
  #styled = false;
  #style: Style = {
    size: 22,
    textColor: 0xffffff,
    bold: false,
    italic: false,
    fontFamily: TEXT_FONT,
    stroke: 0,
    strokeColor: 0,
    lineSpacing: 0,
    textAlign: 'left',
    maxLines: 0,
  };
  #verticalAlign: 'top' | 'middle' | 'bottom' = 'top';
  #multiline = true;

  #lines: TextLine[] | null = null;
  #linesWidth = 0;
  /** Whether the text had more lines than `maxLines`. */
  #isCut = false;
  /** Value of `loadedFontCount` when the text was measured. */
  #knownFontCount = loadedFontCount;
  /** Maximum line width for which `#lines` were laid out. */
  #appliedMaxWidth = Number.POSITIVE_INFINITY;
  /** Maximum line width that follows from the label's own `width` and `maxWidth`. */
  #ownMaxWidth = Number.POSITIVE_INFINITY;
  /** Width of the text within `#ownMaxWidth`. The label asks for it even while the layout leaves less room. */
  #naturalWidth = 0;
  /** Width given by the layout at which the text must wrap. */
  #wrapAt = NaN;
  #picture: TextPicture | null = null;
  /** Canvas pixels per stage pixel in the current picture. */
  #resolution = 1;
  /** Position of the first line within the picture. */
  #margin = { x: 0, y: 0 };

  constructor(text = '') {
    super(emptySprite());
    this.text = text;
  }

  // ---- text ------------------------------------------------------------------------------------------------------

  get text(): string {
    return this.#text;
  }
  set text(value: string | number) {
    const text = String(value ?? '');
    if (text === this.#text && !this.#styled) return;
    this.#write(text ? [{ text }] : [], text, false);
  }

  /** The text as runs with their own styles. Setting it replaces `text` by the plain text. */
  get textFlow(): TextRun[] {
    return this.#runs;
  }
  set textFlow(value: TextRun[]) {
    const runs = value ?? [];
    if (!runs.length && !this.#runs.length) return;
    this.#write(runs, plainText(runs), true);
  }

  #write(runs: TextRun[], text: string, styled: boolean): void {
    this.#runs = runs;
    this.#text = text;
    this.#styled = styled;
    this.remeasure();
  }

  // ---- style -----------------------------------------------------------------------------------------------------

  #restyle<K extends keyof Style>(key: K, value: Style[K], measures: boolean): void {
    if (this.#style[key] === value) return;
    this.#style[key] = value;
    if (measures) this.remeasure();
    else this.repaint();
  }

  get size(): number {
    return this.#style.size;
  }
  set size(value: number) {
    this.#restyle('size', Number(value), true);
  }

  get textColor(): number {
    return this.#style.textColor;
  }
  set textColor(value: Color) {
    this.#restyle('textColor', toColor(value), false);
  }

  get bold(): boolean {
    return this.#style.bold;
  }
  set bold(value: boolean) {
    this.#restyle('bold', value, true);
  }

  get italic(): boolean {
    return this.#style.italic;
  }
  set italic(value: boolean) {
    this.#restyle('italic', value, false);
  }

  get fontFamily(): string {
    return this.#style.fontFamily;
  }
  set fontFamily(value: string) {
    this.#restyle('fontFamily', value, true);
  }

  /** Width of the outline outside the letters, in pixels. */
  get stroke(): number {
    return this.#style.stroke;
  }
  set stroke(value: number) {
    this.#restyle('stroke', Number(value), false);
  }

  get strokeColor(): number {
    return this.#style.strokeColor;
  }
  set strokeColor(value: Color) {
    this.#restyle('strokeColor', toColor(value), false);
  }

  get lineSpacing(): number {
    return this.#style.lineSpacing;
  }
  set lineSpacing(value: number) {
    this.#restyle('lineSpacing', Number(value), true);
  }

  get textAlign(): TextAlign {
    return this.#style.textAlign;
  }
  set textAlign(value: TextAlign) {
    this.#restyle('textAlign', value, true);
  }

  /** Maximum number of visible lines; 0 shows all. */
  get maxLines(): number {
    return this.#style.maxLines;
  }
  set maxLines(value: number) {
    this.#restyle('maxLines', value, true);
  }

  get verticalAlign(): 'top' | 'middle' | 'bottom' {
    return this.#verticalAlign;
  }
  set verticalAlign(value: 'top' | 'middle' | 'bottom') {
    this.#verticalAlign = value;
    this.transformChanged();
  }

  /** Whether the text can wrap. If not, it stays on one line even if the label is too narrow. */
  get multiline(): boolean {
    return this.#multiline;
  }
  set multiline(value: boolean) {
    if (this.#multiline === value) return;
    this.#multiline = value;
    this.remeasure();
  }

  // ---- lines -----------------------------------------------------------------------------------------------------

  /** The lines of the laid out text with their runs. */
  get lines(): readonly TextLine[] {
    this.runPendingLayout();
    return this.#currentLines();
  }

  get numLines(): number {
    return this.#text ? this.lines.length : 0;
  }

  /** The font that the text uses. */
  get #usedFont(): string {
    return familyFor(this.fontFamily, this.#text);
  }

  #currentLines(): TextLine[] {
    if (!this.#lines) {
      const style = this.#usedFont === this.fontFamily ? this.#style : { ...this.#style, fontFamily: this.#usedFont };
      // A text limited to one line is cut at any character, to show as much as possible.
      let lines = layLines(this.#runs, style, this.#appliedMaxWidth, this.maxLines !== 1);
      if (this.textAlign === 'verse' && lines.length > 1) {
        const verses = layLines(this.#runs.map(verse), style, this.#appliedMaxWidth);
        if (verses.length <= lines.length) lines = verses;
      }
      this.#isCut = this.maxLines > 0 && lines.length > this.maxLines;
      this.#lines = this.#isCut ? lines.slice(0, this.maxLines) : lines;
      if (this.textAlign === 'spaceBetween')
        for (const line of this.#lines) alignValueRight(line, style, this.#appliedMaxWidth);
      this.#linesWidth = this.#lines.reduce((widest, line) => Math.max(widest, line.width), 0);
      this.#knownFontCount = loadedFontCount;
    }
    return this.#lines;
  }

  get #linesHeight(): number {
    const last = this.#currentLines().at(-1)!;
    return last.y + last.height;
  }

  /** Called when text, fonts or available width have changed. */
  remeasure(): void {
    this.#lines = null;
    this.#wrapAt = NaN;
    this.invalidate();
    this.repaint();
  }

  protected override measure(): void {
    const ownWidth = Number.isNaN(this.explicitWidth) ? this.maxWidth : Math.min(this.explicitWidth, this.maxWidth);
    const maxLineWidth = this.#multiline ? ownWidth : Number.POSITIVE_INFINITY;
    if (maxLineWidth !== this.#ownMaxWidth) {
      this.#ownMaxWidth = maxLineWidth;
      this.#wrapAt = NaN;
    }
    const wraps = !Number.isNaN(this.#wrapAt);
    const limit = wraps ? Math.min(this.#wrapAt, maxLineWidth) : maxLineWidth;
    if (limit !== this.#appliedMaxWidth) {
      this.#appliedMaxWidth = limit;
      this.#lines = null;
      this.repaint();
    }
    const height = this.#linesHeight;
    if (!wraps) this.#naturalWidth = Math.ceil(this.#linesWidth - TOLERANCE);
    this.setMeasured(this.#naturalWidth, height);
  }

  protected override arrange(width: number): void {
    if (this.#wraps(width)) {
      this.#wrapAt = width;
      this.invalidate();
    }
    this.transformChanged();
  }

  /** Whether the layout has set a width that needs other line breaks. */
  #wraps(width: number): boolean {
    if (!this.#multiline || !Number.isNaN(this.explicitWidth) || width <= 0 || width === this.#wrapAt) return false;
    this.#currentLines();
    return !Number.isNaN(this.#wrapAt) || this.#linesWidth > width + 1;
  }

  // ---- drawing ---------------------------------------------------------------------------------------------------

  override setStage(stage: Stage | null): void {
    if (this.stage === stage) return;
    if (stage) labels.add(this);
    else this.#unregister();
    super.setStage(stage);
    if (this.#knownFontCount !== loadedFontCount) this.remeasure();
    else this.repaint();
  }

  #unregister(): void {
    labels.delete(this);
    outdated.delete(this);
    this.#show(null);
  }

  repaint(): void {
    const isBlank = !this.#text && !this.#picture && !large.has(this);
    if (!this.stage || isBlank) return;
    outdated.add(this);
    checkedShowCount = NaN;
  }

  get inSight(): boolean {
    for (let display: Display | null = this; display; display = display.parent) if (!display.shown) return false;
    return true;
  }

  paint(): void {
    outdated.delete(this);
    if (!this.#text.trim()) {
      this.#show(null);
      return;
    }
    const highest = this.#currentLines().reduce((height, line) => Math.max(height, line.height), 0);
    const slanted = this.italic || this.#runs.some(run => run.italic);
    const x = Math.ceil(this.stroke + highest * (slanted ? OVERHANG.slanted : OVERHANG.side));
    const y = Math.ceil(this.stroke + highest * OVERHANG.top);
    const width = Math.ceil((this.#linesWidth + 2 * x) * resolution);
    const height = Math.ceil((y + this.#linesHeight + highest * OVERHANG.bottom + this.stroke) * resolution);
    this.#margin = { x, y };
    this.#resolution = resolution;
    if (fitsOnePicture(width, height)) {
      this.#show(takePicture(this.#key(), width, height, context => this.#draw(context, this.#currentLines())));
      return;
    }
    this.#show(null);
    large.add(this);
    this.swapPixi(
      new TextPieces(this.#key(), width, height, (context, top, bottom) =>
        this.#draw(context, this.#linesWithin(top - y, bottom - y)),
      ),
    );
  }

  /** Returns the lines between two heights, and their neighbours, because letters may extend into the area. */
  #linesWithin(top: number, bottom: number): TextLine[] {
    return this.#currentLines().filter(({ y, height }) => y + 2 * height > top && y - height < bottom);
  }

  /** Draws the visible part of a large text. */
  paintPieces(): void {
    let clippingGroup = this.parent!;
    while (!clippingGroup.clip && clippingGroup.parent) clippingGroup = clippingGroup.parent;
    const { scrollH, scrollV, width, height } = clippingGroup;
    const corners = [
      clippingGroup.localToStage(scrollH, scrollV),
      clippingGroup.localToStage(scrollH + width, scrollV + height),
    ];
    const { x, y } = this.#picturePosition;
    const [near, far] = corners.map(corner => {
      const point = this.stageToLocal(corner.x, corner.y);
      return { x: (point.x - x) * this.#resolution, y: (point.y - y) * this.#resolution };
    });
    (this.pixi as TextPieces).showWithin(near!.x, near!.y, far!.x, far!.y);
  }

  #show(picture: TextPicture | null): void {
    const old = this.#picture;
    this.#picture = picture;
    if (large.delete(this)) this.swapPixi(emptySprite());
    const sprite = this.pixi as Sprite;
    const texture = picture?.texture ?? Texture.EMPTY;
    // Without this, PixiJS may bind all sources of the last frame again, and fail if one of them has been destroyed.
    if (texture.source !== sprite.texture.source && sprite.parentRenderGroup)
      sprite.parentRenderGroup.structureDidChange = true;
    sprite.texture = texture;
    if (old) dropPicture(old);
    if (picture) this.transformChanged();
  }

  /** Returns a key of everything that affects the picture. */
  #key(): string {
    const { size, textColor, bold, italic, fontFamily, stroke, strokeColor } = this.#style;
    const styleKey = `${size}|${textColor}|${bold}|${italic}|${fontFamily}|${stroke}|${strokeColor}|${loadedFontCount}`;
    const content = this.#styled ? JSON.stringify(this.#runs) : this.#text;
    if (this.#currentLines().length === 1 && !this.#isCut && this.textAlign !== 'spaceBetween')
      return `${styleKey}|${content}`;
    return `${styleKey}|${this.lineSpacing}|${this.textAlign}|${this.maxLines}|${this.#appliedMaxWidth}|${content}`;
  }

  #draw(context: CanvasRenderingContext2D, lines: readonly TextLine[]): void {
    const { stroke, strokeColor, textColor } = this.#style;
    context.textBaseline = 'alphabetic';
    context.fontKerning = 'none';
    if (stroke) {
      // The canvas centres a stroke on the outline of the letters, so half of it is outside.
      context.lineWidth = stroke * 2;
      context.lineJoin = 'round';
      context.strokeStyle = cssColor(strokeColor);
      this.#eachRun(context, lines, (run, x, baseline) =>
        this.#drawRun(run, x, (text, at) => context.strokeText(text, at, baseline)),
      );
    }
    this.#eachRun(context, lines, (run, x, baseline) => {
      const { size = this.size, color = textColor, underline, width } = run;
      context.fillStyle = cssColor((!stroke && readableColors.get(color)) || color);
      this.#drawRun(run, x, (text, at) => context.fillText(text, at, baseline));
      if (underline) context.fillRect(x, baseline + size * 0.1, width, Math.max(1, size / 16));
    });
  }

  #eachRun(
    context: CanvasRenderingContext2D,
    lines: readonly TextLine[],
    draw: (run: PlacedRun, x: number, baseline: number) => void,
  ): void {
    for (const line of lines) {
      const left = this.#margin.x + this.#indent(line);
      for (const run of line.runs) {
        const { size = this.size, bold = this.bold, italic = this.italic } = run;
        context.font = cssFont(this.#usedFont, size, bold, italic);
        draw(run, left + run.x, this.#margin.y + line.y + line.height - size * (1 - BASELINE));
      }
    }
  }

  /** Draws a run as a whole, or letter by letter if browsers would move its punctuation together. */
  #drawRun(run: PlacedRun, x: number, write: (text: string, x: number) => void): void {
    if (!PUNCTUATION_PAIR.test(run.text)) {
      write(run.text, x);
      return;
    }
    const { size = this.size, bold = this.bold } = run;
    let at = x;
    for (const char of run.text) {
      write(char, at);
      at += charWidth(char, this.#usedFont, size, bold);
    }
  }

  /** Returns the distance of a line from the left edge of the longest line. */
  #indent(line: TextLine): number {
    return (this.#linesWidth - line.width) * ALIGN[this.textAlign];
  }

  /** Position of the lines within the label's box. */
  get #linesPosition(): { x: number; y: number } {
    const freeHeight = this.boxHeight - this.#linesHeight;
    return {
      x: Math.round((this.boxWidth - this.#linesWidth) * ALIGN[this.textAlign]),
      y: Math.round(Math.max(0, freeHeight) * ALIGN[this.#verticalAlign]),
    };
  }

  /** Position of the picture within the label's box. */
  get #picturePosition(): { x: number; y: number } {
    const { x, y } = this.#linesPosition;
    return { x: x - this.#margin.x, y: y - this.#margin.y };
  }

  protected override transformChanged(): void {
    if (!this.#picture && !large.has(this)) return;
    const { x, y } = this.#picturePosition;
    const { anchorOffsetX, anchorOffsetY, scaleX, scaleY } = this;
    this.pixi.scale.set(scaleX / this.#resolution, scaleY / this.#resolution);
    this.pixi.pivot.set((anchorOffsetX - x) * this.#resolution, (anchorOffsetY - y) * this.#resolution);
  }

  // ---- links -----------------------------------------------------------------------------------------------------

  protected override get answersTouch(): boolean {
    return super.answersTouch || (this.touchFlag !== false && this.hasListener(UIEvent.LINK));
  }

  override bubble(event: TouchEvent): void {
    super.bubble(event);
    if (event.type !== TouchEvent.TAP || !this.hasListener(UIEvent.LINK)) return;
    const { x, y } = this.stageToLocal(event.stageX, event.stageY);
    const href = this.runAt(x, y)?.href;
    if (href !== undefined) this.emit(UIEvent.LINK, href);
  }

  /** Returns the run at a point of the label. */
  runAt(x: number, y: number): TextRun | undefined {
    const lines = this.lines;
    const offset = this.#linesPosition;
    const line = lines.find(({ y: top, height }) => y >= offset.y + top && y < offset.y + top + height);
    if (!line) return undefined;
    const left = offset.x + this.#indent(line);
    return line.runs.find(run => x >= left + run.x && x < left + run.x + run.width);
  }
}

const emptySprite = (): Sprite => new Sprite({ texture: Texture.EMPTY, roundPixels: true });

const cssColor = (color: number): string => `#${color.toString(16).padStart(6, '0')}`;
