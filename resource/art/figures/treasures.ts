import { ware_base } from '../../config/treasure';
import { type Context, radial } from '../brush';
import { drawItem } from '../items';
import type { Pose } from './figures';

/** Name of the item picture that each state treasure has in the bag, by the treasure's name. */
const itemWords = new Map(Object.values(ware_base).map(({ name, icon }) => [name, icon.split('_')[1]!]));

/** The `wind` of a pose is stronger than this only while the treasure moves or strikes. */
const CALM_WIND = 0.3;

/** Draws a state treasure, which floats where a general would stand. As it strikes, it rushes forward and grows. */
export function treasure(c: Context, name: string, { bob = 0, lean = 0, stretch = 0, wind = 0 }: Pose): void {
  const force = Math.max(0, wind - CALM_WIND);
  c.save();
  c.translate(0, -74 + bob * 1.5);
  c.scale(1 + force * 0.3 + stretch, 1 + force * 0.3 + stretch);
  const r = 78 + force * 16;
  c.fillStyle = radial(
    c,
    0,
    0,
    r,
    [0, 'rgba(255,236,170,.85)'],
    [0.5, 'rgba(255,196,90,.3)'],
    [1, 'rgba(255,196,90,0)'],
  );
  c.fillRect(-r, -r, r * 2, r * 2);
  c.rotate(lean);
  drawItem(c, itemWords.get(name)!, -52, -52, 104);
  c.restore();
}
