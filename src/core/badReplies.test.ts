import { afterEach, expect, test, vi } from 'vitest';
import { faults } from '../../testing/faults';
import { startGame } from '../../testing/game';
import { App } from './App';
import { contributions } from './contributions';
import { isRecord } from './values';
import { decodeFrame, encodeFrame } from './wire/frame';

const { login, viewArgsOf, push, settle } = await startGame();

/** Invalid values that replace those of the server. */
const ODD = [1, '', 'odd', [], {}, undefined];

/** Selects the mix of invalid values, from 0 to 5. Each field gets its value by its name and this number. */
const SHIFT = 1;

const sumOf = (name: string): number => [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 0);
const spoiled = (names: Iterable<string>, shift = SHIFT): object =>
  Object.fromEntries([...names].map(name => [name, structuredClone(ODD[(sumOf(name) + shift) % ODD.length])]));

/** Message type of the player's record, without whose level a login fails. */
const PLAYER = 2001;

/** Names of all fields that a login has received. */
const names = new Set<string>();

// A dropped value is reported when it arrives, which may be after a screen has requested it.
afterEach(async () => {
  await settle();
  expect(faults().filter(fault => !/^message \d+: .* is no /.test(fault))).toEqual([]);
});

/** Opens every screen and returns the failures. Screens whose arguments the player lacks are skipped. */
function failing(): string[] {
  for (const view of App.ViewMgr.registeredKeys) {
    const args = (() => {
      try {
        return viewArgsOf(view);
      } catch {
        return [undefined];
      }
    })();
    if (args.includes(undefined)) continue;
    App.ViewMgr.open(view, ...args);
    App.ViewMgr.close(view);
  }
  return faults().filter(fault => /^(open|close) view/.test(fault));
}

test('every screen opens after a login with invalid data', async () => {
  const { cacheMsg } = App.MsgCenter;
  const arrives = vi.spyOn(App.MsgCenter, 'cacheMsg').mockImplementation((type, reply: any) => {
    for (const name of Object.keys(reply.body)) names.add(name);
    const body = { ...spoiled(Object.keys(reply.body)), ...(type === PLAYER && { l: reply.body.l }) };
    cacheMsg.call(App.MsgCenter, type, { ...reply, body });
  });
  await login();
  arrives.mockRestore();
  expect(names.size).toBeGreaterThan(100);
  expect(failing()).toEqual([]);
});

/** Returns a copy with a null after the first row of each list of records. */
function withNulls(part: any): any {
  if (typeof part !== 'object' || part === null) return part;
  if (!Array.isArray(part))
    return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, withNulls(value)]));
  const rows = part.map(withNulls);
  return isRecord(part[0]) ? rows.toSpliced(1, 0, null) : rows;
}

test('a null in a list of records affects no other row', async () => {
  const held = () => [App.UserData.hero.hs.length, App.UserData.bag.getPropsData().length];
  await login();
  const before = held();
  const { cacheMsg } = App.MsgCenter;
  const arrives = vi.spyOn(App.MsgCenter, 'cacheMsg').mockImplementation((type, { head, body }: any) => {
    const frame = encodeFrame({ protoType: type, state: head.state, body: withNulls(body) }, '');
    cacheMsg.call(App.MsgCenter, type, decodeFrame(frame, ''));
  });
  await login();
  arrives.mockRestore();
  expect(Math.min(...before)).toBeGreaterThan(10);
  expect(held()).toEqual(before);
  expect(failing()).toEqual([]);
});

test("a login without a player's record fails", async () => {
  const { cacheMsg } = App.MsgCenter;
  const arrives = vi.spyOn(App.MsgCenter, 'cacheMsg').mockImplementation((type, reply: any) => {
    cacheMsg.call(App.MsgCenter, type, type === PLAYER ? { ...reply, body: null } : reply);
  });
  await expect(login()).rejects.toThrow('no player');
  arrives.mockRestore();
});

test('every screen opens after pushes with invalid data', async () => {
  const listens = vi.spyOn(App.MsgCenter, 'addListener');
  await login();
  const pushes = listens.mock.calls.map(([type]) => type);
  expect(pushes.length).toBeGreaterThan(100);
  for (const turn of ODD.keys()) {
    const shift = SHIFT + 1 + turn;
    for (const type of pushes) push(type, spoiled(names, shift));
    for (const { id } of contributions.all('activities')) {
      const record = contributions.get('activityModels', id)?.()?.actData ?? {};
      push(2107, { ...spoiled(Object.keys(record), shift), id, parVer: undefined });
    }
  }
  await settle();
  expect(failing()).toEqual([]);
});
