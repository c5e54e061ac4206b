import { showPlayer } from '../../common';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import { CHAT_WINDOW } from '../../core/views/screens';
import { type Group, type Image, ItemRenderer, type Label, TouchEvent } from '../../engine';
import { ChatNewConfig, ChatNewUtil, RichText, withSkin } from '../../ui';
import { ChatChannel, type ChatMessage, ChatMessageKind } from './types';
import { headerOf, isSpoken } from './wording';

const HEAD_SCALE = 0.72;
const SYSTEM_HEAD = 'v1_img_xitongtouxiang_png';
const HORN_TEXT_COLOR = 0x223779;
const DEFAULT_BUBBLES = 'chat_self_png;chat_other_png';
const HORN_BUBBLES = 'chat_selfa2_png;chat_selfa1_png';

interface Parts {
  sendname: Label;
  sendbg: Image;
  txtgp: Group;
}

const isOwn = (message?: ChatMessage): boolean => message?.s === App.UserData.avatar?.id;

/** Row of a message in its bubble. The player's own messages are on the right. */
abstract class MessageRow extends ItemRenderer<ChatMessage> {
  protected readonly text = new RichText();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.parts.txtgp.addChild(this.text);
  }

  get parts(): Parts {
    return this as unknown as Parts;
  }

  override getCurrentState(): string {
    return isOwn(this.data) ? 'own' : 'other';
  }

  protected override dataChanged(): void {
    const { data: message, parts, text } = this;
    const { t: kind, c: channel, s: sender, share } = message;
    this.invalidateState();
    parts.sendname.textFlow = App.tr3(headerOf(message));
    parts.sendbg.source = this.#bubble;
    const hasLinks = kind === ChatMessageKind.NOTICE || kind === ChatMessageKind.SHARE;
    Object.assign(text, { svo: hasLinks ? share : undefined, sendAid: sender, msgData: message });
    text.setParse(ChatNewUtil.markupOf(message), channel, kind === ChatMessageKind.HORN ? HORN_TEXT_COLOR : undefined);
  }

  get #bubble(): string {
    const { t: kind, sAct } = this.data;
    const chosen = isSpoken(this.data) && AvatarConfig.bubble[sAct.bb ?? 0]?.box;
    const pictures: string = kind === ChatMessageKind.HORN ? HORN_BUBBLES : chosen || DEFAULT_BUBBLES;
    const [own = '', other = own] = pictures.split(';');
    return isOwn(this.data) ? own : other;
  }
}

export class GlobalChatItemRender extends withSkin(MessageRow, 'GlobalChatItemRenderSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.icongp.on(TouchEvent.TAP, this.clickAvatar, this);
  }

  protected override dataChanged(): void {
    super.dataChanged();
    const { t: kind, temp = 0, sAct } = this.data;
    const spoken = isSpoken(this.data);
    this.headItem.visible = this.lvgp.visible = spoken;
    this.icon.visible = !spoken;
    this.imgHorn.visible = kind === ChatMessageKind.HORN;
    this.iconbg.source = spoken ? AvatarConfig.frameOf(sAct.hb, '') : '';
    this.title.source = spoken ? AvatarConfig.titleOf(sAct.t) : '';
    if (spoken) {
      this.headItem.data = { id: Number(sAct.h), scale: HEAD_SCALE, isEff: 0 };
      this.lv.text = App.tr(1072, sAct.lv ?? 1);
    } else this.icon.source = ChatNewConfig.chat_notice[temp]?.icon || SYSTEM_HEAD;
  }

  clickAvatar(): void {
    const { c: channel, s: sender, id: xxid, sAct } = this.data;
    if (!isSpoken(this.data) || isOwn(this.data)) return;
    const returnChannel = channel === ChatChannel.CONTEST ? channel : App.UserData.chatnew.loaclChatViewId;
    showPlayer(sender, { main: CHAT_WINDOW, param: [returnChannel] }, { cid: channel, tsid: sAct.sid, xxid });
  }
}

export class PrivateChatItemRender extends withSkin(MessageRow, 'PrivateChatItemRenderSkin') {}
