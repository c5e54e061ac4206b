import { App } from '../../core/App';
import { withSkin } from '../../ui';
import { FightsView } from './FightsView';
import { hall } from './hall';
import { RecordEvent } from './RecordEvent';
import { COLLECTION } from './RecordModel';
import { RecordProxy } from './RecordProxy';

/** The player's own fights, or those that he has collected. */
export class RecordCollectView extends withSkin(FightsView, 'RecordCollectViewSkin') {
  protected get fights() {
    return App.UserData.record.recordInfo.vs ?? [];
  }

  override open(list = COLLECTION): void {
    super.open(list);
    const { VIDEO_VIEW_PERSONAL_RECORDS, VIDEO_VIEW_PERSONAL_COLLECTIONS } = RecordEvent;
    this.scope.on([VIDEO_VIEW_PERSONAL_RECORDS, VIDEO_VIEW_PERSONAL_COLLECTIONS], this.showList, this);
    this.scope.load(() => this.openAgain(this.staly));
  }

  override openAgain(list = COLLECTION): void {
    const collected = list === COLLECTION;
    this.staly = list;
    this.frame!.title = App.tr(collected ? 16201 : 16202);
    this.tip.textFlow = collected ? App.tr2(16223) : [];
    void (collected ? RecordProxy.inst().personalCollectionReq() : RecordProxy.inst().personalRecordReq());
  }

  /** Returns to the hall. */
  override closeSelf(): void {
    hall().openView(0);
    super.closeSelf();
  }
}
