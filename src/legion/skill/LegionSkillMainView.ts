import type { Group } from '../../engine';
import { TabWindow, withSkin } from '../../ui';
import { LegionSkillProxy } from './LegionSkillProxy';

const FIRST_TREE_VIEW = 52301;

/** Window with the two trees of the legion's skills. */
export class LegionSkillMainView extends withSkin(TabWindow, 'LegionSkillMainSkin') {
  protected override readonly dialog = { title: 22201 };
  protected readonly tabs = [
    { view: FIRST_TREE_VIEW, cls: 'LegionSkillJTView', text: 22202 },
    { view: 52302, cls: 'LegionSkillNWView', text: 22203 },
  ];

  override getContainer(): Group {
    return this.cTgp;
  }

  override open(tab = FIRST_TREE_VIEW, ...args: unknown[]): void {
    super.open(tab, ...args);
    this.scope.load(() => LegionSkillProxy.inst().scienceMsReq());
  }
}
