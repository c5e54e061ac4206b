import { APPEARANCE_EVENTS } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Group, RendererClass } from '../../engine';
import { AvatarProxy } from '../../player/AvatarProxy';
import {
  ChatNewConfig,
  ChatNewEvent,
  type IconData,
  ItemConfig,
  ItemIconView,
  type ItemRow,
  listIn,
  Row,
  TabWindow,
  withSkin,
} from '../../ui';

/** Type of appearance for chat bubbles. */
const BUBBLE = 5;

/** Panel above a chat: emojis and items to insert into a message, and the bubbles to choose from. */
export class ChatExtView extends withSkin(TabWindow, 'ChatExtSkin') {
  protected override readonly dialog = { closeButtons: ['bg'] };
  protected override readonly tabs = [
    { view: 30012, cls: 'ChatEmojiView', text: 1065 },
    { view: 30013, cls: 'ChatBubbleView', text: 1066 },
    { view: 30014, cls: 'ChatPropView', text: 1067 },
    { view: 30015, cls: 'ChatEquipView', text: 1068 },
  ];

  /** The panel only dims the chat, which keeps its own shade. */
  override hasShade(): boolean {
    return false;
  }
}

abstract class Picker<T> extends withSkin(BaseUiView, 'ChatPickerSkin') {
  protected abstract readonly row: RendererClass;
  protected abstract readonly columns: number;
  protected abstract readonly choices: T[];

  override open(): void {
    super.open();
    this.show();
  }

  protected show(): void {
    const grid = { requestedColumnCount: this.columns, horizontalGap: 12, verticalGap: 12 };
    const { choices } = this;
    listIn<T>(this.scope, this.list as Group, { row: this.row, grid }).refreshList(choices, true);
    this.nothing.visible = !choices.length;
    this.lbNothing.text = App.tr(1056);
  }
}

interface Emoji {
  name_chi: string;
  imgname: string;
}

export class EmojiRender extends withSkin(Row<Emoji>, 'EmojiRenderSkin') {
  protected override draw({ name_chi, imgname }: Emoji): void {
    this.icon.source = imgname;
    this.scope.tap(this, () => App.EventMgr.event(ChatNewEvent.CLICK_EMOJI, `@${name_chi}@`));
  }
}

export class ChatEmojiView extends Picker<Emoji> {
  protected readonly row = EmojiRender;
  protected readonly columns = 5;
  protected get choices() {
    return ChatNewConfig.getEmojiCollection().source;
  }
}

interface Bubble {
  id: number;
  icon: string;
  name: string;
  desc: string;
}

export class BubbleRender extends withSkin(Row<Bubble>, 'BubbleRenderSkin') {
  protected override draw({ id, icon, name, desc }: Bubble): void {
    const { so, aps } = App.UserData.avatar.avatarInfo;
    const inUse = Number(so[BUBBLE]) === id;
    const owned = Boolean(aps[BUBBLE]?.[id]);
    this.select.visible = inUse;
    this.head.source = icon;
    this.lb.text = App.tr(1069);
    this.shade.visible = this.lock.visible = !owned;
    this.bname.text = App.tr(1070, name);
    this.scope.tap(this, () => {
      if (!owned) ui.toast(desc);
      else if (!inUse) void AvatarProxy.inst().avatarSaveOptReq({ opts: `${BUBBLE}:${id}` });
    });
  }
}

export class ChatBubbleView extends Picker<Bubble> {
  protected readonly row = BubbleRender;
  protected readonly columns = 2;
  protected get choices() {
    return ChatNewConfig.getBubbleCollection().source;
  }

  override open(): void {
    super.open();
    this.scope.on(APPEARANCE_EVENTS, this.show, this);
  }
}

/** Returns the items that may be shared, best quality first. The flag makes a tap add the item to the message. */
const shareable = (items: ItemRow[], flag: 'fromChatProp' | 'fromChatEquip'): IconData[] =>
  items
    .filter(item => item?.['share'])
    .sort((a, b) => b.quality - a.quality)
    .map(itemData => ({ itemData, isBottom: false, scale: 0.9, [flag]: true }));

export class ChatPropView extends Picker<IconData> {
  protected readonly row = ItemIconView;
  protected readonly columns = 5;
  protected get choices() {
    return shareable(
      App.UserData.bag.getPropsData().map(({ data }) => data),
      'fromChatProp',
    );
  }
}

export class ChatEquipView extends Picker<IconData> {
  protected readonly row = ItemIconView;
  protected readonly columns = 5;
  protected get choices() {
    const owned = Object.values(App.UserData.hero.es_).filter(({ c }) => c > 0);
    return shareable(
      owned.flatMap(({ i }) => ItemConfig.getItemData(i) ?? []),
      'fromChatEquip',
    );
  }
}
