import { APPEARANCE_EVENTS } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { CHAT_WINDOW } from '../../core/views/screens';
import { ChatNewConfig } from '../../ui';

const CHAT_SYSTEM = 8;

export class ChatNewCtrl extends BaseCtrl {
  constructor() {
    super();
    for (const name of APPEARANCE_EVENTS) App.EventMgr.on(name, this.#updateBubbles, this);
  }

  /** Shows the player's own messages in his new bubble. */
  #updateBubbles(): void {
    const { chatnew } = App.UserData;
    for (const list of [chatnew.crossmsgs, chatnew.worldmsgs, chatnew.unionmsgs]) chatnew.refreshMyChannelBubble(list);
    chatnew.refreshMyPrivateBubble();
  }

  /** Opens the chat on a channel, if the chat and this channel are unlocked. */
  openChannelChat(channel: number, ...args: unknown[]) {
    if (!GameUtils.systemCanOpen(CHAT_SYSTEM) || !ChatNewConfig.chatCanOpen(channel)) return undefined;
    return App.ViewMgr.open(CHAT_WINDOW, channel, ...args);
  }
}
