import { App } from '../../core/App';
import { HeroConfig } from '../../hero/HeroConfig';
import { DialogView, listIn, Row, withSkin } from '../../ui';
import { Rest, type SkillLevelRow } from './types';
import { UnioBossConfig } from './UnioBossConfig';

export class UnioBossSkillIntrItemRenderer extends withSkin(Row<SkillLevelRow>, 'UnioBossSkillIntrItemRendererSkin') {
  protected draw({ level, desc, score }: SkillLevelRow): void {
    this.labelLevel.text = String(level);
    this.labelTip.textFlow = App.tr2(7849, desc, score);
  }
}

/** Shows the effects of all levels of a difficulty skill. */
export class UnioBossSkillLevelTipView extends withSkin(DialogView, 'UnioBossSkillLevelTipViewSkin') {
  protected override readonly dialog = { shade: 'rectBg' };

  override open(skill: number): void {
    super.open();
    const levels = UnioBossConfig.skill[skill] ?? [];
    const { icon = '', name = '', unlock = 0 } = levels[0] ?? {};
    const { rest, lb } = App.UserData.unioBoss;
    this.imgSkill.source = icon;
    this.labelName.text = name;
    this.labelTip.text = App.tr(7822, unlock);
    this.labelTip.visible = this.labelTip.includeInLayout = rest !== Rest.RESTING && (lb?.lv ?? 0) < unlock;
    const list = listIn<SkillLevelRow>(this.scope, this.listSkillLevel, { row: UnioBossSkillIntrItemRenderer });
    list.refreshList(levels);
  }
}

/** Shows the description of one of the boss's own skills. */
export class UnioBossSkillTipView extends withSkin(DialogView, 'UnioBossSkillTipViewSkin') {
  protected override readonly dialog = { shade: 'rectBg' };

  override open(skill: number): void {
    super.open();
    const { icon = '', name = '', desc = '' } = HeroConfig.skill_base[skill] ?? {};
    this.imgSkill.source = icon;
    this.labelSkillName.text = name;
    this.labelTip.textFlow = App.tr3(desc);
  }
}
