import { type Context, linear } from './brush';
import { hall } from './buildings';
import { drawAt } from './cityHalls';
import { ground } from './grounds';
import type { Painters } from './painters';

const WALL = { half: 250, height: 92, gate: 40 };

/** Draws a pass: a wall from mountain to mountain, its gate, and the tower over it. */
function pass(c: Context): void {
  const { half, height, gate } = WALL;
  c.fillStyle = linear(c, 0, -height, 0, 0, [0, '#a58c6c'], [1, '#6e5a44']);
  c.fillRect(-half, -height, half * 2, height);
  c.fillStyle = '#8d7558';
  for (let x = -half; x < half; x += 34) c.fillRect(x, -height - 12, 20, 14);
  c.fillStyle = '#3a2416';
  c.beginPath();
  c.arc(0, -gate, gate, Math.PI, 0);
  c.lineTo(gate, 0);
  c.lineTo(-gate, 0);
  c.fill();
  drawAt(c, 0, -height, c => hall(c, { half: 72, floors: 2, roof: '#3f5f7a', base: 6 }));
}

export const gatesPictures: Painters = {
  ggzj_bg_guan_png: ground({
    size: [612, 372],
    sky: '#f2d48c',
    far: [160, 122, 60],
    floor: '#bfa077',
    cloth: '#2f5f86',
    word: '关',
    behind: pass,
  }),
};
