import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { Log } from '../core/Log';
import { ui } from '../core/ui';
import { BaseUiView } from '../core/views/BaseUiView';
import { type Group, UIEvent } from '../engine';
import { LoginUtil } from '../start/LoginUtil';

/** A tab with the conditions for opening it. Tab lists use these records as rows. */
export interface SubViewEntry {
  viewid: number;
  /** Registered name of the sub view's class. */
  view: string;
  openLv?: number;
  openDay?: number;
  /** System that must be open. */
  conditionId?: number;
  /** The fields from here on only say how lists draw the tab. `up` and `down` are its pictures. */
  name?: string;
  red?: boolean;
  isLock?: boolean;
  isShow?: boolean;
  selected?: boolean;
  scale?: number;
  up?: string;
  down?: string;
}

const NO_ENTRY = '不存在的子界面索引';

/** Texts by the result of `checkView`. Their placeholders show the level and the day. */
const REASONS: Record<number, (entry: SubViewEntry) => string> = {
  1: ({ openLv }) => App.tr(2500, openLv),
  2: ({ openDay }) => App.tr(1554, openDay),
  3: ({ openLv, openDay }) => App.tr(1555, openLv, openDay),
};

/** A screen that shows one of several sub views at a time. It draws no tabs itself. */
export class HeroBasePanelView extends BaseUiView {
  declare content: Group;

  views: SubViewEntry[] = [];
  /** Index and view id of the open tab. */
  index: number | undefined;
  view: number | undefined;
  /** Whether the panel closes if `open` could not show a tab. */
  cannotView = true;
  /** Whether the panel fills its parent. */
  allScreen = true;
  #observedParent: Group | null = null;

  constructor() {
    super();
    this.onPermanent(UIEvent.ADDED, this.#observeParent, this);
    this.onPermanent(UIEvent.REMOVED, this.#observeParent, this);
  }

  override open(firstViewId?: number, ...args: unknown[]): void {
    super.open();
    const chosen = firstViewId !== undefined;
    const opened = this.openView(chosen ? this.indexOf(firstViewId) : this.firstOpenIndex(), ...(chosen ? args : []));
    if (opened || !this.cannotView) return;
    this.visible = false;
    ui.toast(App.tr(1598));
    App.TimerManager.doFrame(1, 1, this.closeSelf, this);
  }

  override close(...args: unknown[]): void {
    this.visible = true;
    this.closeAll();
    this.index = this.view = undefined;
    super.close(...args);
  }

  /** Whether the tab can be opened. Subclasses override this for conditions of their own. */
  canOpen(_viewId: number, _entry: SubViewEntry): boolean {
    return true;
  }

  closeAll(): void {
    for (const view of App.ViewMgr.viewsIn(this.getContainer()).reverse()) App.ViewMgr.closeView(view);
  }

  firstOpenIndex(): number {
    return this.views.findIndex(({ viewid }) => this.checkView(viewid) === 0);
  }

  /** Opens a tab. One that is open already only receives the arguments. Returns whether the tab is open now. */
  openView(index: number, ...args: unknown[]): boolean {
    if (!this.views[index]) {
      Log.trace(NO_ENTRY, index);
      return false;
    }
    if (index !== this.index) return this.setView(index, ...args);
    if (args.length) App.ViewMgr.open(this.views[index].viewid, ...args);
    return true;
  }

  /** Returns 0 if a view can be opened, or what is missing: 1 the level, 2 the day, 3 both, -1 something else. */
  checkView(viewId: number): number {
    const entry = this.views[this.indexOf(viewId)];
    if (!entry || (entry.conditionId && !GameUtils.systemCanOpen(entry.conditionId))) return -1;
    const avatar = App.UserData.find('avatar');
    const hasLevel = (avatar?.level ?? 0) >= (entry.openLv ?? 0);
    const hasDay = (avatar?.avatarInfo.od ?? 0) >= (entry.openDay ?? 0);
    return (hasLevel ? 0 : 1) + (hasDay ? 0 : 2);
  }

  setView(index: number, ...args: unknown[]): boolean {
    const entry = this.views[index];
    if (!entry) {
      Log.trace('没有找到界面:', index);
      return false;
    }
    const missing = this.checkView(entry.viewid);
    if (missing > 0) ui.toast(REASONS[missing]!(entry));
    if (missing !== 0 || !this.canOpen(entry.viewid, entry)) return false;
    this.closeAll();
    this.index = index;
    this.view = entry.viewid;
    App.ViewMgr.open(entry.viewid, ...args);
    this.emit(UIEvent.CHANGE);
    return true;
  }

  indexOf(viewId: number): number {
    return this.views.findIndex(({ viewid }) => viewid === viewId);
  }

  has(viewId: number): boolean {
    return this.indexOf(viewId) >= 0;
  }

  // ---- entries ---------------------------------------------------------------------------------------------------

  /** Makes the views of all tabs known to `ViewMgr`. */
  register(parentViewId: number): this {
    for (const { viewid, view } of this.views) App.ViewMgr.registerSub(parentViewId, viewid, view);
    return this;
  }

  override getContainer(): Group {
    return this.content;
  }

  unregister(): void {
    this.closeAll();
    for (const { viewid } of this.views) App.ViewMgr.unregister(viewid);
    this.views = [];
    this.index = this.view = undefined;
  }

  /** Part of the panel's interface, but without effect. */
  setViewIndex(_a?: unknown, _b?: unknown): void {}

  /** Adds a tab, or replaces the one with the same view. */
  registerSub(entry: SubViewEntry): this {
    const index = this.indexOf(entry.viewid);
    if (index < 0) this.views.push(entry);
    else this.views[index] = entry;
    return this;
  }

  registerSub2(viewid: number, view: string, openLv = 1, openDay = 1): this {
    return this.registerSub({ viewid, view, openLv, openDay });
  }

  unregisterSub(viewId: number): void {
    if (viewId === this.view) {
      this.closeAll();
      this.view = undefined;
    }
    this.views = this.views.filter(({ viewid }) => viewid !== viewId);
    this.index = this.view === undefined ? undefined : this.indexOf(this.view);
  }

  // ---- size ------------------------------------------------------------------------------------------------------

  #observeParent(): void {
    this.#observedParent?.off(UIEvent.RESIZE, this.resize, this);
    this.#observedParent = this.stage && this.parent;
    this.#observedParent?.onPermanent(UIEvent.RESIZE, this.resize, this);
    this.resize();
  }

  resize(): void {
    // In the layout for wide windows (`isFullScreen`), the panel keeps its size.
    if (!this.parent || !this.allScreen || LoginUtil.isFullScreen()) return;
    this.width = this.parent.width;
    this.height = this.parent.height;
  }
}
