import { ask } from '../../common';
import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { UnioBossConfig } from './UnioBossConfig';
import { UnioBossCtrl } from './UnioBossCtrl';
import { UnioBossEvent } from './UnioBossEvent';
import { UnioBossModel } from './UnioBossModel';
import { UnioBossProxy } from './UnioBossProxy';

const SYSTEM = 38;
/** Type of fights against the boss. */
const FIGHT_TYPE = 10;
const REMINDER = 18;

const boss = (): UnioBossModel => App.UserData.unioBoss;
const open = () => App.CtrlMgr.getCtrl(10062)!.openBossView();

export default defineModule({
  configs: { UnioBossConfig },
  ctrls: { 10062: UnioBossCtrl },
  models: { unioBoss: UnioBossModel },
  loginRequests: { 5410: () => UnioBossProxy.inst().loadReq() },
  emitAfterLogin: [UnioBossEvent.LEGION_BOSS_PUSH],
  reds: {
    [SYSTEM]: { on: [UnioBossEvent.LEGION_RED, UnioBossEvent.LEGION_BOSS_BUYNUM], test: () => boss().getBossRed() },
  },
  modes: { [SYSTEM]: open },
  jumps: { 4301: { run: open } },
  dailyReminders: { [REMINDER]: () => boss().getBossRed() },
  attackLineUps: { [FIGHT_TYPE]: () => boss().ar },
  layoutRules: {
    [FIGHT_TYPE]: {
      store(lineUp) {
        boss().unioBossInfo.ar = lineUp;
      },
      refuses(_, leave) {
        if (boss().isPush) ask(App.tr(7850), leave, { single: true });
        return boss().isPush;
      },
    },
  },
  legionViews: [43500, 43501, 43502, 43503, 43504, 43505],
});
