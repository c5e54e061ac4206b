import { App } from '../App';
import { Log } from '../Log';
import { ByteArrayMsg } from './ByteArrayMsg';
import { decodeFrame, encodeFrame, type Frame, type Reply } from './frame';

/** Encodes and decodes frames with JSON bodies, with the key of the current login. */
export class ByteArrayMsgByJson extends ByteArrayMsg {
  decode(frame: Uint8Array): Reply {
    return decodeFrame(frame, App.UserData.proxyUserKey);
  }

  encode(request: Frame): Uint8Array<ArrayBuffer> {
    Log.trace('send', request.protoType, request.ver || 1, request.body);
    return encodeFrame(request, App.UserData.proxyUserKey);
  }
}
