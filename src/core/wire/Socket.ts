import { host } from '../../engine/host/host';
import { BaseClass } from '../base';
import { Log } from '../Log';
import type { Frame } from './frame';
import { MsgCenter } from './MsgCenter';

/** Numbers that the socket itself queues, among those of the server. */
export const SocketMsg = { OPEN: 7, CLOSED: 10, ERROR: 12 } as const;

/** Turns requests into bytes, and bytes into queued messages. */
export interface BaseMsg {
  /** A new connection begins: nothing of the last one counts any more. */
  reset(): void;
  receive(bytes: Uint8Array): void;
  encode(request: Frame): Uint8Array<ArrayBuffer>;
}

/** The one connection to the game server. */
export class Socket extends BaseClass {
  #handler!: BaseMsg;
  #socket: WebSocket | null = null;

  initServer(handler: BaseMsg): void {
    this.#handler = handler;
  }

  connect(address: string): void {
    const url = /^wss?:/.test(address) ? address : `${host.isSecure ? 'wss' : 'ws'}://${address}`;
    this.#release();
    MsgCenter.inst().dropQueue();
    this.#handler.reset();
    const socket = host.connect(url);
    if (!socket) {
      Log.trace('不支持WebSocket');
      return;
    }
    socket.binaryType = 'arraybuffer';
    socket.onopen = () => MsgCenter.inst().cacheMsg(SocketMsg.OPEN);
    socket.onmessage = ({ data }) => {
      if (typeof data === 'string') console.error('decode error:', 'dropped a text: frames are binary messages');
      else this.#handler.receive(new Uint8Array(data as ArrayBuffer));
    };
    socket.onclose = () => this.#onClose();
    socket.onerror = () => {
      console.log('onSocketError');
      MsgCenter.inst().cacheMsg(SocketMsg.ERROR);
    };
    this.#socket = socket;
  }

  /** Sends a request; without a connection it is lost, and the loss is told as a message. */
  send(request: Frame): void {
    if (!this.isConnecting) {
      MsgCenter.inst().dropReplies(request.protoType);
      MsgCenter.inst().cacheMsg(SocketMsg.CLOSED);
      return;
    }
    this.#socket!.send(this.#handler.encode(request));
  }

  /** Ends the connection without a word to anybody. */
  close(): void {
    this.#release();
  }

  get isConnecting(): boolean {
    return this.#socket?.readyState === 1;
  }

  #onClose(): void {
    console.log('onSocketClose');
    this.#release();
    MsgCenter.inst().cacheMsg(SocketMsg.CLOSED);
  }

  #release(): void {
    const socket = this.#socket;
    if (!socket) return;
    console.log('removeEvents&close');
    this.#socket = null;
    socket.onopen = socket.onmessage = socket.onclose = socket.onerror = null;
    socket.close();
    MsgCenter.inst().dropReplies();
  }
}
