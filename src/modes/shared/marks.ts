import type { Group } from '../../engine';
import { HeroUtils } from '../../hero/HeroUtils';

/** Burns at the stage that is to be fought next. */
export const NEXT_LIGHT = 'gjjm_mc_sjpztx';

const MOST_STARS = 3;
const STAR = 'com_img_xingxing2_png';

/** The stars that a stage has brought, among all that it has. */
export const showStars = (group: Group, stars = 0): Group =>
  HeroUtils.setImages2(group, stars, MOST_STARS, STAR, STAR, true);
