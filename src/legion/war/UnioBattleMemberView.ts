import { AvatarEvent } from '../../common/players/AvatarEvent';
import type { GameEvent } from '../../core/EventMgr';
import { by, DialogView, listIn, withSkin } from '../../ui';
import { UnioBattleMemberItemRenderer } from '../rows';
import { UnioEvent } from '../UnioEvent';
import type { SignUpEntry } from './types';
import { UnioBattleProxy } from './UnioBattleProxy';

/** Sorts registered members first, then by post and combat power. */
const bySignUp = by<SignUpEntry>(
  ({ lw }) => Number(!lw),
  ({ j }) => j,
  ({ avo }) => -avo.p,
);

/** Lists the legion's members, with a mark on those who are registered for the war. */
export class UnioBattleMemberView extends withSkin(DialogView, 'UnioListViewSkin') {
  protected override readonly dialog = { title: 2113 };

  override getCurrentState(): string {
    return 'n4';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.nobody.visible = false;
  }

  override open(): void {
    super.open();
    this.scope.on(UnioEvent.CROSS_LEGION_LOOK_SIGN, this.#draw, this);
    const load = () => void UnioBattleProxy.inst().crossLegionLookSignReq();
    this.scope.load(load);
    // The list contains the player's own level.
    this.scope.on(AvatarEvent.LVCHANGE, load);
  }

  #draw({ data: { ml = [] } }: GameEvent<{ ml?: SignUpEntry[] }>): void {
    const list = listIn<SignUpEntry>(this.scope, this.listItem, { row: UnioBattleMemberItemRenderer, gap: 8 });
    list.refreshList([...ml].sort(bySignUp));
  }
}
