import { App } from '../../../core/App';
import type { Group } from '../../../engine';
import { UIUtils, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroProxy } from '../../HeroProxy';
import { HeroUtils } from '../../HeroUtils';
import { StarRiseView } from './StarRiseView';

/** Raises a general by a star. */
export class HeroDetailsStarView extends withSkin(StarRiseView, 'HeroDetailsStarSkin') {
  protected readonly step = { returnPage: 30104, autoFill: true };
  protected readonly viewIds = { preview: 30155, result: 30110 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTitle.text = App.tr(11101);
    this.labTr1549.text = App.tr(1549);
    this.btn.label = App.tr(1529);
  }

  protected show(): void {
    const { isHighest, hero } = this;
    this.currentState = isHighest ? 'max' : 'normal';
    this.btn.touchEnabled = !isHighest;
    this.btn.setBgGray(isHighest);
    const next = isHighest ? hero.sr : hero.sr + 1;
    this.#showStar(hero.sr, this.labLvB, this.grpStarB);
    this.#showStar(next, this.labLvA, this.grpStarA);
    UIUtils.setObjectVisible(!isHighest, this.btnStarPre);
    for (const group of [this.grpMoldB, this.grpMoldA]) this.showFigure(group);
  }

  #showStar(star: number, level: { textFlow: unknown }, group: Group): void {
    const { levelmax = 0, starnum = 0, staricon = '' } = HeroConfig.hero_star[star] ?? {};
    level.textFlow = App.tr2(15103, levelmax);
    HeroUtils.setImages(group, starnum, staricon);
  }

  protected send(id: number, material: string) {
    return HeroProxy.inst().upstar(id, material);
  }
}
