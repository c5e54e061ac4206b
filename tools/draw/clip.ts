import { type Canvas, canvas } from '../../resource/art/brush';
import { pack } from '../../resource/art/pack';
import type { ClipFile } from '../../src/engine/clip';
import type { Drawn } from './job';

interface ClipRules {
  fps: number;
  /** Where the frames' corner stands. */
  x: number;
  y: number;
  labels?: Record<string, [number, number]>;
  events?: Record<number, string>;
}

/** Packs frames into the sheet of a clip. */
export async function writeClip(drawn: Drawn, name: string, frames: Canvas[], rules: ClipRules): Promise<void> {
  const { fps, x, y, labels = {}, events = {} } = rules;
  const trimmed = frames.map(trim);
  const [packed] = pack(new Map(trimmed.map(({ picture }, index) => [String(index), picture])));
  const file: ClipFile = {
    clips: { ani: { fps, frames: trimmed.map((cut, index) => [String(index), x + cut.x, y + cut.y]), labels, events } },
    res: packed!.frames as ClipFile['res'],
  };
  drawn.files[`${name}_json`] = ['json', `clips/${name}.json`];
  drawn.files[`${name}_png`] = ['image', `clips/${name}.webp`];
  await drawn.write(`clips/${name}.json`, file);
  await drawn.write(`clips/${name}.webp`, packed!.sheet);
}

/** Cuts away what is transparent all around. */
function trim(picture: Canvas): { picture: Canvas; x: number; y: number } {
  const { width, height } = picture;
  const { data } = picture.getContext('2d').getImageData(0, 0, width, height);
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (!data[(y * width + x) * 4 + 3]) continue;
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      bottom = y;
    }
  }
  if (right < left) return { picture: canvas(1, 1), x: 0, y: 0 };
  return {
    picture: canvas(right - left + 1, bottom - top + 1, c => c.drawImage(picture, -left, -top)),
    x: left,
    y: top,
  };
}
