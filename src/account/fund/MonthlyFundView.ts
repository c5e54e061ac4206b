import { ActivityBtnItemRenderer, type ActivityTab } from '../../activity/framework/ActivityOneView';
import { ActivityConfig } from '../../common/activity/ActivityConfig';
import { ActivityConst, EntranceIds } from '../../common/activity/ActivityConst';
import { App } from '../../core/App';
import type { Group } from '../../engine';
import { type CommonListBase, DialogView, listIn, withSkin } from '../../ui';
import { FUND_VIEWS } from './MonthlyFundController';
import { FUNDS } from './MonthlyFundModel';

const CLASSES: Record<number, string> = { 10013: 'MonthlyFund128View', 10014: 'MonthlyFund328View' };
const TAB_LIST = { row: ActivityBtnItemRenderer, across: true, gap: 6, arrowScale: 0.8, arrowsOut: 20 };

/** Window with a tab for each monthly fund. */
export class MonthlyFundView extends withSkin(DialogView, 'ActivityOneSkin', 'release_10013') {
  #tabs!: CommonListBase<ActivityTab>;

  override getContainer(): Group {
    return this.actBox;
  }

  override open(view?: number): void {
    super.open();
    for (const id of FUNDS) App.ViewMgr.registerSub(this.viewDesc.key, FUND_VIEWS[id]!, CLASSES[id]!);
    this.scope.onEnd(() => {
      for (const id of FUNDS) App.ViewMgr.unregister(FUND_VIEWS[id]!);
    });
    this.dlg.title = ActivityConfig.getenreanceDataMsg(EntranceIds.MFund)?.name ?? '';
    this.leftRedImg.visible = this.rightRedImg.visible = false;
    this.#tabs = listIn(this.scope, this.actListGrp, TAB_LIST);
    this.scope.on(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, this.#updateTabs, this);
    this.#draw();
    this.#turnTo(view);
  }

  override openAgain(view?: number): void {
    if (view !== undefined) this.#turnTo(view);
  }

  #draw(): void {
    const { monthlyFund } = App.UserData;
    const tabs = monthlyFund.open.map((id): ActivityTab => {
      const { icon = '', name = '' } = monthlyFund.row(id) ?? {};
      return { icon, name, viewConst: FUND_VIEWS[id]!, red: monthlyFund.getRedNumById(id) > 0, sele: false };
    });
    this.#tabs.refreshList(tabs);
    this.#tabs.itemList.selectedIndex = tabs.findIndex(({ viewConst }) => App.ViewMgr.isOpen(viewConst));
  }

  #turnTo(view?: number): void {
    const tabs = this.#tabs.getListData() ?? [];
    const index = Math.max(
      0,
      tabs.findIndex(({ viewConst }) => viewConst === view),
    );
    if (!tabs[index]) return;
    App.ViewMgr.open(tabs[index].viewConst);
    this.#tabs.itemList.selectedIndex = index;
  }

  /** Redraws the tabs. If a fund has just ended, opens the other one, or closes the window if there is none. */
  #updateTabs(): void {
    const { monthlyFund } = App.UserData;
    this.#draw();
    if (!monthlyFund.isCloseAct) return;
    monthlyFund.isCloseAct = false;
    const tabs = this.#tabs.getListData() ?? [];
    if (!tabs.length) this.closeSelf();
    else if (!tabs.some(({ viewConst }) => App.ViewMgr.isOpen(viewConst))) this.#turnTo();
  }
}
