import {
  CanvasSource,
  DOMAdapter,
  ExtensionType,
  extensions,
  type GlRenderingContext,
  type GlTexture,
  glUploadImageResource,
  Rectangle,
  Texture,
} from 'pixi.js';
import { host } from '../host/host';

type Canvas2D = CanvasRenderingContext2D;
type Draw = (context: Canvas2D) => void;

/** Width and height of a page in pixels. Large enough for the texts of a screen, and small enough for any GPU. */
const PAGE_SIZE = 1024;
/** A picture higher than this, in canvas pixels, gets its own canvas. */
const MAX_TEXT_HEIGHT = 256;
/** How many times higher than a text its shelf can be. */
const MAX_SHELF_RATIO = 1.4;
/** Distance between texts in pixels. Without it, a text drawn between pixels would show the edge of its neighbour. */
const GAP = 1;
/** With more changed texts than this, it is faster to upload all rows from the first to the last of them. */
const MAX_SINGLE_UPLOADS = 24;

/** Canvas pixels per stage pixel. */
export let resolution = 1;

const createContext = (width: number, height: number): Canvas2D =>
  DOMAdapter.get().createCanvas(width, height).getContext('2d', { willReadFrequently: true }) as unknown as Canvas2D;

/** Texture source of a page. Only the changed areas are uploaded to the GPU. */
class PageSource extends CanvasSource {
  changed: Rectangle[] = [];
  /** Height of the part of the page that has texts. */
  filled = 0;

  constructor(readonly context: Canvas2D) {
    super({ resource: context.canvas });
    this.uploadMethodId = 'textPage';
  }
}

extensions.add({
  type: ExtensionType.TextureUploaderWebGL,
  name: 'textPage',
  ref: {
    id: 'textPage',
    upload(source: PageSource, texture: GlTexture, gl: GlRenderingContext, version: number) {
      const isNew = texture.width !== PAGE_SIZE;
      if (version === 2 && host.runtimeType === 'web') {
        if (isNew) allocate(texture, gl);
        sendParts(source, isNew ? [new Rectangle(0, 0, PAGE_SIZE, source.filled)] : source.changed, texture, gl);
        return;
      }
      if (isNew) {
        glUploadImageResource.upload(source, texture, gl, version);
        return;
      }
      const { changed } = source;
      for (const { x, y, width, height } of changed.length > MAX_SINGLE_UPLOADS ? [rowsOf(changed)] : changed) {
        const pixels = source.context.getImageData(x, y, width, height);
        gl.texSubImage2D(texture.target, 0, x, y, texture.format, texture.type, pixels);
      }
    },
  },
});

function allocate(texture: GlTexture, gl: GlRenderingContext): void {
  const { target, internalFormat, format, type } = texture;
  gl.texImage2D(target, 0, internalFormat, PAGE_SIZE, PAGE_SIZE, 0, format, type, null);
  texture.width = PAGE_SIZE;
  texture.height = PAGE_SIZE;
}

/** Uploads areas directly from the canvas. Reading the pixels first, for WebGL 1 and apps, takes ten times as long. */
function sendParts({ context }: PageSource, parts: Rectangle[], texture: GlTexture, gl: GlRenderingContext): void {
  const { target, format, type } = texture;
  for (const { x, y, width, height } of parts) {
    gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, x);
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, y);
    gl.texSubImage2D(target, 0, x, y, width, height, format, type, context.canvas);
  }
  gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, 0);
  gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
}

function rowsOf(areas: Rectangle[]): Rectangle {
  const top = Math.min(...areas.map(area => area.top));
  const bottom = Math.max(...areas.map(area => area.bottom));
  return new Rectangle(0, top, PAGE_SIZE, bottom - top);
}

interface Shelf {
  y: number;
  height: number;
  free: { x: number; width: number }[];
}

/** A shared canvas with shelves of texts. New texts use the space of removed ones. */
class Page {
  readonly resolution = resolution;
  readonly source = new PageSource(createContext(PAGE_SIZE, PAGE_SIZE));
  usedSlots = 0;
  #shelves: Shelf[] = [];
  #bottom = 0;

