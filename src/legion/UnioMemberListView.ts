import { AvatarEvent } from '../common/players/AvatarEvent';
import { App } from '../core/App';
import type { GameEvent } from '../core/EventMgr';
import { by, DialogView, listIn, StringUtils, withSkin } from '../ui';
import { leaveLegion } from './rights';
import { UnioMemberItemRenderer } from './rows';
import { postType, type UnioMemberEntry } from './types';
import { UnioConfig } from './UnioConfig';
import { UnioEvent } from './UnioEvent';
import { UnioProxy } from './UnioProxy';

/** Sorts members by post, then by contribution, time offline and combat power. */
export const byPost = by<UnioMemberEntry>(
  ({ j }) => j,
  ({ mmc }) => -mmc,
  ({ cd = 0 }) => cd,
  ({ avo }) => -avo.p,
);

export class UnioMemberListView extends withSkin(DialogView, 'UnioListViewSkin') {
  protected override readonly dialog = { title: 2113 };

  override getCurrentState(): string {
    return 'n2';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnExit.label = App.tr(2151);
    this.nobody.visible = false;
  }

  override open(): void {
    super.open();
    this.scope.on([UnioEvent.LEGION_PUSH, AvatarEvent.LVCHANGE], this.#load, this);
    this.scope.on(UnioEvent.LEGION_MEMBERLIST, this.#draw, this);
    this.scope.tap(this.btnExit, leaveLegion);
    this.#load();
  }

  /** Shows the player's post and contribution, and requests the list. Called again when members or levels change. */
  #load(): void {
    const unio = App.UserData.unio;
    const post = UnioConfig.legion_authority[unio.getMj() ?? 0]?.['name'] ?? '';
    this.labelShow.textFlow = App.tr2(2152, post, StringUtils.getResourcesStr(unio.getMmc()));
    void UnioProxy.inst().legionMemberListReq();
  }

  #draw({ data: { ml = [] } }: GameEvent<{ ml?: UnioMemberEntry[] }>): void {
    const countOf = (post: number) => ml.filter(({ j }) => j === post).length;
    const unio = App.UserData.unio;
    unio.fuMengZhu = countOf(postType.FUMENGZHU);
    unio.elite = countOf(postType.ELITE);
    const list = listIn<UnioMemberEntry>(this.scope, this.listItem, { row: UnioMemberItemRenderer, gap: 8 });
    list.refreshList([...ml].sort(byPost), true);
  }
}
