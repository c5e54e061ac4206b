import { App } from '../../core/App';
import { ItemRenderer } from '../../engine';
import { DateUtils, escapeText, withSkin } from '../../ui';
import { FarmEvent } from './FarmEvent';
import { FarmPopup } from './FarmPopup';
import { FarmProxy } from './FarmProxy';
import type { FarmRecord } from './types';

const DATE_FORMAT = 2;
const NO_RECORDS_TEXT = 18259;

/** Returns the text id for who has helped whom (`ht`), and with which trouble (`ho`). */
function textOf({ ht, ho }: FarmRecord): number {
  if (ht === 1) return ho === 1 ? 17917 : 17918;
  return ho === 1 ? 17915 : 17916;
}

export class FarmRecordItemRenderer extends withSkin(ItemRenderer<FarmRecord>, 'FarmBgItemSkin') {
  protected override dataChanged(): void {
    const { t, n } = this.data;
    const [date] = DateUtils.formatByType(t, DATE_FORMAT).split(' ');
    this.lbBg.textFlow = App.tr2(textOf(this.data), date, escapeText(n));
  }
}

/** Popup that shows who has helped whom. */
export class FarmRecordView extends FarmPopup {
  protected override readonly dialog = { title: 17905, closeButtons: ['btn0'] };

  override open(): void {
    super.open();
    Object.assign(this.btn0, { visible: true, horizontalCenter: 0, label: App.tr(17907) });
    this.scope.on(FarmEvent.FARM_LOOK_FARM_REPORT, ({ data }) =>
      this.show(data?.reps ?? [], FarmRecordItemRenderer, NO_RECORDS_TEXT),
    );
    this.scope.load(() => FarmProxy.inst().farmLookReportReq());
  }
}
