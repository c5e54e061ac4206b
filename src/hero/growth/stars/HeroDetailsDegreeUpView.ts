import { App } from '../../../core/App';
import { StringUtils, withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { talentAt } from '../talents';
import { RiseResultView } from './RiseResultView';

/** Popup after an awakened general has gained a degree. */
export class HeroDetailsDegreeUpView extends withSkin(RiseResultView, 'HeroDetailsDegreeUpViewSkin') {
  protected override showHeading({ sr }: Hero): void {
    const degree = sr - HeroConfig.wakeStar;
    this.bit.text = String(degree);
    this.gDegree.visible = degree > 0;
  }

  protected override light({ tid }: Hero): string {
    return HeroConfig.hero_base[tid]?.awakelight ?? '';
  }

  protected talent({ tid, sr }: Hero): string | undefined {
    const words = talentAt(HeroConfig.hero_base[tid]?.added, sr, 'desc2');
    return words && App.tr(18606, StringUtils.NumberToChinese(sr - HeroConfig.wakeStar), words);
  }
}
