import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { NewSystemOpenConst } from './NewSystemOpenConst';
import { NewSystemOpenCtrl } from './NewSystemOpenCtrl';
import { NewSystemOpenModel } from './NewSystemOpenModel';
import { NewSystemOpenProxy } from './NewSystemOpenProxy';

export default defineModule({
  ctrls: { 10092: NewSystemOpenCtrl },
  models: { newSystemOpen: NewSystemOpenModel },
  loginRequests: { 5761: () => NewSystemOpenProxy.inst().openLoadData() },
  reds: {
    newSystemOpen: {
      on: [NewSystemOpenConst.NEWSYSTEMOPEN_DATA_UPDATE, AvatarEvent.LVCHANGE],
      test: () => App.UserData.newSystemOpen.getRed(),
    },
  },
});
