import { NineSliceSprite, Rectangle, Sprite, Texture, TilingSprite } from 'pixi.js';
import { UIEvent } from '../events';
import { resources } from '../resources';
import { Display } from './display';

type FillMode = 'scale' | 'repeat' | 'cover' | 'middle';

/** Share of the excess height that is cut off at the top. It is small, because landscapes have their sun there. */
const TOP_CROP_SHARE = 0.15;

/**
 * A picture by resource name or address. In a larger box it is stretched, nine-sliced, repeated, or cropped to fill the
 * box ("cover"). "middle" is for scenes with objects on them: it centres the picture in its own size, and enlarges it
 * only if the box is wider.
 */
export class Image extends Display {
  declare pixi: Sprite | NineSliceSprite | TilingSprite;

  #source = '';
  #scale9Grid = '';
  #fillMode: FillMode = 'scale';
  #texture: Texture = Texture.EMPTY;

  constructor(source = '') {
    super(new Sprite(Texture.EMPTY));
    if (source) this.source = source;
  }

  get source(): string {
    return this.#source;
  }
  set source(value: string) {
    const source = value ?? '';
    if (source === this.#source) return;
    this.#source = source;
    const ready = resources.texture(source);
    if (ready) this.#onLoaded(ready);
    else {
      this.#show(resources.placeholder(source) ?? Texture.EMPTY);
      if (source) this.#load(source);
    }
  }

  /** Nine-slice grid "x,y,w,h" in pixels of the picture. By default that of the picture's manifest. */
  get scale9Grid(): string {
    return this.#scale9Grid;
  }
  set scale9Grid(value: string) {
    this.#scale9Grid = value ?? '';
    this.#show(this.#texture);
  }

  get fillMode(): FillMode {
    return this.#fillMode;
  }
  set fillMode(value: FillMode) {
    this.#fillMode = value;
    this.#show(this.#texture);
  }

  /** Natural width of the picture; 0 until it has loaded. */
  get pictureWidth(): number {
    return this.#isLoaded ? this.#texture.width : 0;
  }

  get pictureHeight(): number {
    return this.#isLoaded ? this.#texture.height : 0;
  }

  /** Whether the picture has loaded. Only placeholders are a single pixel wide. */
  get #isLoaded(): boolean {
    return this.#texture.width > 1;
  }

  /** Loads the picture. The load may wait for the connection, and must not keep a closed screen in memory meanwhile. */
  #load(source: string): void {
    const image = new WeakRef(this);
    const isWanted = () => image.deref()?.source === source;
    void resources.picture(source, isWanted).then(texture => {
      if (texture && isWanted()) image.deref()!.#onLoaded(texture);
    });
  }

  #onLoaded(texture: Texture): void {
    this.#show(texture);
    if (this.hasListener(UIEvent.COMPLETE)) this.emit(UIEvent.COMPLETE);
  }

  #show(texture: Texture): void {
    const isResized = texture.width !== this.#texture.width || texture.height !== this.#texture.height;
    this.#texture = texture;
    const slices = !this.#isLoaded ? '' : this.#scale9Grid || resources.sliceGrid(this.#source) || '';
    const tiled = this.#fillMode === 'repeat' || this.#fillMode === 'middle';
    const spriteClass = tiled ? TilingSprite : slices ? NineSliceSprite : Sprite;
    if (!(this.pixi instanceof spriteClass)) {
      if (spriteClass === Sprite) this.swapPixi(new Sprite(texture));
      else if (spriteClass === TilingSprite) this.swapPixi(new TilingSprite({ texture, width: 0, height: 0 }));
      else this.swapPixi(new NineSliceSprite({ texture }));
    }
    this.pixi.texture = texture;
    if (this.pixi instanceof NineSliceSprite) {
      const [x = 0, y = 0, w = 0, h = 0] = slices.split(',').map(Number);
      this.pixi.leftWidth = x;
      this.pixi.topHeight = y;
      this.pixi.rightWidth = texture.width - x - w;
      this.pixi.bottomHeight = texture.height - y - h;
    }
    if (isResized) this.invalidate();
    this.transformChanged();
  }

  protected override measure(): void {
    this.setMeasured(this.pictureWidth, this.pictureHeight);
  }

  protected override arrange(): void {
    if (this.#fillMode === 'cover' && this.#isLoaded) this.#crop();
    this.transformChanged();
  }

  /** Crops the picture to the proportions of its box. */
  #crop(): void {
    const { frame, source, width, height } = this.#texture;
    const scale = Math.max(this.boxWidth / width, this.boxHeight / height) || 1;
    const [w, h] = [this.boxWidth / scale || width, this.boxHeight / scale || height];
    const old = this.pixi.texture;
    const shown = new Rectangle(frame.x + (width - w) / 2, frame.y + (height - h) * TOP_CROP_SHARE, w, h);
    this.pixi.texture = new Texture({ source, frame: shown });
    if (old !== this.#texture) old.destroy();
  }

  /** Centres the picture. It repeats above and below, but never at the sides: a wider box enlarges it. */
  #centre({ texture, tileScale, tilePosition }: TilingSprite): void {
    const { boxWidth, boxHeight } = this;
    const scale = Math.max(1, boxWidth / texture.width);
    tileScale.set(scale);
    tilePosition.set((boxWidth - texture.width * scale) / 2, (boxHeight - texture.height * scale) / 2);
  }

  protected override transformChanged(): void {
    const { pixi, scaleX, scaleY, anchorOffsetX, anchorOffsetY, boxWidth, boxHeight } = this;
    if (!(pixi instanceof Sprite)) {
      pixi.width = boxWidth;
      pixi.height = boxHeight;
      if (pixi instanceof TilingSprite && this.#fillMode === 'middle') this.#centre(pixi);
      super.transformChanged();
      return;
    }
    const { width = 1, height = 1 } = pixi.texture ?? {};
    const kx = boxWidth / width;
    const ky = boxHeight / height;
    pixi.scale.set(scaleX * kx, scaleY * ky);
    pixi.pivot.set(anchorOffsetX / (kx || 1), anchorOffsetY / (ky || 1));
  }
}

/** A rectangle of one colour. */
export class Rect extends Display {
  declare pixi: Sprite;
  #alpha = 1;
  #fillAlpha = 1;

  constructor(width = NaN, height = NaN, color = 0, alpha = 1) {
    super(new Sprite(Texture.WHITE));
    this.width = width;
    this.height = height;
    this.fillColor = color;
    this.fillAlpha = alpha;
  }

  get fillColor(): number {
    return this.pixi.tint;
  }
  set fillColor(value: number) {
    this.pixi.tint = value;
  }

  get fillAlpha(): number {
    return this.#fillAlpha;
  }
  set fillAlpha(value: number) {
    this.#fillAlpha = value;
    this.pixi.alpha = this.#alpha * value;
  }

  override get alpha(): number {
    return this.#alpha;
  }
  override set alpha(value: number) {
    this.#alpha = value;
    this.pixi.alpha = value * this.#fillAlpha;
  }

  protected override arrange(): void {
    this.transformChanged();
  }

  protected override transformChanged(): void {
    const kx = this.boxWidth / Texture.WHITE.width;
    const ky = this.boxHeight / Texture.WHITE.height;
    this.pixi.scale.set(this.scaleX * kx, this.scaleY * ky);
    this.pixi.pivot.set(this.anchorOffsetX / (kx || 1), this.anchorOffsetY / (ky || 1));
  }
}
