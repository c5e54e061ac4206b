import { FireEventType } from '../start/FireEventType';
import { LoginUtil } from '../start/LoginUtil';
import { platform } from '../start/platform';
import { App } from './App';
import { BaseProxy } from './BaseProxy';
import { GameEvent } from './EventMgr';
import { GameUtils } from './GameUtils';
import { Log } from './Log';
import { LoginEvent } from './LoginEvent';
import { SocketMsg } from './Socket';
import type { Reply } from './wire/ByteArrayMsgByJson';

const CONNECT_MS = 5000;
/** A login that is not answered leaves the player as stranded as one that was refused. */
const ANSWER_MS = 15_000;

const LOGIN = 102;
const KICKED = 101;
const OTHER_DEVICE = 204;
const REFUSALS = [OTHER_DEVICE, 205];

/** Opens the connection to the chosen server and logs the role in. */
export class LoginProxy extends BaseProxy {
  /** The time limit of the attempt under way; each attempt takes its own with it. */
  #limit: ReturnType<typeof setTimeout> | undefined;

  roleloginReq(): void {
    LoginUtil.recordData(140);
    LoginUtil.dataPlacement(90100);
    this.connect(LoginUtil.accountData.lastServer!.ad);
  }

  connect(address: string): void {
    App.Socket.connect(address);
    this.receiveServerMsgOnce(SocketMsg.OPEN, this.#onOpen, this);
    this.#after(CONNECT_MS, () => {
      if (!App.Socket.isConnecting) App.EventMgr.event(LoginEvent.DO_SOCKET_CLOSE);
    });
  }

  /** The engine's timers stand still while a login is under way; this one must not. */
  #after(ms: number, late: () => void): void {
    clearTimeout(this.#limit);
    this.#limit = setTimeout(late, ms);
  }

  #onOpen(): void {
    console.log('连接成功');
    this.registerPushMsg();
    const { uid, token, channel, lastServer } = LoginUtil.accountData;
    const body = { uid, token, channel, os: platform.getOs(), sid: lastServer!.id, ver: 0 };
    this.receiveServerMsgOnce(LOGIN, this.roleLoginRes, this);
    this.#after(ANSWER_MS, () => this.#fail());
    this.sendSocketMsg({ protoType: LOGIN, ver: 1, body });
  }

  #fail(): void {
    LoginUtil.showError(LoginUtil.tr(2), () => GameUtils.restartLogin());
  }

  override registerPushMsg(): void {
    this.receiveServerMsg(SocketMsg.CLOSED, this.onDisconn, this);
    this.receiveServerMsg(KICKED, this.roleLoginOut, this);
  }

  override unRegisterPushMsg(): void {
    this.removeServerMsg(SocketMsg.CLOSED, this.onDisconn, this);
    this.removeServerMsg(KICKED, this.roleLoginOut, this);
  }

  onDisconn(): void {
    Log.trace('socket close 全局广播');
    clearTimeout(this.#limit);
    App.EventMgr.event(LoginEvent.DO_SOCKET_CLOSE);
  }

  roleLoginRes({ head, body }: Reply<{ key: string }>): void {
    clearTimeout(this.#limit);
    if (head.state !== 200) {
      console.error(`错误${head.state}请重新登录。`);
      this.#fail();
      return;
    }
    App.UserData.proxyUserKey = `${body.key}${LoginUtil.accountData.uid}`;
    LoginUtil.accountData.reconnectNum = 0;
    App.EventMgr.event(GameEvent.LOGIN_COMPLETE);
  }

  /** The account plays on another device now. */
  roleLoginOut({ head }: Reply): void {
    if (LoginUtil.LoginError || !REFUSALS.includes(head.state)) return;
    LoginUtil.accountData.reconnectNum = LoginUtil.accountData.reconnectMax;
    LoginUtil.showError(LoginUtil.tr(3), () => GameUtils.restartLogin());
    if (head.state === OTHER_DEVICE) void platform.fireEvent(FireEventType.OTHER_PLACE_LOGDIN);
  }
}
