import { ask } from '../../../common';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { StringUtils, withSkin } from '../../../ui';
import { sharedLevel } from '../../contributions';
import { HeroConfig } from '../../HeroConfig';
import { HeroProxy } from '../../HeroProxy';
import { talentAt } from '../talents';
import { StarRiseView } from './StarRiseView';

/** Returns the name of an awakened general's degree. */
function degreeName(star: number): string {
  const degree = star - HeroConfig.wakeStar;
  return degree ? App.tr(18605, StringUtils.NumberToChinese(degree)) : App.tr(18604);
}

/** Raises an awakened general by a degree. */
export class HeroDetailsDegreeView extends withSkin(StarRiseView, 'HeroDetailsDegreeViewSkin') {
  protected readonly step = { returnPage: 30172, autoFill: true };
  protected readonly viewIds = { preview: 30173, result: 30174 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTitle.text = App.tr(18603);
    this.btn.label = App.tr(18607);
  }

  protected show(): void {
    const { hero, row } = this;
    const next = this.isHighest ? hero.sr : hero.sr + 1;
    const talent = talentAt(row.added, next, 'desc2');
    this.tips.text = talent ? App.tr(18602, talent) : '';
    this.labelB.text = degreeName(hero.sr);
    this.labelA.text = degreeName(next);
    for (const group of [this.grpMoldB, this.grpMoldA]) this.showFigure(group, row.awakelight);
  }

  protected override confirmStep(proceed: () => void): void {
    const isReady = this.updateBtnRed();
    if (!isReady) ui.toast(App.tr(15111));
    else if (this.#needsWarning()) ask(App.tr(18611), proceed, { horizentalAlign: 'left' });
    else proceed();
  }

  /** Whether to ask first: the step would bring a general outside the boundary to the shared degree, or above it. */
  #needsWarning(): boolean {
    const { active, degree, includes } = sharedLevel();
    const next = this.hero.sr + 1 - HeroConfig.wakeStar;
    return active() && degree() <= next && !includes(this.id);
  }

  protected send(id: number, material: string) {
    return HeroProxy.inst().updegree(id, material);
  }
}
