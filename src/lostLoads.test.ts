import { expect, test, vi } from 'vitest';
import { startGame } from '../testing/game';
import { App } from './core/App';
import type { Label } from './engine';

const game = await startGame();
const { viewArgsOf, open, view, tap, command, reconnect, holdReplies, settle, advance } = game;

const STAR_PAGE = 30104;
const WAR = 30920;
const [SIGN_UP, ALL_SERVERS] = [30925, 30930];
/** How long a login waits for the records of modes. */
const LOAD_TIMEOUT_MS = 3000;

/** Opens a view without a connection, and reconnects. */
async function openOffline(id: number, ...args: unknown[]): Promise<void> {
  const { send } = App.Socket;
  App.Socket.send = ({ protoType }) => App.MsgCenter.dropReplies(protoType);
  open(id, ...args);
  await settle();
  App.Socket.send = send;
  await reconnect();
  await settle();
  advance(1000);
}

test.each([
  ['the results of the slope', 45012],
  ['the results of the imperial city', 45211],
])('%s load after a reconnect', async (_, id) => {
  await openOffline(id, ...viewArgsOf(id));
  expect(view(id).lbRank.text).not.toBe('');
  App.ViewMgr.closeAll();
});

test("a general's next star loads after a reconnect", async () => {
  const { id } = App.UserData.hero.hs[1]!;
  await openOffline(30103, STAR_PAGE, id, 1);
  const [attack] = view(STAR_PAGE).grpAttrA.children as [Label];
  expect(attack.text).not.toBe('');
  App.ViewMgr.closeAll();
});

test('the war reports of all servers load after a reconnect', async () => {
  await command('war 1');
  open(WAR, SIGN_UP);
  await tap(view(SIGN_UP).btnApply);
  App.ViewMgr.closeAll();
  await command('war 0');
  await openOffline(WAR, ALL_SERVERS);
  const { title, gp, nothing } = view(ALL_SERVERS);
  expect([title.text, gp.children.length > 0, nothing.visible]).toEqual([
    App.tr(7366, App.UserData.unioBattle.mxt),
    true,
    false,
  ]);
  App.ViewMgr.closeAll();
});

test.each([
  ['a commission', 41401, 5501],
  ['a faction trial', 43201, 5621],
])('the window of %s stays open if the record arrives only after the reconnect', async (_, id, load) => {
  open(id, ...viewArgsOf(id));
  await settle();
  const deliverRecord = holdReplies(load);
  const reconnecting = reconnect();
  await settle();
  await vi.advanceTimersByTimeAsync(LOAD_TIMEOUT_MS);
  await reconnecting;
  const isOpen = () => App.ViewMgr.isOpen(id);
  expect(isOpen()).toBe(true);
  deliverRecord();
  await settle();
  expect(isOpen()).toBe(true);
  App.ViewMgr.closeAll();
});
