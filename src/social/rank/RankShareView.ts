import { type Friend, friends, showPlayer } from '../../common';
import { showHead } from '../../common/players/looks';
import { App } from '../../core/App';
import { hasMissedRow } from '../../core/locks';
import { ui } from '../../core/ui';
import { RANKINGS_WINDOW } from '../../core/views/screens';
import { DialogView, listIn, Row, withSkin } from '../../ui';
import { RankEvent } from './RankEvent';

const NOBODY_ONLINE = 7845;

export class RankShareItem extends withSkin(Row<Friend>, 'RankShareItemSkin') {
  protected override draw(friend: Friend): void {
    const { id, n, lv } = friend;
    showHead(this, friend);
    this.nameLabel.text = n;
    this.lvLabel.text = String(lv);
    this.shareBtn.label = App.tr(2614);
    this.scope.tap(this.headGrp, () => showPlayer(id, { main: RANKINGS_WINDOW, param: [App.UserData.rank.localId] }));
    this.scope.tap(this.shareBtn, () => hasMissedRow() || App.EventMgr.event(RankEvent.SELECT_SHARE_AID, id));
  }
}

/** Lets the player pick a friend who is online. */
export class RankShareView extends withSkin(DialogView, 'RankShareSkin') {
  protected override readonly dialog = { title: 2613 };

  #onPick?: (id: number) => void;
  /** Whether the player is still where he has opened this window. */
  #isStillHere = (): boolean => true;

  override open(onPick?: (id: number) => void, target?: unknown): void {
    super.open();
    this.#isStillHere = App.ViewMgr.staying();
    this.openAgain(onPick, target);
    this.setVisible(false);
    this.scope.on(RankEvent.SELECT_SHARE_AID, ({ data: id }) => {
      this.#onPick?.(id);
      this.closeSelf();
    });
    this.scope.on(friends()?.on ?? [], this.#show, this);
    // If the list does not load, the window closes itself, because the player cannot close an invisible window.
    this.scope.wait(Promise.resolve(friends()?.load()), () => this.visible || this.closeSelf());
  }

  override openAgain(onPick?: (id: number) => void, target?: unknown): void {
    this.#onPick = onPick?.bind(target);
  }

  /** Shows the window only if there is a friend to pick, and the player has not moved on while the list was loading. */
  #show(): void {
    if (!this.visible && !this.#isStillHere()) {
      this.closeSelf();
      return;
    }
    const all = friends()?.list();
    // While the list is loading, a gift or a request may cause the same event.
    if (!all) return;
    const online = all.filter(({ lo }) => lo <= 0);
    this.setVisible(online.length > 0);
    if (this.visible) listIn<Friend>(this.scope, this.listGrp, { row: RankShareItem }).refreshList(online, true);
    else {
      ui.toast(App.tr(NOBODY_ONLINE));
      this.closeSelf();
    }
  }
}
