import { host } from '../../engine/host/host';
import { BaseClass } from '../base';
import { Log } from '../Log';
import type { Frame } from './frame';
import { MsgCenter } from './MsgCenter';

/** Types of messages that the socket itself adds to the server's. */
export const SocketMsg = { OPEN: 7, CLOSED: 10, ERROR: 12 } as const;

/** Encodes requests, and decodes received bytes into the message queue. */
export interface BaseMsg {
  /** Drops the state of the previous connection. */
  reset(): void;
  receive(bytes: Uint8Array): void;
  encode(request: Frame): Uint8Array<ArrayBuffer>;
}

/** The connection to the game server. */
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

  /** Sends a request. Without a connection, the request is dropped and `SocketMsg.CLOSED` is queued. */
  send(request: Frame): void {
    if (!this.isConnecting) {
      MsgCenter.inst().dropReplies(request.protoType);
      MsgCenter.inst().cacheMsg(SocketMsg.CLOSED);
      return;
    }
    this.#socket!.send(this.#handler.encode(request));
  }

  /** Closes the connection without queueing `SocketMsg.CLOSED`. */
  close(): void {
    this.#release();
  }

  /** Whether the connection is open, not whether it is being opened. */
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
