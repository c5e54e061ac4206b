import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import type { TextRun } from '../../engine';
import type { ProgressBar } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import type { LegionSkillModel } from './LegionSkillModel';
import { LegionSkillProxy } from './LegionSkillProxy';

const CARDS_VIEW = 52306;

export const skills = (): LegionSkillModel => App.UserData.legionSkill;

interface ResearchAction {
  label: number;
  /** Whether the action is free. */
  free: boolean;
  run: () => unknown;
}

/** Returns the action for the current research: completing it, or speeding it up, once for free and then with cards. */
export function researchAction(): ResearchAction {
  const proxy = LegionSkillProxy.inst();
  if (skills().isDone) return { label: 22207, free: true, run: () => proxy.scienceFinishReq() };
  const isFreeSpeedUpUsed = skills().getIsFirst();
  if (isFreeSpeedUpUsed) return { label: 22209, free: false, run: () => App.ViewMgr.open(CARDS_VIEW) };
  return { label: 22208, free: true, run: () => proxy.scienceQuickenReq() };
}

/** Shows the progress of the current research. */
export const showTime = (bar: ProgressBar): void =>
  bar.setTimeKv(skills().getStudyCd(), skills().timeOf(skills().getStudyId()));

/** Returns the bonus of a skill at a level, optionally within a text. */
export function effectOf(id: number, level: number, text?: number): TextRun[] {
  const [plus] = pairs(UnioConfig.legion_legionSkill[id]?.['techplus']);
  return plus ? UnioConfig.attrToStr(plus, text, level, UnioConfig.legion_techType) : [];
}
