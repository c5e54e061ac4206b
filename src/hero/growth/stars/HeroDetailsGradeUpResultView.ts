import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { StringUtils, withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { maxRankAt, RANK_MARKS } from '../rank';
import { talentAt } from '../talents';
import { RiseResultView } from './RiseResultView';
import type { Marks } from './rise';

/** Popup after a rank up. */
export class HeroDetailsGradeUpResultView extends withSkin(RiseResultView, 'HeroDetailsStarUpResultSkin') {
  protected override showHeading(): void {
    this.imgTitle.source = 'gq_img_jjcg2_png';
    this.imgIcon.visible = false;
  }

  protected override marks({ sg, sr }: Hero): Marks {
    return { count: maxRankAt(sr), lit: sg, ...RANK_MARKS };
  }

  protected talent({ tid, sg }: Hero): string | undefined {
    const words = talentAt(HeroConfig.hero_base[tid]?.ranktalent, sg);
    return words && App.tr(1558, StringUtils.NumberToChinese(sg), words);
  }

  override close(): void {
    super.close();
    // The tutorial may continue after this popup.
    ui.notifyPopupClosed();
  }
}
