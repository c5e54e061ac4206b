import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { RecordCtrl } from './RecordCtrl';
import { RecordEvent } from './RecordEvent';
import { RecordModel } from './RecordModel';
import { RecordProxy } from './RecordProxy';

export default defineModule({
  ctrls: { 10116: RecordCtrl },
  models: { record: RecordModel },
  loginRequests: { 5881: () => RecordProxy.inst().loadReq() },
  reds: {
    58: { on: [RecordEvent.VIDEO_LIKE, RecordEvent.VIDEO_PUSH], test: () => App.UserData.record.getRed1() },
  },
});
