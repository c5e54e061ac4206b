import { Row, withSkin } from '../../ui';

const CLOUDS = 'mx_mc_cj_yun';

/** Animated clouds. */
export class HeroDetailsTxItemRenderer extends withSkin(Row, 'HeroDetailsTxItemSkin') {
  protected draw(): void {
    for (const group of [this.gCloud1, this.gCloud2]) this.scope.clip(group, CLOUDS);
  }
}
