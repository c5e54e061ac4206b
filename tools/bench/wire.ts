import '../../src/engine/host/node';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { inflate } from 'pako';
import { App } from '../../src/core/App';
import { ByteArrayMsgByJson } from '../../src/core/wire/ByteArrayMsgByJson';
import { BodyVersion, encodeFrame, HEAD_LENGTH } from '../../src/core/wire/frame';
import { decrypt } from '../../src/start/xxtea';
import type { Result } from '../bench';

/** Numbers of encoded messages. */
const FRAMES = 10_000;
const MANY_FRAMES = 100_000;
const ROUNDS = 15;
const KEY = 'k3y-of-this-login';
const MESSAGES = [2300, 2401, 2500, 2750];

/** Returns typical messages of a session: mostly small ones, sometimes a list, in all three encodings. */
function traffic(count: number): Uint8Array[] {
  const versions = Object.values(BodyVersion);
  return Array.from({ length: count }, (_, index) => {
    const rows = index % 10 ? 1 + (index % 4) : 60;
    const list = Array.from({ length: rows }, (_, row) => ({ i: 30_000 + row, c: index + row, n: '青龙偃月刀' }));
    const frame = { protoType: MESSAGES[index % MESSAGES.length]!, ver: versions[index % versions.length]! };
    return encodeFrame({ ...frame, state: 200, body: { ob: list } }, KEY);
  });
}

let served = 0;

/** Handles messages as in the game: they are queued, and each call of `dispatch` takes some of them. */
function play(frames: Uint8Array[], wire: ByteArrayMsgByJson): void {
  for (const frame of frames) wire.receive(frame);
  for (const target = served + frames.length; served < target; ) App.MsgCenter.dispatch();
}

const decoder = new TextDecoder();
/** Position of the body's encoding in a frame's head. */
const VERSION_AT = 10;

/** Only decodes the messages, which any client has to do. */
function parse(frames: Uint8Array[]): void {
  for (const frame of frames) {
    const body = frame.subarray(HEAD_LENGTH);
    const ver = frame[VERSION_AT];
    if (ver === BodyVersion.DEFLATED) JSON.parse(decoder.decode(inflate(body)));
    else if (ver === BodyVersion.ENCIPHERED) JSON.parse(decrypt(body, KEY)!);
    else JSON.parse(decoder.decode(body));
  }
}

function timed(work: () => void): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

const median = (values: number[]): number => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

/** Returns the used memory after a garbage collection. */
function memory(): number {
  setFlagsFromString('--expose-gc');
  const collect: () => void = runInNewContext('gc');
  collect();
  return process.memoryUsage().heapUsed;
}

export async function run(): Promise<Result[]> {
  App.UserData.proxyUserKey = KEY;
  for (const type of MESSAGES) App.MsgCenter.addListener(type, () => served++, null);
  const wire = new ByteArrayMsgByJson();
  const frames = traffic(FRAMES);
  const ratios = Array.from({ length: ROUNDS }, () => timed(() => play(frames, wire)) / timed(() => parse(frames)));
  const before = memory();
  for (let played = 0; played < MANY_FRAMES; played += frames.length) play(frames, wire);
  return [
    { name: '10,000 frames decoded and handed out', value: median(ratios), limit: 1.3 },
    { name: 'memory after 100,000 frames, as a ratio', value: memory() / before, limit: 1.02 },
  ];
}
