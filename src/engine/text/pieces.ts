import { Container, Sprite } from 'pixi.js';
import { dropPicture, resolution, type TextPicture, takePicture } from './pages';

/** Maximum size of a piece, supported by every GPU. The height is small, so that little is drawn outside the view. */
const [MAX_WIDTH, MAX_HEIGHT] = [2048, 1024];

export const fitsOnePicture = (width: number, height: number): boolean => width <= MAX_WIDTH && height <= MAX_HEIGHT;

/** Draws the lines between two heights of the text, in stage pixels. */
type DrawLines = (context: CanvasRenderingContext2D, top: number, bottom: number) => void;

interface Piece {
  x: number;
  y: number;
  width: number;
  height: number;
  shown: { picture: TextPicture; sprite: Sprite } | null;
}

/** A text that is too large for one picture. Only its visible pieces exist. Sizes are in canvas pixels. */
export class TextPieces extends Container {
  #pieces: Piece[] = [];

  constructor(
    private readonly text: string,
    width: number,
    height: number,
    private readonly drawLines: DrawLines,
  ) {
    super();
    for (let y = 0; y < height; y += MAX_HEIGHT) {
      for (let x = 0; x < width; x += MAX_WIDTH) {
        const size = { width: Math.min(MAX_WIDTH, width - x), height: Math.min(MAX_HEIGHT, height - y) };
        this.#pieces.push({ x, y, ...size, shown: null });
      }
    }
  }

  /** Draws the pieces within the visible area and removes the others. */
  showWithin(left: number, top: number, right: number, bottom: number): void {
    for (const piece of this.#pieces) {
      const { x, y, width, height, shown } = piece;
      const inSight = x < right && x + width > left && y < bottom && y + height > top;
      if (inSight && !shown) this.#draw(piece);
      else if (!inSight && shown) this.#drop(piece);
    }
  }

  #draw(piece: Piece): void {
    const { x, y, width, height } = piece;
    const picture = takePicture(`${this.text}|${x},${y}`, width, height, context => {
      // Lines at the edge of a piece extend beyond it, where the page may have other texts.
      context.save();
      context.beginPath();
      context.rect(0, 0, width / resolution, height / resolution);
      context.clip();
      context.translate(-x / resolution, -y / resolution);
      this.drawLines(context, y / resolution, (y + height) / resolution);
      context.restore();
    });
    const sprite = this.addChild(new Sprite({ texture: picture.texture, roundPixels: true, x, y }));
    piece.shown = { picture, sprite };
  }

  #drop(piece: Piece): void {
    piece.shown!.sprite.destroy();
    dropPicture(piece.shown!.picture);
    piece.shown = null;
  }

  override destroy(): void {
    for (const piece of this.#pieces) if (piece.shown) this.#drop(piece);
    super.destroy();
  }
}
