import { APPEARANCE_EVENTS } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { LoginEvent } from '../../core/LoginEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import { beforeDraw, type ItemRenderer, type Scroller, UIEvent } from '../../engine';
import { ChatNewEvent, ChatNewUtil, withSkin } from '../../ui';
import type { ChatNewModel } from './ChatNewModel';
import { MessageList } from './MessageList';
import { GlobalChatItemRender } from './rows';
import type { ChatMessage } from './types';

const chat = (): ChatNewModel => App.UserData.chatnew;

/**
 * Tab with a conversation. It follows the newest message, unless the player is reading older ones: then the window
 * shows a hint that there are new messages.
 */
export abstract class TalkView extends BaseUiView {
  protected talk!: MessageList;
  protected abstract readonly renderer: new () => ItemRenderer<ChatMessage>;

  protected get channel(): number {
    return ChatNewUtil.getChannelByViewId(this.viewDesc.key);
  }

  override open(..._args: unknown[]): void {
    super.open();
    const { chatSc } = this as unknown as { chatSc: Scroller };
    this.talk ??= new MessageList(chatSc, this.renderer);
    this.scope.onEnd(() => this.talk.clear());
    this.scope.on(ChatNewEvent.MESSAGE_PUSH, ({ data }) => this.messageUpdate(data), this);
    this.scope.on(ChatNewEvent.CHAT_UPDATE_NEW_MSG, this.updateChat, this);
    this.scope.on(APPEARANCE_EVENTS, () => this.talk.redraw(), this);
    this.scope.on(LoginEvent.LOGIN_END, this.resume, this);
    this.scope.listen(chatSc, UIEvent.CHANGE_END, this.changeEnd, this);
    this.updateChat();
  }

  /** Called after a silent reconnect, which loads all messages again. The player can continue to read older ones. */
  protected resume(): void {
    if (this.talk.isAtEnd) this.updateChat();
    else this.talk.show(chat().messagesOf(this.channel));
  }

  /** Shows all messages and scrolls to the newest. */
  updateChat(): void {
    this.talk.show(chat().messagesOf(this.channel));
    this.talk.showEnd();
    App.EventMgr.event(ChatNewEvent.CHAT_HIDE_NEW_TIP);
  }

  /** Follows new messages once in each frame, because the first frame of a page that was hidden handles thousands. */
  protected messageUpdate(channels: number[]): void {
    if (channels.includes(this.channel)) beforeDraw(this.#follow, this);
  }

  #follow(): void {
    if (!this.stage) return;
    const messages = chat().messagesOf(this.channel);
    const newest = messages.at(-1);
    if (newest === this.talk.messages.at(-1)) this.#dropDeleted(messages);
    else if (this.talk.isAtEnd || newest?.s === App.UserData.avatar.id) this.updateChat();
    else {
      this.#dropDeleted(messages);
      App.EventMgr.event(ChatNewEvent.CHAT_SHOW_NEW_TIP);
    }
  }

  /** Removes deleted messages at once. Messages that are only too old stay, unless the channel has no newer ones. */
  #dropDeleted(messages: ChatMessage[]): void {
    const { rmaids, rmids } = chat();
    const isDeleted = ({ s, id }: ChatMessage) => rmaids.has(s) || rmids.has(id);
    // The model deletes no messages of private conversations and of `ChatChannel.PLAINS`, so they stay here too.
    const kept = this.talk.messages.filter(message => !isDeleted(message) || messages.includes(message));
    if (kept.length < this.talk.messages.length) this.talk.show(messages.length ? kept : []);
  }

  /** Called when the list stops scrolling. Shows new messages if the player has reached the end. */
  changeEnd(): void {
    if (this.talk.isAtEnd && chat().messagesOf(this.channel).at(-1) !== this.talk.messages.at(-1)) this.updateChat();
  }
}

/** Tab of a public channel. The view's id determines which one. */
export class ChatChannelView extends withSkin(TalkView, 'ChatChannelSkin') {
  protected readonly renderer = GlobalChatItemRender;

  override updateChat(): void {
    super.updateChat();
    this.nothing.visible = !this.talk.messages.length;
  }
}
