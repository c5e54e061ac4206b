import { afterEach, expect, test, vi } from 'vitest';
import { type BaseMsg, Socket } from './Socket';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['http:', 'game.example:9000', 'ws://game.example:9000'],
  ['https:', 'game.example:9000', 'wss://game.example:9000'],
  ['https:', 'wsgame.example:9000', 'wss://wsgame.example:9000'],
  ['http:', 'wss://game.example', 'wss://game.example'],
])('on a page of %s, the address %s becomes %s', (protocol, address, expected) => {
  const connected = vi.fn();
  vi.stubGlobal('location', { protocol });
  vi.stubGlobal(
    'WebSocket',
    class {
      constructor(url: string) {
        connected(url);
      }
    },
  );
  const socket = new Socket();
  socket.initServer({ reset() {} } as BaseMsg);
  socket.connect(address);
  expect(connected.mock.calls).toEqual([[expected]]);
});
