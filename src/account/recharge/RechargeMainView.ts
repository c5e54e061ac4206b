import { ActivityConfig } from '../../common/activity/ActivityConfig';
import { ActivityConst, EntranceIds } from '../../common/activity/ActivityConst';
import { ActivityUtil } from '../../common/activity/ActivityUtil';
import { App } from '../../core/App';
import { lazyLoader } from '../../core/boot/lazyLoader';
import type { Group } from '../../engine';
import { ButtonList, DialogView, withSkin } from '../../ui';

/** Window for everything that is sold for money, with a tab for each activity of its entrance. */
export class RechargeMainView extends withSkin(DialogView, 'RechargeMainSkin') {
  /** View of each activity on show, in the order of the tabs. */
  aidToVid = new Map<number, number>();
  /** Views to which the player returns afterwards. */
  fromInfo: readonly number[] = [];

  override getContainer(): Group {
    return this.boxs;
  }

  override open(activity?: number, from: readonly number[] = []): void {
    super.open();
    this.dlg.title = App.tr(1114, 0);
    this.fromInfo = from;
    // Modules that load later can add tabs.
    lazyLoader.defer(() => this.stage && this.open(activity, from));
    const strip = this.#makeTabs();
    const first = [...this.aidToVid.values()][0];
    const view = this.aidToVid.get(activity ?? 0) ?? first;
    if (view !== undefined) strip.openSeclectView(view);
  }

  override openAgain(activity?: number): void {
    if (activity !== undefined) this.open(activity);
  }

  #makeTabs(): ButtonList {
    const shown = ActivityConfig.activitiesOf(ActivityConfig.getenreanceDataMsg(EntranceIds.Recharge)).filter(
      id => ActivityUtil.getActivityView(id) && ActivityUtil.activityCanOpen(id, false),
    );
    for (const id of shown) {
      const { viewId, view } = ActivityUtil.getActivityView(id)!;
      App.ViewMgr.registerSub(this.viewDesc.key, viewId, view);
      this.scope.onEnd(() => App.ViewMgr.unregister(viewId));
    }
    this.aidToVid = new Map(shown.map(id => [id, ActivityUtil.getActivityView(id)!.viewId]));
    const names = shown.map(id => ActivityUtil.getActivityModelById(id)!.actData!.atmp!.name);
    const strip = new ButtonList(names, [...this.aidToVid.values()], view => strip.openSeclectView(view), this, {
      scale: 0.85,
    });
    strip.init();
    this.btnGrp.removeChildren();
    this.btnGrp.addChild(strip);
    const updateRedDots = () => {
      for (const [id, view] of this.aidToVid) strip.updateBtnRedPoint(view, Number(ActivityUtil.isRed(id)));
    };
    this.scope.on(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, updateRedDots);
    updateRedDots();
    return strip;
  }

  override close(): void {
    super.close();
    const from = this.fromInfo;
    this.fromInfo = [];
    for (const view of from) App.ViewMgr.open(view);
  }
}
