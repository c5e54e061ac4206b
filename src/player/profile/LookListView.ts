import { APPEARANCE_EVENTS } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { type ItemTap, UIEvent } from '../../engine';
import { type CommonListBase, listIn, withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';
import { AvatarEditType, hasNew, KINDS, type Look, looks } from './appearance';
import { LookRow } from './LookRow';

const GAP = 12;

/** Tab of the editor with all appearances of one type. */
export class LookListView extends withSkin(BaseUiView, 'AvatarHeadSkin') {
  #type = AvatarEditType.HEAD;
  #selectedId = 0;

  override open(type: AvatarEditType, selectedId = 0): void {
    super.open();
    this.#type = type;
    this.#selectedId = selectedId;
    this.scope.on(APPEARANCE_EVENTS, this.#fill, this);
    this.scope.listen(this.#list.itemList, UIEvent.ITEM_TAP, this.#choose, this);
    this.#fill();
  }

  get #list(): CommonListBase<Look> {
    const { rowSkin, columns } = KINDS[this.#type];
    const grid = { requestedColumnCount: columns, horizontalGap: GAP, verticalGap: GAP };
    return listIn<Look>(this.scope, this.list, { row: LookRow, rowSkin, grid });
  }

  #fill(): void {
    if (hasNew(this.#type)) void AvatarProxy.inst().avatarAppearRemoveRedPointReq(this.#type);
    this.#list.refreshList(looks(this.#type, this.#selectedId));
  }

  /** Selects an appearance for the preview, even if the player does not have it. */
  #choose({ data }: { data?: ItemTap<Look> }): void {
    this.#selectedId = data!.item.id;
    for (const look of this.#list.getListData() ?? []) look.select = look.id === this.#selectedId;
    this.#list.refreshDataSource();
    App.EventMgr.event(KINDS[this.#type].picked, [this.#type, this.#selectedId]);
  }
}
