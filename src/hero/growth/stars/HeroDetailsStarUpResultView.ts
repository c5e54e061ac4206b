import { App } from '../../../core/App';
import { withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { RiseResultView } from './RiseResultView';
import { type Change, type Marks, starMarks, starTalent } from './rise';

/** Popup after a general has gained a star. */
export class HeroDetailsStarUpResultView extends withSkin(RiseResultView, 'HeroDetailsStarUpResultSkin') {
  protected override showHeading({ sr }: Hero): void {
    this.imgTitle.source = 'gq_font_sxcg_png';
    // The icon of heirlooms (`artifact`), which the general can wear from this star.
    this.imgIcon.visible = sr === HeroConfig.artifactStar;
    this.imgBg2.visible ||= this.imgIcon.visible;
  }

  protected override marks({ sr }: Hero): Marks {
    return starMarks(sr);
  }

  protected talent({ tid, sr }: Hero): string | undefined {
    return starTalent(tid, sr);
  }

  protected override hasOldValues({ sr }: Hero): boolean {
    return sr > 1;
  }

  protected override additionalRows({ sr }: Hero): Change[] {
    const maxLevelText = (star: number) => App.tr(1590, HeroConfig.hero_star[star]?.levelmax ?? 0);
    return [{ name: App.tr(1589), old: maxLevelText(sr - 1), new: maxLevelText(sr) }];
  }
}
