import { RankType } from '../common/boards/RankType';
import { App } from '../core/App';
import type { GameEvent } from '../core/EventMgr';
import { ui } from '../core/ui';
import { RANKINGS_WINDOW } from '../core/views/screens';
import { DateUtils, DialogView, withSkin } from '../ui';
import { leaveLegion, requireRight } from './rights';
import { LimitsType } from './types';
import type { UnioCtrl } from './UnioCtrl';
import { UnioEvent } from './UnioEvent';
import { UnioProxy } from './UnioProxy';

const ctrl = (): UnioCtrl => App.CtrlMgr.getCtrl(10016)!;

/** Actions of the officers, and leaving the legion. */
export class UnioManangeView extends withSkin(DialogView, 'UnioManangeSkin') {
  protected override readonly dialog = { title: 2114 };

  override getCurrentState(): string {
    return 'n2';
  }

  override open(): void {
    super.open();
    requireRight(this.scope, LimitsType.APPLY, 2175, this.btnApply);
    requireRight(this.scope, LimitsType.SETSHIYAN, 2176, this.btnEnterUnioSet);
    requireRight(this.scope, LimitsType.SETNAME, 2176, this.btnUnioChangeName);
    const mayRecruit = requireRight(this.scope, LimitsType.XUANCHUAN, 2148, this.btnWorldInvitation);
    this.scope.tap(this.btnApply, () => ctrl().openAppleList());
    this.scope.tap(this.btnEnterUnioSet, () => ctrl().openEnterUnioSet());
    this.scope.tap(this.btnUnioChangeName, () => ctrl().openResetUnioName());
    this.scope.tap(this.btnWorldInvitation, () => {
      if (mayRecruit()) void UnioProxy.inst().legionRecruitReq();
    });
    this.scope.tap(this.btnUnioList, () => App.ViewMgr.open(RANKINGS_WINDOW, RankType.UnionRank));
    this.scope.tap(this.btnExitUnio, leaveLegion);
    this.scope.on(UnioEvent.LEGION_RECRUIT, this.#recruited, this);
    this.scope.on(UnioEvent.LEGION_PUSH, this.#drawRed, this);
    this.#drawRed();
  }

  #drawRed(): void {
    this.btnApply.setRedPoint(App.UserData.unio.unioShenQingRed());
  }

  #recruited({ data: { cd: secondsToWait } }: GameEvent<{ cd?: number }>): void {
    ui.toast(secondsToWait ? App.tr(2179, DateUtils.getFormatBySecond15(secondsToWait)) : App.tr(2186));
  }
}
