import { ware_base } from '../../config/treasure';
import { type Context, glow } from '../brush';
import { drawItem } from '../items';
import type { Pose } from './figures';

/** The word for its picture, as the bag shows it. */
const words = new Map(Object.values(ware_base).map(({ name, icon }) => [name, icon.split('_')[1]!]));

/** A state treasure floats where a general would stand, and rushes forward to strike. */
export function treasure(c: Context, name: string, { bob = 0, lean = 0, tilt = 0.14 }: Pose): void {
  const strike = Math.max(0, tilt - 0.2);
  c.save();
  c.translate(strike * 16, -74 + bob * 2.4);
  const r = 78 + strike * 14;
  c.fillStyle = glow(c, 0, 0, r, [0, 'rgba(255,236,170,.85)'], [0.5, 'rgba(255,196,90,.3)'], [1, 'rgba(255,196,90,0)']);
  c.fillRect(-r, -r, r * 2, r * 2);
  c.rotate(lean);
  drawItem(c, words.get(name)!, -52, -52, 104);
  c.restore();
}
