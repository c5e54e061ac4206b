import { App } from '../core/App';
import { defineModule } from '../core/module';
import { CITY } from '../core/views/screens';
import { CityCtrl } from './CityCtrl';
import { loadOutskirts } from './Ground';

export default defineModule({
  ctrls: { 10002: CityCtrl },
  prepare: loadOutskirts,
  jumps: {
    100: { run: () => App.CtrlMgr.getCtrl(10002)?.toField() },
    200: { scene: CITY },
  },
});
