import { App } from '../../core/App';
import { DialogView, listIn, Row, UIUtils, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { effectOf, skills } from './research';

const REACHED = 0xffffff;
const NOT_REACHED = 0x666666;

/** Bonus of a skill's level. Levels that are not reached are grey. */
export class LegionSkillLvInfoItemRenderer extends withSkin(
  Row<{ id: number; level: number }>,
  'LegionSkillLvInfoItemSkin',
) {
  protected draw({ id, level }: { id: number; level: number }): void {
    const reached = level <= skills().getSkillLv(id);
    this.labLv.text = App.tr(22211, level);
    this.labAttr.textFlow = effectOf(id, level);
    this.labLv.textColor = this.labAttr.textColor = reached ? REACHED : NOT_REACHED;
    this.imgReached.visible = reached;
    UIUtils.setGrayFilter(this.grpItem, !reached);
  }
}

export class LegionSkillLvInfoView extends withSkin(DialogView, 'LegionSkillLvInfoSkin') {
  protected override readonly dialog = { shade: 'rectBg' };

  override open(id: number): void {
    super.open();
    const { name, icon, lvlimit } = UnioConfig.legion_legionSkill[id]!;
    this.labName.text = name;
    this.imgIcon.source = icon;
    const levels = Array.from({ length: lvlimit }, (_, index) => ({ id, level: index + 1 }));
    const list = listIn(this.scope, this.list, { row: LegionSkillLvInfoItemRenderer });
    list.refreshList(levels);
  }
}
