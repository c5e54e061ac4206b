import type { MeetingPlace } from '../../common';
import { App } from '../../core/App';
import { DialogView, withSkin } from '../../ui';
import { ChatNewProxy } from './ChatNewProxy';
import type { PlayerCard } from './ChatRolePreviewView';

/** Reports another player to the operators of the game. */
export class ChatReportView extends withSkin(DialogView, 'ChatReportSkin') {
  protected override readonly dialog = { shade: 'bg' };

  get #causeButtons() {
    return [this.reason1, this.reason2, this.reason3, this.reason4, this.reason5];
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title.text = App.tr(1087);
    this.reason.text = App.tr(1090);
    this.#causeButtons.forEach((cause, index) => {
      cause.label = App.tr(1091 + index);
    });
    this.desc.text = App.tr(1096);
    this.btnReport.label = App.tr(1097);
    this.editText.multiline = true;
  }

  override open({ id, n, sn }: PlayerCard, metAt: MeetingPlace = {}): void {
    super.open();
    this.reason1.selected = true;
    this.aname.text = App.tr(1088, n);
    this.aserver.text = App.tr(1089, sn);
    this.scope.tap(this.btnReport, () => {
      const cause = this.#causeButtons.findIndex(({ selected }) => selected) + 1;
      void ChatNewProxy.inst().chatReportReq(id, cause, this.editText.text, metAt);
    });
  }
}
