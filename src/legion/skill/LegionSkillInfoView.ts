import { payFor } from '../../common';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { DateUtils, DialogView, ItemConfig, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { LegionSkillProxy } from './LegionSkillProxy';
import { effectOf, researchAction, showTime, skills } from './research';

const LEVELS_VIEW = 52305;
const CLOCK_FORMAT = 1;
/** Maximum number of required skills, limited by the text's slots. */
const MAX_REQUIREMENTS = 4;

/** Details of a skill, and research of its next level. */
export class LegionSkillInfoView extends withSkin(DialogView, 'LegionSkillInfoSkin') {
  protected override readonly dialog = { title: 22212 };
  #id = 0;
  /** State of the skin: with a button, with the missing requirements, or without both during another research. */
  protected look = 'action';

  override getCurrentState(): string {
    return this.look;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labStr1.text = App.tr(22213);
    this.labStr.text = App.tr(22218);
    this.labStr2.text = App.tr(22220, '');
    this.labTip.text = App.tr(22233);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    const { LEGION_SCIENCE_STUDY, LEGION_SCIENCE_QUICKEN, LEGION_SCIENCE_FINISH, LEGION_SCIENCE_PUSH } = UnioEvent;
    const events = [LEGION_SCIENCE_STUDY, LEGION_SCIENCE_QUICKEN, LEGION_SCIENCE_FINISH, LEGION_SCIENCE_PUSH];
    this.scope.on([...events, UnioEvent.LEGION_CANCEL_STUDY], this.#draw, this);
    this.scope.on([UnioEvent.LEGION_PUSH, CommEvent.DAOJU_GX], this.#showPrice, this);
    this.scope.every(1000, this.#tick, this);
    this.scope.tap(this.btnLook, () => App.ViewMgr.open(LEVELS_VIEW, id));
    this.scope.tap(this.btnClick, this.#act, this);
    this.#draw();
  }

  #draw(): void {
    const model = skills();
    const level = model.getSkillLv(this.#id);
    const full = model.isFull(this.#id);
    const open = model.canStudy(this.#id);
    const researchId = model.getStudyId();
    const isCurrent = researchId === this.#id;
    const mayAct = open && (isCurrent || !researchId);
    this.look = mayAct ? 'action' : open ? 'busy' : 'locked';
    this.invalidateState();
    this.itemSkill.data = this.#id;
    this.labLv.text = App.tr(22214, level);
    this.labL.textFlow = effectOf(this.#id, level, 22215);
    this.labN.textFlow = effectOf(this.#id, level + 1, 22216);
    this.labN.visible = this.labN.includeInLayout = !full;
    this.labTip.visible = full;
    this.grpQz.visible = !open && !full;
    this.grpCost.visible = this.labTime.visible = open && !researchId;
    this.bar.visible = open && isCurrent;
    this.btnClick.visible = mayAct;
    this.labQz.textFlow = App.tr2(22247, ...this.#requirements);
    this.#showPrice();
    this.#tick();
  }

  /** Required skills for the text, coloured by whether the player has them. */
  get #requirements(): string[] {
    const needed = skills()
      .getLockDate(this.#id)
      .map(need => {
        const name = UnioConfig.legion_legionSkill[need.k]?.['name'];
        return App.tr(skills().isMet(need) ? 22249 : 22248, name, need.v);
      });
    return Array.from({ length: MAX_REQUIREMENTS }, (_, index) => needed[index] ?? '');
  }

  #showPrice(): void {
    const { k, v } = skills().priceOf(this.#id);
    const owned = ItemConfig.getItemCount(k);
    this.imgIcon.source = ItemConfig.getItemIcon(k);
    this.labCost.textFlow = owned < v ? App.tr2(22219, owned, '', v) : App.tr2(22219, '', owned, v);
    this.labTime.text = App.tr(22217, DateUtils.formatByType(skills().timeOf(this.#id) * 1000, CLOCK_FORMAT));
  }

  #tick(): void {
    const researchId = skills().getStudyId();
    if (researchId) showTime(this.bar);
    this.btnClick.label = App.tr(researchId ? researchAction().label : 22232);
  }

  #act(): void {
    if (skills().getStudyId()) researchAction().run();
    else payFor(skills().priceOf(this.#id), { pay: () => LegionSkillProxy.inst().scienceStudyReq(this.#id) });
  }
}
