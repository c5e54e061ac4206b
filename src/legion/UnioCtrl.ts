import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import { LEGION_SYSTEM } from '../core/systems';
import { ui } from '../core/ui';
import type { BaseUiView } from '../core/views/BaseUiView';
import { INVITATION, ITEMS_POPUP, JOIN_LEGION, LEGION_DUNGEON, LEGION_HOME, LEGION_LIST } from '../core/views/screens';
import { warExists } from './contributions';
import { LimitsType, type UnioDetail, type UnioMemberEntry } from './types';
import { UnioConfig } from './UnioConfig';
import type { UnioModel } from './UnioModel';
import { UnioProxy } from './UnioProxy';

const WAR_SYSTEM = 37;
const WAR_VIEW = 30920;

/** The system that each view for members requires. */
const SYSTEMS: Record<number, number> = {
  30919: 32,
  30911: 33,
  30913: 33,
  30912: 31,
  [LEGION_DUNGEON]: 34,
  [WAR_VIEW]: WAR_SYSTEM,
  52300: 77,
};

type OpenedView = BaseUiView | undefined;

const unio = (): UnioModel => App.UserData.unio;
const isOpen = (system: number | undefined): boolean => system !== undefined && GameUtils.systemCanOpen(system);

const isReached = (system: number): boolean =>
  App.UserData.avatar.level >= (GameData.config['open_base']?.[system]?.openlv ?? 0);

/** Opens the legion's screens, if their system is unlocked and the player has the right. Returns the view. */
export class UnioCtrl extends BaseCtrl {
  #refuse(text: number, ...args: unknown[]): undefined {
    ui.toast(App.tr(text, ...args));
  }

  #byRight(right: number, refusal: number, view: number): OpenedView {
    return unio().getLimits(right) ? App.ViewMgr.open(view) : this.#refuse(refusal);
  }

  /** Opens the legion's home, or the list of legions if the player is in none. */
  openUnioView(...args: unknown[]): OpenedView {
    if (!isOpen(LEGION_SYSTEM)) return undefined;
    if (unio().getLegion()?.id) return App.ViewMgr.open(LEGION_HOME, ...(args as []));
    App.ViewMgr.open(LEGION_LIST, ...(args as []));
    return undefined;
  }

  openUnioList(...args: unknown[]): OpenedView {
    return isOpen(LEGION_SYSTEM) ? App.ViewMgr.open(LEGION_LIST, ...(args as [])) : undefined;
  }

  openCreateUnio(...args: unknown[]): OpenedView {
    if (!isOpen(LEGION_SYSTEM)) return undefined;
    const requiredRecharge = UnioConfig.number('foundRecharge');
    if (App.UserData.avatar.recharge < requiredRecharge) return this.#refuse(2190, requiredRecharge);
    return App.ViewMgr.open(30902, ...(args as []));
  }

  openSetNotice(): OpenedView {
    return isOpen(LEGION_SYSTEM) ? this.#byRight(LimitsType.SETNOTICE, 2176, 30908) : undefined;
  }

  openUnioMember(...args: unknown[]): OpenedView {
    return isOpen(LEGION_SYSTEM) ? App.ViewMgr.open(30907, ...(args as [])) : undefined;
  }

  openUnioManger(...args: unknown[]): OpenedView {
    return isOpen(LEGION_SYSTEM) ? App.ViewMgr.open(30905, ...(args as [])) : undefined;
  }

  /** Whether the system of a member's view is unlocked. */
  isUnlocked(view: number): boolean {
    return GameUtils.systemCanOpen(SYSTEMS[view] ?? LEGION_SYSTEM, false);
  }

  /** Opens a view for members above the legion's home. Players without a legion see a toast or an offer to join. */
  openUnioCorrelation(view: number, offersToJoin = false, args: unknown[] = [], opensHome = true): OpenedView {
    // The view's system may require a level of the legion. For players without one, only their own level matters.
    const lacksOnlyLegion = !unio().getLegion()?.id && isReached(SYSTEMS[view]!);
    if (!isOpen(lacksOnlyLegion ? LEGION_SYSTEM : SYSTEMS[view])) return undefined;
    if (!unio().getLegion()?.id) {
      if (!offersToJoin) return this.#refuse(7820);
      App.ViewMgr.open(JOIN_LEGION);
      return undefined;
    }
    if (view === WAR_VIEW && !warExists()) return this.#refuse(7848);
    if (opensHome) App.ViewMgr.open(LEGION_HOME);
    return App.ViewMgr.open(view, ...args);
  }

  openBattleView(): OpenedView {
    if (!isOpen(WAR_SYSTEM)) return undefined;
    return warExists() ? App.ViewMgr.open(WAR_VIEW) : this.#refuse(7848);
  }

  openAppleList(): OpenedView {
    return this.#byRight(LimitsType.APPLY, 2175, 30903);
  }

  openEnterUnioSet(): OpenedView {
    return this.#byRight(LimitsType.SETSHIYAN, 2176, 30906);
  }

  openResetUnioName(): OpenedView {
    return this.#byRight(LimitsType.SETNAME, 2176, 30904);
  }

  /** Opens the choice of a member's post. */
  openSetPort(member: UnioMemberEntry): OpenedView {
    return App.ViewMgr.open(30909, member);
  }

  openUnioWarCamp(): OpenedView {
    return App.ViewMgr.open(30922);
  }

  /** Requests the details of a legion, which open with the reply. */
  openUnioInfo(legion: number): void {
    void UnioProxy.inst().legionRankLookReq(legion);
  }

  /** Opens the details of a legion. */
  listenOpenView(details: UnioDetail, legion: number): OpenedView {
    return App.ViewMgr.open(30910, details, legion);
  }

  /** Tells the player that a timed mode has begun, with a link to it. Replaces the window about an earlier one. */
  openTip(system: number, jump: number): OpenedView {
    App.ViewMgr.close(INVITATION);
    return App.ViewMgr.open(INVITATION, system, jump);
  }

  /** Shows the contents of a chest, and why the player cannot open it now. */
  openUnioCommon(items: KV[], title: string, note = ''): OpenedView {
    return App.ViewMgr.open(ITEMS_POPUP, items, title, note);
  }
}
