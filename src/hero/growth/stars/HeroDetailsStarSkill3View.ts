import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { DialogView, withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { describedSkills } from '../skills';
import { showTalents } from '../talents';

const COLOURS = { open: ['#EFF0E3', '#EF7920'], locked: ['#AAAAAA', '#AAAAAA'] } as const;

/** Shows the skills and talents of any general. */
export class HeroDetailsStarSkill3View extends withSkin(DialogView, 'HeroDetailsStarSkill3Skin', 'release_heroskill') {
  protected override readonly dialog = { shade: 'bg' };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title1.textFlow = App.tr2(7941);
    this.title2.textFlow = App.tr2(7940);
    this.tips.text = App.tr(1304);
  }

  override open({ tid, sg, sr }: Pick<Hero, 'tid' | 'sg' | 'sr'>): void {
    super.open();
    const row = HeroConfig.hero_base[tid];
    showTalents([this.lab1, this.lab2], row, { sg, sr }, COLOURS);
    for (const [index, skill] of describedSkills(row).entries()) [this.skill1, this.skill2][index]!.data = skill;
  }

  override close(): void {
    super.close();
    // The tutorial may continue after this popup.
    ui.notifyPopupClosed();
  }
}
