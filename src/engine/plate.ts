import {
  Container,
  type Rectangle,
  type RenderGroup,
  Sprite,
  Texture,
  TextureSource,
  type WebGLRenderer,
} from 'pixi.js';
import { Group } from './group';
import { Shelves } from './shelves';
import type { Stage } from './stage';
import { resolution } from './text/pages';

declare module './skin/components' {
  interface Components {
    Plate: Plate;
  }
}

/** Large enough for the names of a crowd, small enough for any card. */
const SHEET = 1024;
/** Pictures stand this far apart: drawn between pixels, their edges show what lies beside. */
const GAP = 1;

/** A picture that many plates share, so that a crowd's are drawn in one go. */
class Sheet extends Shelves {
  // It has no file from which it could come back once it was cleared away.
  readonly source = new TextureSource({ width: SHEET, height: SHEET, autoGarbageCollect: false });
  readonly #texture = new Texture({ source: this.source });
  readonly #easel = new Container();

  constructor() {
    super(SHEET);
  }

  /** Paints it with the others, in place of what stood there. */
  put(parts: Container, { x, y, width, height }: Rectangle): void {
    const eraser = Object.assign(new Sprite({ texture: Texture.WHITE, blendMode: 'erase' }), { x, y, width, height });
    this.#easel.addChild(eraser, parts);
  }

  paint(renderer: WebGLRenderer): void {
    if (!this.#easel.children.length) return;
    renderer.render({ container: this.#easel, target: this.#texture, clear: false });
    for (const child of this.#easel.removeChildren()) if (child instanceof Sprite) child.destroy();
  }

  close(): void {
    this.#easel.removeChildren();
    this.#easel.destroy();
    this.#texture.destroy(true);
  }
}

let sheets: Sheet[] = [];
/** Those on the stage. */
const plates = new Set<Plate>();
/** Those of them that have no picture yet. */
const fresh = new Set<Plate>();
/** To ask a whole crowd in each frame would cost more than its pictures save: each is asked in one of so many. */
const TURNS = 8;
let turn = 0;

/** Draws what is in sight and has changed; called once before each drawing. */
export function paintPlates(renderer: WebGLRenderer): void {
  for (const plate of fresh) if (plate.inSight) plate.paint();
  fresh.clear();
  turn = (turn + 1) % TURNS;
  let place = turn;
  for (const plate of plates) if (place++ % TURNS === 0 && plate.isOutdated && plate.inSight) plate.paint();
  for (const sheet of sheets) sheet.paint(renderer);
}

/** The card has lost all that was drawn. */
export function repaintPlates(): void {
  for (const plate of plates) {
    plate.paintedFor = 0;
    fresh.add(plate);
  }
}

/** PixiJS notes for its next drawing what has changed. */
function hasChanged({ structureDidChange, childrenRenderablesToUpdate, childrenToUpdate }: RenderGroup): boolean {
  if (structureDidChange || childrenRenderablesToUpdate.index) return true;
  for (let depth = 1; childrenToUpdate[depth]; depth++) if (childrenToUpdate[depth]!.index) return true;
  return false;
}

/**
 * A group that moves often and changes seldom, as names in a crowd: its children are drawn into one picture whenever one of
 * them changes, and only that picture moves.
 */
export class Plate extends Group {
  declare pixi: Sprite;
  /** The screen's resolution when it was drawn last; 0 while there is no picture. */
  paintedFor = 0;

  readonly #parts = new Container({ isRenderGroup: true });
  #sheet: Sheet | undefined;
  #slot: Rectangle | undefined;
  /** Of the picture: its pixels to one of mine, and where its corner stands, in its own. */
  #sharpness = 1;
  #left = 0;
  #top = 0;

  constructor() {
    super(new Sprite({ texture: Texture.EMPTY, roundPixels: true }));
  }

  protected override get drawnChildren(): Container {
    return this.#parts;
  }

  get isOutdated(): boolean {
    return this.paintedFor !== resolution || hasChanged(this.#parts.renderGroup);
  }

  override setStage(stage: Stage | null): void {
    if (stage) {
      plates.add(this);
      fresh.add(this);
    } else {
      plates.delete(this);
      fresh.delete(this);
      this.#letGo();
    }
    super.setStage(stage);
  }

  paint(): void {
    const { minX, minY, width, height } = this.#parts.getLocalBounds();
    const sharpness = Math.min(resolution, (SHEET - 2 * GAP) / Math.max(width, height, 1));
    this.#sharpness = sharpness;
    this.#left = Math.floor(minX * sharpness);
    this.#top = Math.floor(minY * sharpness);
    this.#takeRoom(
      Math.ceil((minX + width) * sharpness) - this.#left + GAP,
      Math.ceil((minY + height) * sharpness) - this.#top + GAP,
    );
    const { x, y } = this.#slot!;
    this.#parts.scale.set(sharpness);
    this.#parts.position.set(x - this.#left, y - this.#top);
    this.#sheet!.put(this.#parts, this.#slot!);
    this.paintedFor = resolution;
    this.transformChanged();
  }

  #takeRoom(width: number, height: number): void {
    if (this.#slot?.width === width && this.#slot.height === height) return;
    this.#letGo();
    for (const sheet of sheets) {
      this.#slot = sheet.take(width, height);
      this.#sheet = sheet;
      if (this.#slot) break;
    }
    if (!this.#slot) {
      this.#sheet = new Sheet();
      sheets.push(this.#sheet);
      this.#slot = this.#sheet.take(width, height)!;
    }
    const frame = this.#slot.clone();
    frame.width -= GAP;
    frame.height -= GAP;
    this.pixi.texture = new Texture({ source: this.#sheet!.source, frame });
  }

  #letGo(): void {
    this.paintedFor = 0;
    if (!this.#slot) return;
    const { texture } = this.pixi;
    this.pixi.texture = Texture.EMPTY;
    texture.destroy();
    this.#sheet!.give(this.#slot);
    this.#slot = undefined;
    for (const sheet of sheets) if (!sheet.living) sheet.close();
    sheets = sheets.filter(({ living }) => living);
  }

  protected override transformChanged(): void {
    const { scaleX, scaleY, anchorOffsetX, anchorOffsetY } = this;
    const sharpness = this.#sharpness;
    this.pixi.scale.set(scaleX / sharpness, scaleY / sharpness);
    this.pixi.pivot.set(anchorOffsetX * sharpness - this.#left, anchorOffsetY * sharpness - this.#top);
  }
}
