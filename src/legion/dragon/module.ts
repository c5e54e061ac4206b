import { App } from '../../core/App';
import { systemCanOpen } from '../../core/gates';
import { defineModule } from '../../core/module';
import { LEGION_DUNGEON } from '../../core/views/screens';
import { UnioEvent } from '../UnioEvent';
import { UnioDragonModel } from './UnioDragonModel';

const PREVIEW = 30918;
const REMINDER = 8;
const SYSTEM = 34;

const isRed = (): boolean => systemCanOpen(SYSTEM, false) && App.UserData.unioDragon.unioDragonRed();

export default defineModule({
  models: { unioDragon: UnioDragonModel },
  emitAfterLogin: [UnioEvent.LEGION_DRAGON_UPDATE],
  reds: { legionDragon: { on: [UnioEvent.LEFION_RED], test: isRed } },
  dailyReminders: { [REMINDER]: isRed },
  jumps: { 1507: { run: () => App.CtrlMgr.getCtrl(10016)?.openUnioCorrelation(LEGION_DUNGEON, true) } },
  legionViews: [LEGION_DUNGEON, PREVIEW],
});
