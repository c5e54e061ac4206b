import { withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroDetailsDegreePreItemRenderer, type Preview, StarPreView } from './StarPreView';

/** Previews all degrees after the awakening, including those the general cannot reach. */
export class HeroDetailsDegreePreView extends withSkin(StarPreView, 'HeroDetailsDegreePreViewSkin') {
  protected readonly row = HeroDetailsDegreePreItemRenderer;
  protected readonly preview: Preview = {
    shows: star => star >= HeroConfig.wakeStar,
    bg: () => 'com_btn_wuj3_png',
    badge: target => `wuj_fonts_jx${target - HeroConfig.wakeStar}_png`,
  };
}
