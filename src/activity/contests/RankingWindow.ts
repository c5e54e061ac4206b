import type { AnyActivity } from '../../common/activity/define';
import { App } from '../../core/App';
import { TabWindow } from '../../ui';

/**
 * Window of an activity with a ranking. When the activity begins or ends, the current tab opens again, so that it requests
 * the ranking again: its final places are known only after the end.
 */
export abstract class RankingWindow extends TabWindow {
  protected abstract readonly activity: AnyActivity;

  override open(view?: number, ...args: unknown[]): void {
    super.open(view, ...args);
    const { activity } = this;
    let phase = activity.data.actState;
    this.scope.on(activity.changed, () => {
      const { actState } = activity.data;
      if (actState !== phase) this.#reopenTab();
      phase = actState;
    });
  }

  #reopenTab(): void {
    this.refreshTabs();
    const shown = this.tabs.filter(tab => tab.shown?.() ?? true);
    const { view } = shown.find(tab => App.ViewMgr.isOpen(tab.view)) ?? shown[0]!;
    App.ViewMgr.close(view);
    this.openTab(view);
  }
}
