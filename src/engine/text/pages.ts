import { CanvasSource, DOMAdapter, Rectangle, Texture } from 'pixi.js';

type Canvas2D = CanvasRenderingContext2D;
type Draw = (context: Canvas2D) => void;

/** Large enough for a screen's texts, small enough to be sent to the card again when one is added. */
const PAGE = 1024;
/** What is higher than this gets a picture of its own. */
const TALLEST = 160;

interface Shelf {
  y: number;
  height: number;
  x: number;
}

/** A shared canvas that fills shelf by shelf, and is wiped when nothing on it is shown any more. */
class Page {
  living = 0;
  #shelves: Shelf[] = [];
  #bottom = 0;
  readonly context: Canvas2D;
  readonly source: CanvasSource;

  constructor(readonly resolution: number) {
    const canvas = DOMAdapter.get().createCanvas(PAGE, PAGE);
    this.context = canvas.getContext('2d', { willReadFrequently: true }) as unknown as Canvas2D;
    this.source = new CanvasSource({ resource: canvas as any, resolution, autoDensity: false });
  }

  /** Finds room for a picture, in canvas pixels. */
  reserve(width: number, height: number): { x: number; y: number } | undefined {
    let shelf = this.#shelves.find(s => s.height >= height && s.height <= height * 1.4 && s.x + width <= PAGE);
    if (!shelf) {
      if (this.#bottom + height > PAGE) return undefined;
      shelf = { y: this.#bottom, height, x: 0 };
      this.#bottom += height;
      this.#shelves.push(shelf);
    }
    const place = { x: shelf.x, y: shelf.y };
    shelf.x += width;
    return place;
  }

  wipe(): void {
    this.#shelves = [];
    this.#bottom = 0;
    this.context.setTransform(1, 0, 0, 1, 0, 0);
    this.context.clearRect(0, 0, PAGE, PAGE);
  }
}

/** The picture of one text in one style; labels that show the same share it. */
export interface TextPicture {
  readonly key: string;
  readonly texture: Texture;
  users: number;
  page: Page | null;
}

const pictures = new Map<string, TextPicture>();
let pages: Page[] = [];
const changed = new Set<CanvasSource>();

/**
 * A picture of text, from the shared pages or, with `own`, on a canvas of its own: texts that change all the time would
 * send a whole page to the card each time.
 */
export function takePicture(
  key: string,
  width: number,
  height: number,
  resolution: number,
  own: boolean,
  draw: Draw,
): TextPicture {
  const id = `${resolution}|${key}`;
  const known = own ? undefined : pictures.get(id);
  if (known) {
    known.users++;
    return known;
  }
  const w = Math.ceil(width * resolution) + 1;
  const h = Math.ceil(height * resolution) + 1;
  const picture =
    own || h > TALLEST * resolution || w > PAGE
      ? drawAlone(id, w, h, resolution, draw)
      : drawOnPage(id, w, h, resolution, draw);
  if (!own) pictures.set(id, picture);
  return picture;
}

function drawAlone(key: string, w: number, h: number, resolution: number, draw: Draw): TextPicture {
  const canvas = DOMAdapter.get().createCanvas(w, h);
  const context = canvas.getContext('2d', { willReadFrequently: true }) as unknown as Canvas2D;
  context.scale(resolution, resolution);
  draw(context);
  const source = new CanvasSource({ resource: canvas as any, resolution, autoDensity: false });
  return { key, texture: new Texture({ source }), users: 1, page: null };
}

function drawOnPage(key: string, w: number, h: number, resolution: number, draw: Draw): TextPicture {
  let page: Page | undefined;
  let place: { x: number; y: number } | undefined;
  for (page of pages) {
    if (page.resolution !== resolution) continue;
    place = page.reserve(w, h);
    if (place) break;
  }
  if (!place) {
    page = new Page(resolution);
    pages.push(page);
    place = page.reserve(w, h)!;
  }
  const { context, source } = page!;
  context.setTransform(resolution, 0, 0, resolution, place.x, place.y);
  draw(context);
  changed.add(source);
  page!.living++;
  const frame = new Rectangle(place.x / resolution, place.y / resolution, w / resolution, h / resolution);
  return { key, texture: new Texture({ source, frame }), users: 1, page: page! };
}

export function dropPicture(picture: TextPicture): void {
  if (--picture.users > 0) return;
  if (pictures.get(picture.key) === picture) pictures.delete(picture.key);
  const { page, texture } = picture;
  if (!page) {
    texture.destroy(true);
    return;
  }
  texture.destroy(false);
  if (--page.living === 0) page.wipe();
}

/** Sends the pages that were drawn on to the card: once a frame, however many texts changed. */
export function sendPages(): void {
  for (const source of changed) source.update();
  changed.clear();
}

/** Pages of another resolution are of no more use once their last text has gone. */
export function dropPages(resolution: number): void {
  for (const page of pages) if (!page.living && page.resolution !== resolution) page.source.destroy();
  pages = pages.filter(page => page.living || page.resolution === resolution);
}
