import { ask, explain } from '../../common';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { RadioButton, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { LegionSkillProxy } from './LegionSkillProxy';
import { researchAction, showTime, skills } from './research';
import { LegionSkillItemRenderer } from './SkillCard';

const GROUP_BUTTON = {
  width: 128,
  height: 52,
  group: 'skillGroup',
  labelColorUp: 0xfffaef,
  labelColorDown: 0xfffaef,
};

/** Base of the two trees. Shows one group of skills, and the current research. */
abstract class SkillTreeView extends withSkin(BaseUiView, 'LegionSkillSkin') {
  /** Number of this tree in the table of groups. */
  protected abstract readonly page: number;
  /** The group that is selected at first. */
  protected abstract readonly first: number;
  #group = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labNull.textFlow = App.tr2(22204);
    this.labStr.text = App.tr(22210);
  }

  override open(): void {
    super.open();
    const { LEGION_SCIENCE_STUDY, LEGION_SCIENCE_QUICKEN, LEGION_CANCEL_STUDY } = UnioEvent;
    this.scope.on([LEGION_SCIENCE_STUDY, LEGION_SCIENCE_QUICKEN, LEGION_CANCEL_STUDY], this.#showResearch, this);
    this.scope.on([UnioEvent.LEGION_SCIENCE_FINISH, UnioEvent.LEGION_SCIENCE_PUSH], this.#draw, this);
    this.scope.every(1000, this.#showResearch, this);
    this.scope.tap(this.btnClick, () => researchAction().run());
    this.scope.tap(this.btnRemove, this.#giveUp, this);
    this.scope.tap(this.btnHelp, () => explain(App.tr(22244), App.tr(22245)));
    this.#showGroups();
    this.#choose(this.first);
  }

  #showGroups(): void {
    this.btnList.removeChildren();
    for (const { page, group, groupname } of Object.values(UnioConfig.legion_legionSkillGroup)) {
      if (page !== this.page) continue;
      const button = Object.assign(new RadioButton(), GROUP_BUTTON, { label: groupname, value: group });
      this.btnList.addChild(button);
      button.selected = group === this.first;
      this.scope.tap(button, () => this.#choose(group));
    }
  }

  #choose(group: number): void {
    this.#group = group;
    this.content.stopAnimation();
    this.grpItem.scrollV = 0;
    this.#draw();
  }

  #draw(): void {
    this.grpItem.removeChildren();
    const ids = [...(UnioConfig.skillData.get(this.#group)?.keys() ?? [])].sort((a, b) => a - b);
    for (const id of ids) this.grpItem.addChild(Object.assign(new LegionSkillItemRenderer(), { data: id }));
    this.#showResearch();
  }

  #showResearch(): void {
    const researchId = skills().getStudyId();
    this.grpStudy.visible = Boolean(researchId);
    this.labNull.visible = !researchId;
    if (!researchId) return;
    const { label, free } = researchAction();
    this.labName.text = App.tr(22206, UnioConfig.legion_legionSkill[researchId]?.['name']);
    showTime(this.bar);
    this.btnClick.label = App.tr(label);
    this.btnClick.setRedPoint(free);
    this.btnRemove.visible = !skills().isDone;
  }

  #giveUp(): void {
    const waitMs = skills().getClCd();
    if (!skills().getStudyId()) ui.toast(App.tr(22231));
    else if (waitMs > 0) ui.toast(App.tr(22230, Math.ceil(waitMs / 1000)));
    else
      ask(App.tr(22251), () => {
        // The research may end before the player confirms. Then it is not cancelled.
        if (skills().getStudyCd() > 0) void LegionSkillProxy.inst().scienceCancelStudyReq();
        else ui.toast(App.tr(22231));
      });
  }
}

/** Military skills. */
export class LegionSkillJTView extends SkillTreeView {
  protected readonly page = 1;
  protected readonly first = 1;
}

/** Skills of internal affairs. */
export class LegionSkillNWView extends SkillTreeView {
  protected readonly page = 2;
  protected readonly first = 6;
}
