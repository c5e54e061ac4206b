import type { Canvas } from '@napi-rs/canvas';
import { canvas } from './brush';

/** Maximum width and height of a sheet. All phones support textures of this size. */
const MAX_SIZE = 2048;
/** Gap between pictures, because a scaled picture would show the edge of its neighbour. */
const GAP = 2;

interface Packed {
  sheet: Canvas;
  /** Position and size of each picture on the sheet: x, y, width, height. */
  frames: Record<string, number[]>;
}

/** Places pictures on as few sheets as possible, in rows, starting with the highest ones. */
export function pack(pictures: Map<string, Canvas>): Packed[] {
  const byHeight = [...pictures].sort(([a, x], [b, y]) => y.height - x.height || a.localeCompare(b));
  const area = byHeight.reduce((sum, [, p]) => sum + (p.width + GAP) * (p.height + GAP), 0);
  const width = Math.min(
    MAX_SIZE,
    2 ** Math.ceil(Math.log2(Math.max(Math.sqrt(area), ...byHeight.map(([, p]) => p.width + GAP)))),
  );
  const sheets: { frames: Record<string, number[]>; height: number }[] = [];
  let x = 0;
  let y = 0;
  let rowHeight = 0;
  for (const [name, picture] of byHeight) {
    if (x + picture.width > width) {
      x = 0;
      y += rowHeight;
      rowHeight = 0;
    }
    if (!sheets.length || y + picture.height > MAX_SIZE) {
      sheets.push({ frames: {}, height: 0 });
      x = y = rowHeight = 0;
    }
    const sheet = sheets.at(-1)!;
    sheet.frames[name] = [x, y, picture.width, picture.height];
    sheet.height = Math.max(sheet.height, y + picture.height);
    x += picture.width + GAP;
    rowHeight = Math.max(rowHeight, picture.height + GAP);
  }
  return sheets.map(({ frames, height }) => ({
    frames,
    sheet: canvas(width, height, c => {
      for (const [name, [left = 0, top = 0]] of Object.entries(frames)) c.drawImage(pictures.get(name)!, left, top);
    }),
  }));
}
