import { Sprite, type Texture } from 'pixi.js';
import { Display } from '../display/display';
import { report } from '../report';
import { resources } from '../resources';

/** A font is a sheet whose pictures are named by their characters. */
type BitmapFont = Record<string, Texture>;

/** Text in characters drawn as pictures. Characters that the font lacks are skipped. */
export class BitmapLabel extends Display {
  #font = '';
  #glyphs: BitmapFont = {};
  #text = '';
  #letterSpacing = 0;
  #lineSpacing = 0;
  #textAlign: 'left' | 'center' | 'right' = 'left';

  /** Name of the font's resource. While a new font loads, the label is empty. */
  get font(): string {
    return this.#font;
  }
  set font(value: string) {
    const name = value ?? '';
    if (name === this.#font) return;
    this.#font = name;
    const ready: BitmapFont | undefined = resources.get(name);
    this.#showIn(ready ?? {});
    if (name && !ready) this.#load(name);
  }

  /** Loads a font. The load may wait for the connection, and must not keep a closed screen in memory meanwhile. */
  #load(name: string): void {
    const label = new WeakRef(this);
    const isWanted = () => label.deref()?.font === name;
    resources.load(name, 0, isWanted).then(
      glyphs => isWanted() && label.deref()!.#showIn(glyphs),
      error => report(`font ${name}`, error),
    );
  }

  #showIn(glyphs: BitmapFont): void {
    this.#glyphs = glyphs;
    this.invalidate();
  }

  /** Returns the size of a character's picture, or `undefined` if the font lacks the character. */
  glyph(char: string): { readonly width: number; readonly height: number } | undefined {
    return this.#glyphs[char];
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string | number) {
    const text = String(value ?? '');
    if (text === this.#text) return;
    this.#text = text;
    this.invalidate();
  }

  get letterSpacing(): number {
    return this.#letterSpacing;
  }
  set letterSpacing(value: number) {
    this.#letterSpacing = value;
    this.invalidate();
  }

  get lineSpacing(): number {
    return this.#lineSpacing;
  }
  set lineSpacing(value: number) {
    this.#lineSpacing = value;
    this.invalidate();
  }

  get textAlign(): 'left' | 'center' | 'right' {
    return this.#textAlign;
  }
  set textAlign(value: 'left' | 'center' | 'right') {
    this.#textAlign = value;
    this.invalidate();
  }

  #lines(): { glyphs: Texture[]; width: number; height: number }[] {
    return this.#text.split('\n').map(line => {
      const glyphs = [...line].map(char => this.#glyphs[char]).filter(glyph => glyph !== undefined);
      const gaps = Math.max(0, glyphs.length - 1) * this.#letterSpacing;
      return {
        glyphs,
        width: glyphs.reduce((sum, glyph) => sum + glyph.width, gaps),
        height: Math.max(0, ...glyphs.map(glyph => glyph.height)),
      };
    });
  }

  protected override measure(): void {
    const lines = this.#lines();
    const gaps = (lines.length - 1) * this.#lineSpacing;
    this.setMeasured(
      Math.max(...lines.map(line => line.width)),
      lines.reduce((sum, line) => sum + line.height, gaps),
    );
  }

  protected override arrange(width: number): void {
    const share = { left: 0, center: 0.5, right: 1 }[this.#textAlign];
    let used = 0;
    let y = 0;
    for (const line of this.#lines()) {
      let x = (width - line.width) * share;
      for (const glyph of line.glyphs) {
        const sprite = (this.pixi.children[used] as Sprite | undefined) ?? this.pixi.addChild(new Sprite());
        used++;
        sprite.texture = glyph;
        sprite.position.set(x, y + line.height - glyph.height);
        sprite.visible = true;
        x += glyph.width + this.#letterSpacing;
      }
      y += line.height + this.#lineSpacing;
    }
    for (let i = used; i < this.pixi.children.length; i++) this.pixi.children[i]!.visible = false;
  }
}
