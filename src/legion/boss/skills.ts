import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import { ui } from '../../core/ui';
import type { Group } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { listIn, Row, withSkin } from '../../ui';
import { UnioBossSkillType } from './types';
import { UnioBossConfig } from './UnioBossConfig';
import type { UnioBossModel } from './UnioBossModel';
import { UnioBossProxy } from './UnioBossProxy';

const SKILL_LEVELS = 43503;
const DESCRIPTION = 43504;

const boss = (): UnioBossModel => App.UserData.unioBoss;

interface SkillIcon {
  skillId: number;
  /** A `UnioBossSkillType`. */
  type: number;
}

/** Icon of a skill. A tap opens its description. */
export class UnioBossSkillItemRenderer extends withSkin(Row<SkillIcon>, 'UnioBossSkillItemRendererSkin') {
  protected draw({ skillId, type }: SkillIcon): void {
    const isOwn = type === UnioBossSkillType.CORE;
    const { icon = '' } = (isOwn ? HeroConfig.skill_base[skillId] : UnioBossConfig.skill[skillId]?.[0]) ?? {};
    this.imgSkill.source = icon;
    this.scope.tap(
      this,
      () => void (isOwn ? App.ViewMgr.open(DESCRIPTION, skillId) : App.ViewMgr.open(SKILL_LEVELS, skillId)),
    );
  }
}

/** Number of icons in a row. */
const ACROSS = 5;
const ICON_SIZE = 68;
const GAP = 16;

/** Fills a group with icons of skills. The group is only as wide as its content, so that it can be centred. */
export function showSkills(scope: Scope, group: Group, skills: number[], type: number): void {
  const grid = { requestedColumnCount: ACROSS, horizontalGap: GAP, verticalGap: 12 };
  group.width = Math.min(skills.length, ACROSS) * (ICON_SIZE + GAP) - GAP;
  const list = listIn<SkillIcon>(scope, group, { row: UnioBossSkillItemRenderer, grid });
  list.refreshList(skills.map(skillId => ({ skillId, type })));
}

/** A difficulty skill, whose level the legion's members choose. */
export class UnioBossSkillLevelItemRenderer extends withSkin(Row<number>, 'UnioBossSkillLevelItemRendererSkin') {
  protected draw(skill: number): void {
    const levels = UnioBossConfig.skill[skill] ?? [];
    const { icon = '', name = '', unlock = 0 } = levels[0] ?? {};
    const level = boss().getSkillLevel(skill);
    const isOpen = (boss().lb?.lv ?? 0) > unlock;
    this.imgSkill.source = icon;
    this.labelName.text = name;
    this.labelLevel.text = `${level}/${levels.length}`;
    for (const part of [this.labelName, this.labelLevel, this.btnAdd, this.btnReduce]) part.visible = isOpen;
    this.labelUnLock.visible = !isOpen;
    this.labelUnLock.text = App.tr(7822, unlock);
    this.scope.tap(this.imgSkill, () => void App.ViewMgr.open(SKILL_LEVELS, skill));
    this.scope.tap(this.btnAdd, () => this.#set(skill, level + 1, level < levels.length, 7834));
    this.scope.tap(this.btnReduce, () => this.#set(skill, level - 1, level > 0, 7835));
  }

  #set(skill: number, level: number, isAllowed: boolean, refusal: number): void {
    if (isAllowed) void UnioBossProxy.inst().legionBossSetSkillReq(skill, level);
    else ui.toast(App.tr(refusal));
  }
}
