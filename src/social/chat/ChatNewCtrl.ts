import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { ChatNewConfig } from '../../ui';

const WINDOW = 30003;
const CHAT = 8;

export class ChatNewCtrl extends BaseCtrl {
  /** Opens the chat on a channel, if both are open to the player. */
  openChannelChat(channel: number, ...args: unknown[]) {
    if (!GameUtils.systemCanOpen(CHAT) || !ChatNewConfig.chatCanOpen(channel)) return undefined;
    return App.ViewMgr.open(WINDOW, channel, ...args);
  }
}
