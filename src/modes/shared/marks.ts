import type { Group } from '../../engine';
import { HeroUtils } from '../../hero/HeroUtils';

/** Clip that marks the next stage to be fought. */
export const NEXT_LIGHT = 'gjjm_mc_sjpztx';

const MOST_STARS = 3;
const STAR = 'com_img_xingxing2_png';

/** Shows how many of a stage's stars the player has won. The others are grey. */
export const showStars = (group: Group, stars = 0): Group =>
  HeroUtils.setImages2(group, stars, MOST_STARS, STAR, STAR, true);
