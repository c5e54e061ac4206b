import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { withSkin } from '../../ui';
import { HeroConfig } from '../HeroConfig';
import { HeroConst } from '../HeroConst';
import { heroDataOf } from './heroData';
import { skillsOf } from './skills';

/** Panel with both skills of a general. */
export class HeroDetailsSkillView extends withSkin(BaseUiView, 'HeroDetailsSkillSkin') {
  override open(id: number, type: number = HeroConst.Details): void {
    super.open();
    this.lab1.text = App.tr(2353);
    this.lab2.text = App.tr(2354);
    const skills = skillsOf(HeroConfig.hero_base[heroDataOf(type, id).tid]);
    const parts = [
      [this.icon1, this.labName1, this.labDesc1],
      [this.icon2, this.labName2, this.labDesc2],
    ] as const;
    for (const [index, [icon, name, desc]] of parts.entries()) {
      icon.source = skills[index]?.icon ?? '';
      name.text = skills[index]?.name ?? '';
      desc.text = skills[index]?.desc ?? '';
    }
  }
}
