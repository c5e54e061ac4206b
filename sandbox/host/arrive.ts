import type { App as Game } from '../../src/core/App';
import type { LoginUtil as Login } from '../../src/start/LoginUtil';

/**
 * `?open` in the address logs in without a tap; `?open=30300` also opens a view. `?open&tap` leaves this tap to a tool,
 * which finds all errors of the page in `faults`. For development servers only.
 */

const page = globalThis as typeof globalThis & {
  LoginUtil?: typeof Login;
  App?: typeof Game;
  visit?: object;
  faults?: string[];
};
const query = new URLSearchParams(location.search);
const view = query.get('open');

const POLL_MS = 20;
const CITY = 1;

async function waitUntil(condition: () => unknown): Promise<void> {
  while (!condition()) await new Promise(resolve => setTimeout(resolve, POLL_MS));
}

/** Collects errors, because not all browsers report them to tools. */
function collectFaults(): void {
  const faults: string[] = [];
  page.faults = faults;
  const describe = (fault: unknown) => (fault instanceof Error ? `${fault}\n${fault.stack}` : String(fault));
  addEventListener('error', ({ error, message }) => faults.push(describe(error ?? message)));
  addEventListener('unhandledrejection', ({ reason }) => faults.push(describe(reason)));
  addEventListener('securitypolicyviolation', ({ violatedDirective, blockedURI }) =>
    faults.push(`${violatedDirective} forbids ${blockedURI}`),
  );
  const { error } = console;
  console.error = (...words) => {
    error(...words);
    faults.push(words.map(describe).join(' '));
  };
}

async function logIn(): Promise<void> {
  await waitUntil(() => page.LoginUtil?.LoginUI?.stage);
  const screen = page.LoginUtil!.LoginUI!;
  screen.checkBool = true;
  if (!query.has('tap')) screen.doLogin();
  await waitUntil(() => page.App?.SceneMgr.getCurrScene() === CITY);
  const visit = await import('./visit');
  await waitUntil(visit.complete);
  visit.logToasts();
  page.visit = visit;
  if (view) visit.open(Number(view));
}

if (query.has('tap')) collectFaults();
if (view !== null) void logIn();
