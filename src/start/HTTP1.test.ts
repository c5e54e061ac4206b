import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from 'vitest';
import { type AccountServer, readFields, startAccountServer } from '../../sandbox/account';
import { accountServer, HTTP1 } from './HTTP1';
import type { AccountReply } from './types';

let server: AccountServer;
let address: string;

beforeAll(async () => {
  vi.useRealTimers();
  vi.stubGlobal('console', { ...console, log() {} });
  server = await startAccountServer(0, { address: 'game', host: '127.0.0.1' });
  address = `http://127.0.0.1:${server.port}`;
});

afterEach(() => {
  Object.assign(server.faults, { fail: 0, silent: '', refuse: '' });
  vi.restoreAllMocks();
  vi.useRealTimers();
});

afterAll(() => server.close());

const post = (url: string, body = '') => new Promise<AccountReply>(resolve => new HTTP1().post(url, body, resolve));

/** Lets only the mock server reply. Other requests end like in Safari, which reports a timeout as an "AbortError". */
function silenceOthers() {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const { fetch } = globalThis;
  return vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation((url, options) =>
      String(url).startsWith(address)
        ? fetch(url, options)
        : new Promise((_, reject) =>
            options!.signal!.addEventListener('abort', () => reject(new DOMException('aborted', 'AbortError'))),
          ),
    );
}
const TIMEOUT_MS = 30_000;

test.each([
  { uid: 'u_1', ts: '1700000000000' },
  { roleName: '赵云&uid=2', money: 0.29, cid: undefined, extra: null, white: true },
  { marks: "-_.!~*'() %+/=", empty: '' },
])('the account server can decrypt %o', record => {
  const body = new HTTP1('').encrypParams(record);
  expect(body).toMatch(/^p=[\w%]+$/);
  expect(readFields(body)).toEqual(Object.fromEntries(Object.entries(record).map(([k, v]) => [k, String(v)])));
});

describe('a request calls back exactly once', () => {
  // A reply of the server contains `s` (0 is success). Without one, the client sets `state` to 500.
  test.each([
    { what: 'at once', faults: {}, s: 0, tries: 1 },
    { what: 'at the third attempt', faults: { fail: 2 }, s: 0, tries: 3 },
    { what: 'with an error after three failures', faults: { fail: 3 }, state: 500, tries: 3 },
    { what: 'with an error after an empty reply', faults: { silent: '/notice' }, state: 500, tries: 1 },
  ])('$what', async ({ faults, s, state, tries }) => {
    Object.assign(server.faults, faults);
    Object.assign(accountServer, { accURL: address, accURLBak: '' });
    const fetch = vi.spyOn(globalThis, 'fetch');
    const reply = await post(`${address}/notice`);
    expect([reply.s, reply.state, fetch.mock.calls.length]).toEqual([s, state, tries]);
  });

  test.each([
    { path: '/notice', backup: '', tries: 1 },
    { path: '/notice', backup: 'http://other', tries: 3 },
    { path: '/order', backup: 'http://other', tries: 1 },
  ])('after a timeout, $path is requested $tries times if the backup is "$backup"', async ({ path, backup, tries }) => {
    Object.assign(accountServer, { accURL: 'http://silent', accURLBak: backup, createOrderURI: '/order' });
    const fetch = silenceOthers();
    const reply = post(path);
    await vi.advanceTimersByTimeAsync(tries * TIMEOUT_MS);
    expect([(await reply).state, fetch.mock.calls.length]).toEqual([500, tries]);
  });

  test('with a reply of the backup, if the first address fails or times out', async () => {
    Object.assign(accountServer, { accURL: 'http://127.0.0.1:1', accURLBak: address });
    expect((await post('/notice')).s).toBe(0);
    Object.assign(accountServer, { accURL: 'http://silent', accURLBak: address });
    silenceOthers();
    const reply = post('/notice');
    await vi.advanceTimersByTimeAsync(TIMEOUT_MS);
    expect((await reply).s).toBe(0);
  });
});
