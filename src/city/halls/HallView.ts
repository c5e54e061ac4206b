import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { LoginEvent } from '../../core/LoginEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Group, RendererClass } from '../../engine';
import { type CommonListBase, DialogView, listIn } from '../../ui';
import type { HubEntry } from './ExpeditionConfig';
import type { Room } from './modes';
import { hallEvents } from './reds';

/** What tells one hall from another. */
export interface Hall {
  system: number;
  /** Its window, and the list in it. */
  view: number;
  list: number;
  /** The list's registered name. */
  cls: string;
  title: number;
  entries: () => HubEntry[];
  red: (system: number) => number;
  room: Record<number, Room>;
  /** Where the list stands: a player who comes back from a mode finds the same rows. */
  place: number;
}

/** A hall's window. */
export abstract class HallView extends DialogView {
  protected abstract readonly hall: Hall;

  override getContainer(): Group {
    return (this as unknown as { ctgp: Group }).ctgp;
  }

  override open(...args: unknown[]): void {
    super.open();
    const { view, list, cls } = this.hall;
    App.ViewMgr.registerSub(view, list, cls);
    this.scope.add(() => App.ViewMgr.unregister(list));
    this.onSelectView(list, ...args);
  }

  onSelectView(list: number, ...args: unknown[]): void {
    if (!GameUtils.systemCanOpen(this.hall.system)) return;
    this.frame!.setTitleTextFlow(App.tr2(this.hall.title));
    App.ViewMgr.open(list, ...args);
  }

  /** Left by the player's own wish: the list starts at its top again. */
  override closeSelf(): void {
    this.hall.place = 0;
    super.closeSelf();
  }
}

/** The list of its modes. */
export abstract class HallListView extends BaseUiView {
  commonList!: CommonListBase<HubEntry>;
  protected abstract readonly hall: Hall;
  protected abstract readonly row: RendererClass;

  override open(): void {
    super.open();
    const { modes } = this as unknown as { modes: Group };
    this.commonList = listIn(this.scope, modes, { row: this.row, gap: 12 });
    this.commonList.refreshList(this.hall.entries());
    this.scrollToLast();
    this.commonList.setListChangeEndCallback(() => this.recordSv());
    this.scope.on([AvatarEvent.AVATAR_UPDATE_PUSH, LoginEvent.LOGIN_END, ...hallEvents()], this.updateRed, this);
  }

  scrollToLast(): void {
    this.commonList.itemList.validateNow();
    this.commonList.setScrollV(this.hall.place);
  }

  recordSv(): void {
    this.hall.place = this.commonList.getScrollV();
  }

  updateRed(): void {
    const rows = this.commonList.getDataSource();
    for (const entry of rows.source) entry.red = this.hall.red(entry.sysid);
    rows.refresh();
  }
}
