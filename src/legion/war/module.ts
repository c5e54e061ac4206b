import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import type { UnioCtrl } from '../UnioCtrl';
import { UnioEvent } from '../UnioEvent';
import { Phase } from './types';
import { UnioBattleModel } from './UnioBattleModel';
import { UnioBattleProxy } from './UnioBattleProxy';

const SYSTEM = 37;
const SIGN_UP_REMINDER = 24;
const WAR_VIEW = 30920;

const ctrl = (): UnioCtrl => App.CtrlMgr.getCtrl(10016)!;
const war = (): UnioBattleModel => App.UserData.unioBattle;
const joined = (): boolean => Boolean(war().unioBattleInfo?.sg);
const canJoin = (): boolean => war().st === Phase.SIGN_UP && !joined();

export default defineModule({
  models: { unioBattle: UnioBattleModel },
  loginRequests: { 5641: () => UnioBattleProxy.inst().crossLegionLoadStateReq() },
  emitAfterLogin: [UnioEvent.CROSS_LEGION_LOAD_DATA, UnioEvent.CROSS_LEGION_STATE_PUSH],
  reds: { legionWar: { on: [UnioEvent.LEFION_RED], test: () => war().battleRed() } },
  modes: { [SYSTEM]: () => ctrl().openBattleView() },
  jumps: { 4201: { run: () => ctrl().openUnioCorrelation(WAR_VIEW, true) } },
  dailyReminders: { [SIGN_UP_REMINDER]: canJoin },
  timedModes: {
    [SYSTEM]: {
      running: () => (war().st ?? 0) > Phase.REST && war().unioBattleInfo && war().unioBattleInfo?.fin !== 1,
      isAnnounced: canJoin,
    },
  },
  legionWar: { exists: () => war().st !== Phase.CLOSED, joined },
  legionViews: [WAR_VIEW, 30921, 30922, 30923, 30926],
});
