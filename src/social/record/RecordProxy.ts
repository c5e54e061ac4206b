import type { FightReport } from '../../battle/report';
import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import { FIGHT_STATISTICS } from '../../core/views/screens';
import { RecordEvent } from './RecordEvent';
import type { Change, Fight, RecordInfo, RecordModel } from './RecordModel';

const record = (): RecordModel => App.UserData.record;
const merge = (change: Change): void => record().Updata(change);
const fight = (sy: number, fid: number | string) => ({ sy, fid });

export class RecordProxy extends BaseProxy {
  override pushes = {
    5887: unlessRefused((change: Change) => {
      merge(change);
      App.EventMgr.event(RecordEvent.VIDEO_PUSH);
    }),
  };

  loadReq = this.loginRequest(5881, (body: RecordInfo) => record().initRecordData(body));

  personalRecordReq = this.request(5882, () => ({}), {
    lock: 'reads',
    store: ({ vs }: { vs?: Fight[] }) => record().personalRecord(vs),
    event: RecordEvent.VIDEO_VIEW_PERSONAL_RECORDS,
  });

  personalCollectionReq = this.request(5883, () => ({}), {
    lock: 'reads',
    store: ({ vs }: { vs?: Fight[] }) => record().personalRecord(vs),
    event: RecordEvent.VIDEO_VIEW_PERSONAL_COLLECTIONS,
  });

  styleRecordReq = this.request(5884, (sy: number) => ({ sy }), {
    lock: 'reads',
    store: ({ vs }: { vs?: Fight[] }) => record().styleRecord(vs),
    event: RecordEvent.VIDEO_VIEW_STYLE_RECORD,
  });

  likeReq = this.request(5885, fight, { lock: 'row', store: merge, gains: 'ob', event: RecordEvent.VIDEO_LIKE });
  collectReq = this.request(5886, fight, { lock: 'row', store: merge, event: RecordEvent.VIDEO_COLLECT });

  /** Opens the statistics of a stored fight. */
  statisticsReq = this.request(2459, (rid: number | string, ty: number = 0) => ({ rid, ty }), {
    opens: ({ fr }: { fr?: FightReport }) => fr && App.ViewMgr.open(FIGHT_STATISTICS, fr),
  });
}
