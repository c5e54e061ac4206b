import { App } from '../core/App';
import type { Jump } from '../core/contributions';
import { defineModule } from '../core/module';
import { UnioConfig } from './UnioConfig';
import { UnioCtrl } from './UnioCtrl';
import { UnioEvent } from './UnioEvent';
import { UnioModel } from './UnioModel';
import { UnioProxy } from './UnioProxy';

/** Currencies in the legion's record: the player's contribution, and the legion's experience. */
const CONTRIBUTION = 8;
const EXPERIENCE = 19;
/** Condition type of the unlock table: the level of the player's legion. */
const LEGION_LEVEL = 3;

const ctrl = (): UnioCtrl => App.CtrlMgr.getCtrl(10016)!;
const jumpTo = (run: Jump['run']): Jump => ({ run });

export default defineModule({
  configs: { UnioConfig },
  ctrls: { 10016: UnioCtrl },
  models: { unio: UnioModel },
  loginRequests: { 5351: () => UnioProxy.inst().loadReq() },
  emitAfterLogin: [UnioEvent.LEGION_PUSH],
  reds: {
    legion: { on: [UnioEvent.LEFION_RED], test: () => App.UserData.unio.judgeUnioRed() },
    legionApply: { on: [UnioEvent.LEFION_RED], test: () => App.UserData.unio.unioShenQingRed() },
  },
  progress: { [LEGION_LEVEL]: () => App.UserData.unio.getLegion()?.lv ?? 0 },
  holdings: [
    { from: CONTRIBUTION, to: CONTRIBUTION, count: () => App.UserData.unio.getMc() },
    { from: EXPERIENCE, to: EXPERIENCE, count: () => App.UserData.unio.getLegion()?.e ?? 0 },
  ],
  jumps: {
    1500: jumpTo((...args) => ctrl().openCreateUnio(...args)),
    1501: jumpTo((...args) => ctrl().openUnioList(...args)),
    1502: jumpTo((...args) => ctrl().openUnioView(...args)),
  },
  foundLegion: () => ctrl().openCreateUnio(),
  legionCard: id => ctrl().openUnioInfo(id),
  legionViews: [30900, 30907, 30905, 30903, 30909, 30908, 30904, 30906],
});
