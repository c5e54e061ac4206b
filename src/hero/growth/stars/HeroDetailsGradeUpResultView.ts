import { App } from '../../../core/App';
import { screen } from '../../../core/screen';
import { StringUtils, wearing } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { talentAt } from '../talents';
import { RiseResultView } from './RiseResultView';
import type { Marks } from './rise';

/** A general has risen in rank. */
export class HeroDetailsGradeUpResultView extends wearing(RiseResultView, 'HeroDetailsStarUpResultSkin') {
  protected override celebrate(): void {
    this.imgTitle.source = 'gq_img_jjcg2_png';
    this.imgIcon.visible = false;
  }

  protected override marks({ sg, sr }: Hero): Marks {
    const count = HeroConfig.hero_star[sr]?.rankmax ?? 1;
    return { count, lit: sg, on: 'com_img_wuhaa_png', off: 'com_img_wuhbb_png' };
  }

  protected talent({ tid, sg }: Hero): string | undefined {
    const words = talentAt(HeroConfig.hero_base[tid]!.ranktalent, sg);
    return words && App.tr(1558, StringUtils.NumberToChinese(sg), words);
  }

  override close(): void {
    super.close();
    screen.seen();
  }
}
