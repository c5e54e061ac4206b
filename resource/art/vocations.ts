import { roundSign } from './frames';
import type { Painters } from './painters';

export const vocationPictures: Painters = {
  bz_img_arm1_png: roundSign(120, 'shield', 'red'),
  bz_img_arm2_png: roundSign(120, 'horse-head', 'yellow'),
  bz_img_arm3_png: roundSign(120, 'bow-arrow', 'green'),
  bz_img_arm4_png: roundSign(120, 'feather', 'blue'),
};
