import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import type { TextRun } from '../../engine';
import type { ProgressBar } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import type { LegionSkillModel } from './LegionSkillModel';
import { LegionSkillProxy } from './LegionSkillProxy';

const CARDS = 52306;

export const skills = (): LegionSkillModel => App.UserData.legionSkill;

interface Deed {
  label: number;
  /** It costs nothing. */
  free: boolean;
  run: () => unknown;
}

/** What can be done about the research on its way: it is taken when it is done, and sped up before, once for nothing. */
export function deed(): Deed {
  const proxy = LegionSkillProxy.inst();
  if (skills().isDone) return { label: 22207, free: true, run: () => proxy.scienceFinishReq() };
  if (skills().getIsFirst()) return { label: 22209, free: false, run: () => App.ViewMgr.open(CARDS) };
  return { label: 22208, free: true, run: () => proxy.scienceQuickenReq() };
}

/** How far the research on its way is. */
export const showTime = (bar: ProgressBar): void =>
  bar.setTimeKv(skills().getStudyCd(), skills().timeOf(skills().getStudyId()));

/** What a skill adds at a level, alone or within a text. */
export function effectOf(id: number, level: number, text?: number): TextRun[] {
  const [plus] = pairs(UnioConfig.legion_legionSkill[id]?.['techplus']);
  return plus ? UnioConfig.attrToStr(plus, text, level, UnioConfig.legion_techType) : [];
}
