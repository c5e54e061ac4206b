import type { App as Game } from '../../src/core/App';
import type { LoginUtil as Login } from '../../src/start/LoginUtil';

/** `?open` in the address logs in without a tap; `?open=30300` also opens a view. For development servers only. */

const page = globalThis as typeof globalThis & { LoginUtil?: typeof Login; App?: typeof Game; visit?: object };
const view = new URLSearchParams(location.search).get('open');

const POLL_MS = 20;
const CITY = 1;

async function waitUntil(condition: () => unknown): Promise<void> {
  while (!condition()) await new Promise(resolve => setTimeout(resolve, POLL_MS));
}

async function logIn(): Promise<void> {
  await waitUntil(() => page.LoginUtil?.LoginUI?.stage);
  const screen = page.LoginUtil!.LoginUI!;
  screen.checkBool = true;
  screen.doLogin();
  await waitUntil(() => page.App?.SceneMgr.getCurrScene() === CITY);
  const visit = await import('./visit');
  await waitUntil(visit.complete);
  page.visit = visit;
  if (view) visit.open(Number(view));
}

if (view !== null) void logIn();
