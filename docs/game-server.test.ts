import { afterAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startAccountServer } from '../sandbox/account';
import { decodeFrame, encodeFrame } from '../src/core/wire/frame';
import { startGameServer } from './game-server';

vi.useRealTimers();

const accounts = await startAccountServer(0, { address: '' });
const ACCOUNTS = `http://localhost:${accounts.port}`;
const game = await startGameServer(0, 12, ACCOUNTS);
afterAll(() => {
  game.close();
  return accounts.close();
});

const logIn = async (acc: string) => {
  const reply = await fetch(`${ACCOUNTS}/login`, { method: 'POST', body: new URLSearchParams({ acc }) });
  return (await reply.json()).r;
};

/** A connection that asks for this and that, and what it has heard: each message with its state and body. */
async function connect(...requests: [message: number, body: object][]) {
  const heard: [number, number, object][] = [];
  const socket = new WebSocket(`ws://localhost:${game.port}`);
  socket.on('message', data => {
    const { head, body } = decodeFrame(new Uint8Array(data as Buffer), '');
    heard.push([head.protoType, head.state, body]);
  });
  await new Promise(open => socket.once('open', open));
  for (const [protoType, body] of requests) {
    const { length } = heard;
    socket.send(encodeFrame({ protoType, body }, ''));
    await vi.waitUntil(() => heard.length > length);
  }
  return { heard, socket };
}

test('the example lets in whom the account server knows, gives him things, and has him give way', async () => {
  const { uid, key: token } = await logIn('ann');
  const key = expect.any(String);
  const former = await connect([102, { uid, token }], [2001, {}], [5200, {}]);
  expect(former.heard).toEqual([
    [102, 200, { key }],
    [2001, 200, { n: '主公1', l: 1, s: 0 }],
    [5200, 200, {}],
  ]);
  game.give(uid, 30_101, 5);
  await vi.waitUntil(() => former.heard.length === 4);
  expect(former.heard[3]).toEqual([2300, 200, { ui: [{ i: 30_101, c: 5 }] }]);

  const closed = new Promise(close => former.socket.once('close', close));
  const next = await connect([102, { uid, token }], [2401, {}]);
  await closed;
  expect(former.heard[4]).toEqual([101, 204, {}]);
  expect(next.heard[1]).toEqual([2401, 200, { il: [{ i: 30_101, c: 5 }] }]);
  expect((await logIn('ann')).preSid).toBe(12);
});

test('and nobody else', async () => {
  const { key: token } = await logIn('bob');
  const { uid } = await logIn('ann');
  const login = { uid, token };
  expect((await connect([102, login], [102, { uid }], [102, { uid: '', token: 'x' }])).heard).toEqual(
    Array(3).fill([102, 401, {}]),
  );
});
