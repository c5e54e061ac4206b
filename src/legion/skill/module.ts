import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { systemCanOpen } from '../../core/gates';
import { defineModule } from '../../core/module';
import { UnioEvent } from '../UnioEvent';
import { LegionSkillModel } from './LegionSkillModel';
import { LegionSkillProxy } from './LegionSkillProxy';

const TREES_VIEW = 52300;
const FINISHED_REMINDER = 34;
const SYSTEM = 77;

const skills = (): LegionSkillModel => App.UserData.legionSkill;
const isRed = (): boolean => systemCanOpen(SYSTEM, false) && skills().getSkillRed();

export default defineModule({
  models: { legionSkill: LegionSkillModel },
  emitAfterLogin: [UnioEvent.LEGION_SCIENCE_PUSH],
  legionParts: { sr: news => LegionSkillProxy.inst().sciencePart(news) },
  legionViews: [TREES_VIEW, 52303, 52304, 52305, 52306],
  reds: {
    legionSkill: { on: [UnioEvent.LEFION_RED, CommEvent.DAOJU_GX], test: isRed },
    legionSkillHelp: { on: [UnioEvent.LEFION_RED], test: () => skills().getSkillHelpRed() },
  },
  jumps: { 1509: { run: () => App.CtrlMgr.getCtrl(10016)?.openUnioCorrelation(TREES_VIEW) } },
  dailyReminders: { [FINISHED_REMINDER]: () => skills().isDone },
});
