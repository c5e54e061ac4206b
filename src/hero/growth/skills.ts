import { splitIds } from '../../core/kv';
import { classes, type Image, ItemRenderer, type Label, parseMarkup } from '../../engine';
import { withSkin } from '../../ui';
import { HeroConfig, type HeroRow } from '../HeroConfig';

interface SkillRow {
  icon: string;
  name: string;
  desc: string;
}

export interface SkillData {
  icon: string;
  bg?: string;
  /** Name, optionally with markup. */
  name?: string;
  /** Picture of the skill type: basic skill or rage skill. */
  type?: string;
  desc?: string;
}

const ICON_BACKGROUND = 'com_img_biaodi_png';
const TYPE_PICTURES = ['wj_fonts_pg_png', 'wj_fonts_nq_png'];

/** Returns a general's basic skill and rage skill. */
export const skillsOf = (row: HeroRow | undefined): (SkillRow | undefined)[] =>
  splitIds(row?.baseskill).map(id => HeroConfig.skill_base[id]);

export const skillIcon = (skill?: SkillRow): SkillData => ({ icon: skill?.icon ?? '', bg: ICON_BACKGROUND });

/** Returns both skills with their descriptions. With `colours`, names are coloured, and icons have a background. */
export const describedSkills = (row: HeroRow | undefined, colours?: readonly string[]): SkillData[] =>
  skillsOf(row).map((skill, index) => ({
    ...(colours ? skillIcon(skill) : { icon: skill?.icon ?? '' }),
    name: colours ? `<font color=${colours[index]}>${skill?.name ?? ''}</font>` : skill?.name,
    type: TYPE_PICTURES[index],
    desc: skill?.desc,
  }));

/** A skill's icon, with its name if there is one. */
export class HeroDetailsSkillItemRenderer extends withSkin(ItemRenderer<SkillData>, 'HeroDetailsSkillItemSkin') {
  protected override dataChanged(): void {
    const { bg = '', icon, name = '' } = this.data;
    this.imgBg.source = bg;
    this.imgIcon.source = icon;
    this.lab.textFlow = parseMarkup(name);
  }
}

/** A skill with its description. The subclasses differ only in their skins. */
abstract class DescribedSkill extends ItemRenderer<SkillData> {
  declare imgBg?: Image;
  declare imgIcon: Image;
  declare imgType: Image;
  declare labName: Label;
  declare labDesc: Label;

  protected override dataChanged(): void {
    const { bg = '', icon, type = '', name = '', desc = '' } = this.data;
    if (this.imgBg) this.imgBg.source = bg;
    this.imgIcon.source = icon;
    this.imgType.source = type;
    this.labName.textFlow = parseMarkup(name);
    this.labDesc.textFlow = parseMarkup(desc);
  }
}

export class HeroInfoSkill2ItemRenderer extends withSkin(DescribedSkill, 'HeroInfoSkill2ItemRendererSkin') {}
export class HeroInfoSkill3ItemRenderer extends withSkin(DescribedSkill, 'HeroInfoSkill3ItemRendererSkin') {}
export class HeroInfoSkill4ItemRenderer extends withSkin(DescribedSkill, 'HeroInfoSkill4ItemRendererSkin') {}

classes.add({
  HeroDetailsSkillItemRenderer,
  HeroInfoSkill2ItemRenderer,
  HeroInfoSkill3ItemRenderer,
  HeroInfoSkill4ItemRenderer,
});
