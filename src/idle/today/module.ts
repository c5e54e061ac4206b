import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { PlayOpenConfig } from './PlayOpenConfig';
import { PlayOpenConst } from './PlayOpenConst';
import { PlayOpenModel } from './PlayOpenModel';

export default defineModule({
  configs: { PlayOpenConfig },
  models: { playOpen: PlayOpenModel },
  onTaskFlags: flags => App.UserData.playOpen.changePtRed(flags),
  emitAfterLogin: [PlayOpenConst.PLAYOPEN_CHANGE_STATE],
});
