import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { FarmConfig } from './FarmConfig';
import { FarmCtrl } from './FarmCtrl';
import { FarmEvent } from './FarmEvent';
import { FarmModel } from './FarmModel';
import { FarmProxy } from './FarmProxy';
import { Field } from './types';

const SYSTEM = 62;
/** Tasks of the day, by their rows in `secretary_base`. */
const UNPLANTED = 11;
const CONVOY_NEWS = 12;

const open = (tab?: number) => App.CtrlMgr.getCtrl(10127)!.openFarmView(tab);

export default defineModule({
  configs: { FarmConfig },
  ctrls: { 10127: FarmCtrl },
  models: { farm: FarmModel },
  loginRequests: { 6021: () => FarmProxy.inst().loadReq() },
  emitAfterLogin: [FarmEvent.FARM_PUSH, FarmEvent.FARM_TRANSPORT_PUSH],
  modes: { [SYSTEM]: () => open() },
  reds: {
    [SYSTEM]: {
      on: [
        FarmEvent.FARM_PLANT,
        FarmEvent.FARM_INVITE_FRIEND,
        FarmEvent.FARM_ENTER_TRANSPORT_GRAIN,
        FarmEvent.FARM_LOOK_ROB_REPORT,
        FarmEvent.FARM_PUSH,
        FarmEvent.FARM_HELP,
        FarmEvent.FARM_GO_TO_HELP,
        FarmEvent.FARM_TRANSPORT_PUSH,
        FarmEvent.FARM_BEAT_BACK,
        FarmEvent.FARM_MANAGE,
        CommEvent.DAOJU_GX,
      ],
      test: () => App.UserData.farm.getRed(),
    },
  },
  dailyReminders: {
    [UNPLANTED]: () => App.UserData.farm.st === Field.EMPTY,
    [CONVOY_NEWS]: () => App.UserData.farm.tr,
  },
  /** The player's field, friends' fields, and the road with convoys. */
  jumps: {
    5201: { run: () => open() },
    5202: { run: () => open(48502) },
    5203: { run: () => open(48503) },
  },
});