  takeSlot(width: number, height: number): Rectangle | undefined {
    for (const shelf of this.#shelves) {
      if (shelf.height < height || shelf.height > height * MAX_SHELF_RATIO) continue;
      const space = shelf.free.find(free => free.width >= width);
      if (space) return this.#addSlot(shelf, space, width, height);
    }
    if (this.#bottom + height > PAGE_SIZE) return undefined;
    const space = { x: 0, width: PAGE_SIZE };
    const shelf = { y: this.#bottom, height, free: [space] };
    this.#bottom += height;
    this.source.filled = Math.max(this.source.filled, this.#bottom);
    this.#shelves.push(shelf);
    return this.#addSlot(shelf, space, width, height);
  }

  #addSlot(shelf: Shelf, space: Shelf['free'][number], width: number, height: number): Rectangle {
    const slot = new Rectangle(space.x, shelf.y, width, height);
    space.x += width;
    space.width -= width;
    this.usedSlots++;
    return slot;
  }

  releaseSlot({ x, y, width }: Rectangle): void {
    if (--this.usedSlots === 0) {
      this.#shelves = [];
      this.#bottom = 0;
      return;
    }
    const shelf = this.#shelves.find(other => other.y === y)!;
    shelf.free.push({ x, width });
    shelf.free.sort((a, b) => a.x - b.x);
    shelf.free = shelf.free.filter((space, index, all) => {
      const next = all[index + 1];
      if (!next || space.x + space.width < next.x) return space.width > 0;
      next.width += next.x - space.x;
      next.x = space.x;
      return false;
    });
  }

  draw(slot: Rectangle, draw: Draw): void {
    const { context, changed } = this.source;
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(slot.x, slot.y, slot.width, slot.height);
    context.setTransform(resolution, 0, 0, resolution, slot.x, slot.y);
    draw(context);
    changed.push(slot);
  }
}

/** The picture of a text in one style, or of a piece of it. Labels with the same content share it. */
export interface TextPicture {
  readonly key: string;
  /** In canvas pixels. */
  readonly texture: Texture;
  readonly page?: Page;
  readonly slot?: Rectangle;
  users: number;
}

const pictures = new Map<string, TextPicture>();
let pages: Page[] = [];

/** Returns the picture of a text, and draws it only if no label shows the same one. Sizes are in canvas pixels. */
export function takePicture(text: string, width: number, height: number, draw: Draw): TextPicture {
  const key = `${resolution}|${text}`;
  let picture = pictures.get(key);
  if (!picture) {
    picture = {
      key,
      users: 0,
      ...(width + GAP > PAGE_SIZE || height > MAX_TEXT_HEIGHT
        ? drawAlone(width, height, draw)
        : drawOnPage(width, height, draw)),
    };
    pictures.set(key, picture);
  }
  picture.users++;
  return picture;
}

function drawAlone(width: number, height: number, draw: Draw): Pick<TextPicture, 'texture'> {
  const context = createContext(width, height);
  context.scale(resolution, resolution);
  draw(context);
  return { texture: new Texture({ source: new CanvasSource({ resource: context.canvas }) }) };
}

function drawOnPage(width: number, height: number, draw: Draw): Pick<TextPicture, 'texture' | 'page' | 'slot'> {
  const size = [width + GAP, height + GAP] as const;
  let slot: Rectangle | undefined;
  let page = pages.find(other => {
    slot = other.resolution === resolution ? other.takeSlot(...size) : undefined;
    return slot;
  });
  if (!page || !slot) {
    page = new Page();
    pages.push(page);
    slot = page.takeSlot(...size)!;
  }
  page.draw(slot, draw);
  const frame = new Rectangle(slot.x, slot.y, width, height);
  return { texture: new Texture({ source: page.source, frame }), page, slot };
}

export function dropPicture(picture: TextPicture): void {
  if (--picture.users > 0) return;
  pictures.delete(picture.key);
  const { page, slot, texture } = picture;
  texture.destroy(!page);
  if (!page || !slot) return;
  page.releaseSlot(slot);
  if (!page.usedSlots) dropEmptyPages();
}

/** Removes empty pages, but keeps one for the next screen. */
function dropEmptyPages(): void {
  const spare = pages.find(page => !page.usedSlots && page.resolution === resolution);
  for (const page of pages) if (!page.usedSlots && page !== spare) page.source.destroy();
  pages = pages.filter(page => page.usedSlots || page === spare);
}

/** Uploads the changes of all pages to the GPU, once per frame. */
export function sendPages(): void {
  for (const { source } of pages) {
    if (!source.changed.length) continue;
    source.update();
    source.changed = [];
  }
}

/** Sets the resolution of new texts. Returns whether it has changed. */
export function setResolution(value: number): boolean {
  if (value === resolution) return false;
  resolution = value;
  dropEmptyPages();
  return true;
}
