import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { escapeText, listIn, Row, TabWindow, withSkin } from '../../ui';
import { changbanpo, replay } from './mode';
import type { Report } from './types';

/** Text ids by type of object: powder, whirlwind or chest. */
const OBJECT_TEXTS: Record<number, number> = { 1: 9377, 2: 9378, 3: 9379 };

function textOf({ win, fill1 = '', fill2 = '', tid = 0 }: Report) {
  // In a report about a fight, `win` says which of the two players has won it.
  const [first, second] = [escapeText(fill1), escapeText(fill2)];
  if (win === 1) return App.tr2(9350, first, second);
  if (win === 2) return App.tr2(9350, second, first);
  return OBJECT_TEXTS[tid] ? App.tr2(OBJECT_TEXTS[tid], first) : [{ text: fill1 }];
}

export class ChangbanpoReportItem extends withSkin(Row<Report>, 'ChangbanpoReportItemSkin') {
  protected draw(report: Report): void {
    const { rid } = report;
    this.lbReport.textFlow = textOf(report);
    this.btnLook.label = App.tr(9349);
    this.btnLook.visible = Boolean(rid);
    this.scope.tap(this.btnLook, () => rid && void replay(rid));
  }
}

/** Reports of the battle, either about all players or only about the player. */
abstract class ReportTab extends withSkin(BaseUiView, 'ChangbanpoReportSkin') {
  /** `acvos` has the reports about all players, `mcvos` those about the player. */
  protected abstract readonly list: 'acvos' | 'mcvos';

  override open(): void {
    super.open();
    this.lbNull.text = App.tr(9396);
    const list = listIn<Report>(this.scope, this.listGrp, { row: ChangbanpoReportItem });
    let shown: readonly Report[] | undefined;
    changbanpo.follow(this.scope, () => {
      const reports = changbanpo.data[this.list];
      // During the battle, the record changes all the time, so only a new list is drawn.
      if (reports === shown) return;
      shown = reports;
      list.refreshList(reports);
      this.grpNull.visible = !reports.length;
    });
    this.scope.load(() => changbanpo.proxy.reports(this.list === 'acvos'));
  }
}

export class ChangbanpoReportAllView extends ReportTab {
  protected readonly list = 'acvos';
}

export class ChangbanpoReportSelfView extends ReportTab {
  protected readonly list = 'mcvos';
}

export class ChangbanpoReportMainView extends withSkin(TabWindow, 'ChangbanpoRewardMainSkin') {
  protected override readonly dialog = { title: 9346 };
  protected readonly tabs = [
    { view: 45010, cls: 'ChangbanpoReportAllView', text: 9347 },
    { view: 45011, cls: 'ChangbanpoReportSelfView', text: 9348 },
  ];
}
