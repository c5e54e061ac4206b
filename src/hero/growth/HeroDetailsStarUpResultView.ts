import { App } from '../../core/App';
import { StringUtils, wearing } from '../../ui';
import type { Hero } from '../Hero';
import { HeroConfig } from '../HeroConfig';
import { type Change, type Marks, RiseResultView } from './RiseResultView';
import { talentAt } from './talents';

/** A general has risen a star. */
export class HeroDetailsStarUpResultView extends wearing(RiseResultView, 'HeroDetailsStarUpResultSkin') {
  protected override celebrate({ sr }: Hero): void {
    this.imgTitle.source = 'gq_font_sxcg_png';
    this.imgIcon.visible = sr === HeroConfig.artifactStar;
    this.imgBg2.visible ||= this.imgIcon.visible;
  }

  protected override marks({ sr }: Hero): Marks {
    const { starnum = 0, staricon = '' } = HeroConfig.hero_star[sr] ?? {};
    return { count: starnum, lit: starnum, on: staricon, off: staricon, grey: true };
  }

  protected talent({ tid, sr }: Hero): string | undefined {
    const words = talentAt(HeroConfig.hero_base[tid]!.startalent, sr);
    return words && App.tr(1588, StringUtils.NumberToChinese(sr), words);
  }

  protected override compares({ sr }: Hero): boolean {
    return sr > 1;
  }

  protected override more({ sr }: Hero): Change[] {
    const most = (star: number) => App.tr(1590, HeroConfig.hero_star[star]?.levelmax ?? 0);
    return [{ name: App.tr(1589), old: most(sr - 1), new: most(sr) }];
  }
}
