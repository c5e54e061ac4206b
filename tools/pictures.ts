import { execFileSync } from 'node:child_process';
import { writeFile } from 'node:fs/promises';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { ROOT } from './bundle';

/** Takes the pictures of the README again: `docs/city.webp`, `fight.webp` and `general.webp`. */

/** Steps of `npm run look` for each picture. */
const SCREENS = {
  city: [],
  fight: ['fight rows', '10020', 'wait:2250'],
  general: ['30103'],
};
/** Half of the stage, which is sharp enough on all displays. */
const [WIDTH, HEIGHT] = [360, 640] as const;
const QUALITY = 80;

for (const [name, steps] of Object.entries(SCREENS)) {
  const output = execFileSync('node', ['tools/look.mjs', ...steps, `as:${name}`], { cwd: ROOT, encoding: 'utf8' });
  const screenshot = output.split('\n').find(line => line.endsWith('.png'));
  if (!screenshot) throw new Error(output);
  const canvas = createCanvas(WIDTH, HEIGHT);
  canvas.getContext('2d').drawImage(await loadImage(screenshot), 0, 0, WIDTH, HEIGHT);
  await writeFile(`${ROOT}/docs/${name}.webp`, await canvas.encode('webp', QUALITY));
}
