import '../../src/common/items/widgets';
import common from '../../src/common/module';
import { App } from '../../src/core/App';
import { GameData } from '../../src/core/GameData';
import { clock, Rect, stage } from '../../src/engine';
import legion from '../../src/legion/module';
import player from '../../src/player/module';
import { ChatNewProxy } from '../../src/social/chat/ChatNewProxy';
import chat from '../../src/social/chat/module';
import type { ChatMessage } from '../../src/social/chat/types';
import chatViews from '../../src/social/chat/views';
import ui from '../../src/ui/module';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { FRAME_MS } from './_stage';

/** Compares a chat of 500 lines that gets 20 more each second with one that gets none. Runs in the page. */
export const name = 'a frame of a busy chat with 500 lines';
export const limit = 1.3;
export const calls = 12;

/** Ids of the view and of the chat channel. */
const CHAT_WINDOW = 30003;
const WORLD_CHANNEL = 2;
const LINES = 500;
const FRAMES_A_LINE = 3;
const WORDS = '今天的商团便宜，快去看看。军团收人，每天在线就行，不强求战力，有意者私聊';

let next = 1;

/** Returns a new line with a text of its own, and its sender (`sAct`) with legion, head, frame, bubble and level. */
function line(): ChatMessage {
  const id = next++;
  const sAct = { n: `玩家${id % 50}`, ln: '桃园', h: 1001 + (id % 16), hb: 2001, bb: 5001, lv: 1 + (id % 90) };
  return { id, c: WORLD_CHANNEL, t: 1, s: id, sAct, st: id * 3000, msg: `${id}：${WORDS.slice(id % 20)}` };
}

export async function prepare(): Promise<Sides> {
  await startGame();

  const modules = [ui, common, player, legion, chat, chatViews];
  enter(modules, { id: 0, l: 100 });
  GameData.config['chat_base']![WORLD_CHANNEL]!.recordcount = LINES;
  App.UserData.chatnew.initModel({ msgs: Array.from({ length: LINES }, line) });
  if (!App.ViewMgr.open(CHAT_WINDOW, WORLD_CHANNEL)) throw new Error('the chat did not open');

  // In the game the city moves behind the chat. Without any movement, no frame would be drawn.
  const cloud = stage.addChild(Object.assign(new Rect(), { width: 9, height: 9, fillColor: 0xffffff }));
  let frame = 0;
  const gl = document.querySelector('canvas')!.getContext('webgl2')!;
  const pixel = new Uint8Array(4);
  const draw = () => {
    cloud.x = frame++ % 700;
    clock.advance(FRAME_MS);
    // Waits until the frame is drawn, so that the upload of new texts to the graphics card is measured too.
    gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
  };
  return {
    ours() {
      if (frame % FRAMES_A_LINE === 0) ChatNewProxy.inst().chatMsgPush({ msgs: [line()] });
      draw();
    },
    plain: draw,
  };
}
