import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { type Button, withSkin } from '../../ui';

const LEGIONS_VIEW = 30928;
const WINS_VIEW = 30931;
const CHOSEN = 'gq_btn_spfjan_png';
const OTHER = 'gq_btn_gqfjan_png';

/** The two leaderboards: legions, and players with the most victories. */
export class UnioBattleRankMainView extends withSkin(BaseUiView, 'UnioBattleRankMainViewSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnRank.label = App.tr(7361);
    this.btnWin.label = App.tr(7362);
  }

  override open(): void {
    super.open();
    const boards: [number, Button][] = [
      [LEGIONS_VIEW, this.btnRank],
      [WINS_VIEW, this.btnWin],
    ];
    const choose = (board: number) => {
      for (const [view, button] of boards) {
        button.bgStr = view === board ? CHOSEN : OTHER;
        if (view !== board) App.ViewMgr.close(view);
      }
      App.ViewMgr.open(board);
    };
    for (const [view, button] of boards) this.scope.tap(button, () => choose(view));
    this.scope.onEnd(() => {
      for (const [view] of boards) App.ViewMgr.close(view);
    });
    choose(LEGIONS_VIEW);
  }
}
