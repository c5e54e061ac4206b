import { withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroDetailsStarPreItemRenderer, type Preview, StarPreView } from './StarPreView';

/** The badges begin with the fifth star. */
const STARS_WITHOUT_BADGE = 4;

/** Previews the stars up to the awakening. */
export class HeroDetailsStarPreView extends withSkin(StarPreView, 'HeroDetailsStarPreSkin') {
  protected readonly row = HeroDetailsStarPreItemRenderer;
  protected readonly preview: Preview = {
    shows: (star, { star: first, starmax }) => star >= first && star < Math.min(starmax, HeroConfig.wakeStar),
    bg: target => (target >= HeroConfig.wakeStar ? 'com_btn_wuj2_png' : 'com_btn_wuj_png'),
    badge: target => `wuj_fonts_xx${target - STARS_WITHOUT_BADGE}_png`,
  };
}
