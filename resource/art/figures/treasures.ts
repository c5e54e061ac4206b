import { type Context, glow } from '../brush';
import { drawItem, type ItemWord } from '../items';
import type { Pose } from './figures';

/** State treasures by the sign that ends their names. */
const SHAPES: [RegExp, ItemWord][] = [
  [/[玺印]/, 'seal'],
  [/鼎/, 'cauldron'],
  [/剑/, 'sword'],
  [/刀/, 'saber'],
  [/钟/, 'bell'],
  [/镜/, 'mirror'],
  [/[琴瑟]/, 'harp'],
  [/灯/, 'lamp'],
  [/[炉尊]/, 'censer'],
  [/旗/, 'banner'],
  [/鼓/, 'drum'],
  [/[珠璧玉]/, 'jade'],
  [/[书经]/, 'book'],
  [/图/, 'map'],
  [/弓/, 'bow'],
];

/** A state treasure floats where a general would stand, and rushes forward to strike. */
export function treasure(c: Context, name: string, { bob = 0, lean = 0, tilt = 0.14 }: Pose): void {
  const word = SHAPES.find(([sign]) => sign.test(name))?.[1] ?? 'seal';
  const strike = Math.max(0, tilt - 0.2);
  c.save();
  c.translate(strike * 16, -74 + bob * 2.4);
  const r = 78 + strike * 14;
  c.fillStyle = glow(c, 0, 0, r, [0, 'rgba(255,236,170,.85)'], [0.5, 'rgba(255,196,90,.3)'], [1, 'rgba(255,196,90,0)']);
  c.fillRect(-r, -r, r * 2, r * 2);
  c.rotate(lean);
  drawItem(c, word, -52, -52, 104);
  c.restore();
}
