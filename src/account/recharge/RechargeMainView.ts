import { ActivityConfig } from '../../common/activity/ActivityConfig';
import { ACTIVITY_RED_EVENTS, EntranceIds } from '../../common/activity/ActivityConst';
import { ActivityUtil } from '../../common/activity/ActivityUtil';
import { App } from '../../core/App';
import { GameEvent } from '../../core/EventMgr';
import type { Group } from '../../engine';
import { ButtonList, DialogView, withSkin } from '../../ui';

/** Window for recharging, with a tab for each activity of its entrance. */
export class RechargeMainView extends withSkin(DialogView, 'RechargeMainSkin') {
  /** View of each activity on show, in the order of the tabs. */
  aidToVid = new Map<number, number>();
  /** Views to which the player returns afterwards. */
  fromInfo: readonly number[] = [];
  #strip!: ButtonList;

  override getContainer(): Group {
    return this.boxs;
  }

  override open(activity?: number, from: readonly number[] = []): void {
    super.open();
    this.dlg.title = App.tr(1114, 0);
    this.fromInfo = from;
    this.aidToVid.clear();
    this.#addTabs(activity);
    this.scope.on(GameEvent.MODULES_LOADED, () => this.#addTabs());
    this.scope.on(ACTIVITY_RED_EVENTS, this.#updateRedDots, this);
  }

  override openAgain(activity?: number): void {
    if (activity !== undefined) this.open(activity);
  }

  /** Adds the tabs of all activities whose modules have loaded. Selects `activity`, or keeps the selected tab. */
  #addTabs(activity = 0): void {
    const shown = ActivityConfig.activitiesOf(ActivityConfig.getenreanceDataMsg(EntranceIds.Recharge)).filter(
      id => ActivityUtil.getActivityView(id) && ActivityUtil.activityCanOpen(id, false),
    );
    const added = shown.filter(id => !this.aidToVid.has(id));
    if (this.aidToVid.size && !added.length) return;
    for (const id of added) {
      const { viewId, view } = ActivityUtil.getActivityView(id)!;
      App.ViewMgr.registerSub(this.viewDesc.key, viewId, view);
      this.scope.onEnd(() => App.ViewMgr.unregister(viewId));
    }
    this.aidToVid = new Map(shown.map(id => [id, ActivityUtil.getActivityView(id)!.viewId]));
    const views = [...this.aidToVid.values()];
    const names = shown.map(id => ActivityUtil.getActivityModelById(id)!.actData!.atmp!.name);
    this.#strip = new ButtonList(names, views, view => this.#strip.openSeclectView(view), this, { scale: 0.85 });
    this.#strip.init();
    this.btnGrp.removeChildren();
    this.btnGrp.addChild(this.#strip);
    this.#updateRedDots();
    const selected = this.aidToVid.get(activity) ?? views.find(view => App.ViewMgr.isOpen(view)) ?? views[0];
    if (selected !== undefined) this.#strip.openSeclectView(selected);
  }

  #updateRedDots(): void {
    for (const [id, view] of this.aidToVid) this.#strip.updateBtnRedPoint(view, Number(ActivityUtil.isRed(id)));
  }

  override close(): void {
    super.close();
    const from = this.fromInfo;
    this.fromInfo = [];
    for (const view of from) App.ViewMgr.open(view);
  }
}
