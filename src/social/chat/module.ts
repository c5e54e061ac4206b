import { BattleProxy } from '../../battle/BattleProxy';
import { showLegion } from '../../common';
import { App } from '../../core/App';
import type { Jump } from '../../core/contributions';
import { defineModule } from '../../core/module';
import { CHAT_WINDOW } from '../../core/views/screens';
import { ChatNewEvent } from '../../ui';
import { ChatNewCtrl } from './ChatNewCtrl';
import { ChatNewModel } from './ChatNewModel';
import { ChatNewProxy } from './ChatNewProxy';
import { ChatChannel } from './types';
import { closeChats } from './windows';
import { speakerOf } from './wording';

const { CROSS, WORLD, LEGION, PRIVATE } = ChatChannel;
const { MESSAGE_PUSH, LOAD_PRIVATE_CHAT_RES, CHAT_PRIVATE_DEL_RES, CHAT_NOTICE_PUSH, CHAT_DEL_NOTICE_RED_DOT } =
  ChatNewEvent;
const NOTICES_SYSTEM = 53;
const MESSAGE_EVENTS = [MESSAGE_PUSH, LOAD_PRIVATE_CHAT_RES, CHAT_PRIVATE_DEL_RES];

const chat = (): ChatNewModel => App.UserData.chatnew;
const channel = (id: number): Jump => ({ view: CHAT_WINDOW, args: [id] });

export default defineModule({
  ctrls: { 10007: ChatNewCtrl },
  models: { chatnew: ChatNewModel },
  loginRequests: { 3904: () => ChatNewProxy.inst().loadReq() },
  reds: {
    chat: { on: MESSAGE_EVENTS, test: () => chat().getPrivateAllRed() },
    [NOTICES_SYSTEM]: { on: [CHAT_NOTICE_PUSH, CHAT_DEL_NOTICE_RED_DOT], test: () => chat().noticeRed() },
  },
  chatLine: {
    on: MESSAGE_EVENTS,
    latest: () => chat().getLatestDownMsg(),
    speaker: speakerOf,
    open: id =>
      App.CtrlMgr.getCtrl(10007)?.openChannelChat(
        id,
        // The private channel opens on the first unread conversation.
        ...(id === PRIVATE ? [chat().getPcLatest()].filter(Boolean) : []),
      ),
  },
  links: {
    /** After watching a fight, the player returns to the conversation in which it was shared. */
    async fight({ svo: shared, channel, sendAid }) {
      // The player's own messages don't name the partner of their conversation.
      const back = { main: CHAT_WINDOW, param: [channel, sendAid, chat().selectPrivateAid] };
      const plays = await BattleProxy.inst().reportPlayBackReq(shared!.fid!, shared!.ty, channel, back);
      if (plays) closeChats();
    },
    legion: ({ svo: shared }) => showLegion(shared!.lid!),
  },
  playerCard: (id, from, metAt) => void ChatNewProxy.inst().checkAvatarReq(id, from, metAt),
  jumps: { 600: channel(CROSS), 601: channel(WORLD), 603: channel(LEGION), 604: channel(PRIVATE) },
});
