import { type Group, Image } from '../../engine';
import { TOP_STAR } from './GuoQiConfig';

const LIT = 'com_img_xingxing2_png';
const DIM = 'com_img_xingxingd_png';

/** Shows the stars of a treasure in a row; with `all`, the missing ones too. */
export function showStars(group: Group, lit: number, { all = false, size = 22 } = {}): void {
  group.removeChildren();
  for (let star = 1; star <= (all ? TOP_STAR : lit); star++)
    group.addChild(Object.assign(new Image(star <= lit ? LIT : DIM), { width: size, height: size }));
}
