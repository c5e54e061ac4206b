import { App } from '../App';
import { Log } from '../Log';
import { MsgCenter } from '../MsgCenter';
import type { BaseMsg } from '../Socket';
import { decodeBody, decodeHead, encodeFrame, type Frame, type FrameHead, HEAD_LENGTH } from './frame';

export interface Reply<T = any> {
  head: FrameHead;
  body: T;
}

/** Reads one frame from each message of the socket. A broken one is dropped with one line, and spoils no other. */
export class ByteArrayMsgByJson implements BaseMsg {
  /** The beginning of a frame whose header was cut short. */
  #rest = new Uint8Array();

  reset(): void {
    this.#rest = new Uint8Array();
  }

  receive(message: Uint8Array): void {
    const bytes = this.#rest.length ? join(this.#rest, message) : message;
    this.#rest = new Uint8Array();
    if (bytes.length < HEAD_LENGTH) {
      this.#rest = bytes.slice();
      return;
    }
    try {
      const reply = this.decode(bytes);
      if (reply) MsgCenter.inst().cacheMsg(Math.abs(reply.head.protoType), reply);
    } catch (error) {
      console.error('decode error:', error instanceof Error ? error.message : error);
    }
  }

  decode(bytes: Uint8Array): Reply | undefined {
    const head = decodeHead(bytes);
    const end = HEAD_LENGTH + head.len;
    if (head.len < 0 || end > bytes.length) {
      console.warn('frame cut short:', head.protoType, head.len);
      return undefined;
    }
    const text = decodeBody(head.ver, bytes.subarray(HEAD_LENGTH, end), App.UserData.proxyUserKey);
    return { head, body: JSON.parse(text) };
  }

  encode(request: Frame): Uint8Array<ArrayBuffer> {
    Log.trace('send', request.protoType, request.ver ?? 1, request.body);
    return encodeFrame(request, App.UserData.proxyUserKey);
  }
}

function join(a: Uint8Array, b: Uint8Array): Uint8Array<ArrayBuffer> {
  const both = new Uint8Array(a.length + b.length);
  both.set(a);
  both.set(b, a.length);
  return both;
}
