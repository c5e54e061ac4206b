import { once } from 'node:events';
import { afterAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { decodeFrame, encodeFrame } from '../src/core/wire/frame';
import { until } from '../testing/until';
import { mergeModules } from './answers';
import { commands } from './player';
import { startGameServer } from './server';

const server = await startGameServer(0, {
  answers: {
    3000: () => ({ well: 1 }),
    3001() {
      throw new Error('no such row');
    },
  },
  startingItems: { 1: 100, 30101: 5 },
  commands: { ...commands, dawn: { help: '', run: player => player.push(3000, { day: 2 }), relogin: true } },
});
afterAll(() => server.close());

/** Logs a player in, and collects all messages from the server. */
async function join(uid: string) {
  const heard: [type: number, state: number, body: object][] = [];
  let key = '';
  const socket = new WebSocket(`ws://localhost:${server.port}`);
  socket.on('message', data => {
    const { head, body } = decodeFrame(new Uint8Array(data as Buffer), key);
    if (head.protoType === 102) key = body.key + uid;
    heard.push([head.protoType, head.state, body]);
  });
  const ask = (protoType: number, body: object) => socket.send(encodeFrame({ protoType, ver: 1, state: 0, body }, key));
  await new Promise(open => socket.once('open', open));
  ask(102, { uid });
  await until(() => key);
  heard.length = 0;
  return { heard, ask, socket };
}

const [ann, bob] = await Promise.all([join('1_ann_7'), join('1_bob_8')]);

test('a command applies to all players, or to one without affecting the others', async () => {
  expect(server.command('give 30101:2;1:50', 'ann')).toBe('give 30101:2;1:50: done');
  server.command('state 3000 500', 'ann');
  for (const player of [ann, bob]) player.ask(3000, {});
  await until(() => ann.heard.length === 2 && bob.heard.length);
  expect(ann.heard).toEqual([
    [2300, 200, { ui: [{ i: 30_101, c: 7 }], ur: [{ i: 1, c: 150 }] }],
    [3000, 500, {}],
  ]);
  expect(bob.heard).toEqual([[3000, 200, { well: 1 }]]);
});

test('an invalid frame closes only its own connection', async () => {
  const { socket } = await join('1_eve_6');
  socket.send('unmasked', { mask: false });
  expect((await once(socket, 'close'))[0]).toBe(1002);
  expect(ann.socket.readyState).toBe(WebSocket.OPEN);
});

test('a command that fails returns an error', () => {
  for (const line of ['give 99999999:1', 'give 1:much', 'give'])
    expect([line, server.command(line)]).toEqual([line, expect.stringContaining('Error')]);
  expect(server.command('give 1:5', 'carl')).toContain('nobody is here');
});

test('missing replies, and replies that throw, are reported for the player who sent the request', async () => {
  for (const kind of ['error', 'warn'] as const) vi.spyOn(console, kind).mockImplementation(() => {});
  for (const type of [3001, 3002, 3002]) bob.ask(type, {});
  await until(() => bob.heard.length === 4);
  expect(bob.heard.slice(1).map(([type, state]) => ({ type, state }))).toEqual([
    { type: 3001, state: 500 },
    { type: 3002, state: 200 },
    { type: 3002, state: 200 },
  ]);
  expect(server.takeTroubles('ann')).toEqual([]);
  expect(server.takeTroubles('bob')).toEqual([
    expect.stringMatching(/request 3001 .*no such row/),
    expect.stringContaining('request 3002'),
  ]);
  expect(server.takeTroubles('bob')).toEqual([]);
});

test('two devices of one player get the same pushes, and a command applies once', async () => {
  const devices = [await join('1_dora_5'), await join('1_dora_5')];
  server.command('give 30101:2', 'dora');
  await until(() => devices.every(({ heard }) => heard.length));
  for (const { heard } of devices) expect(heard).toEqual([[2300, 200, { ui: [{ i: 30_101, c: 7 }] }]]);
});

test('a command that needs a reconnect sends its changes before it closes the connection', async () => {
  const carl = await join('1_carl_9');
  server.command('dawn', 'carl');
  await new Promise(closed => carl.socket.once('close', closed));
  expect(carl.heard).toEqual([[3000, 200, { day: 2 }]]);
});

test('starting items added while the server runs reach connected players', () => {
  server.setSandbox({ ...mergeModules({}), startingItems: { 1: 900, 30102: 4 } });
  const { holdings } = server.players.get('1_bob_8')!;
  expect({ known: holdings.get(1), added: holdings.get(30_102) }).toEqual({ known: 100, added: 4 });
});
