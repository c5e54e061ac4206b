import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdir, rm } from 'node:fs/promises';
import { setTimeout as wait } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { ROOT } from './bundle';
import { firstOfFreePorts } from './ports';

/** Controls pages by WebDriver: Firefox by its new protocol, BiDi, and WebKit by the classic one. */

/** A page that a tool controls. Only one call may be pending. */
export interface RemotePage {
  goTo(url: string): Promise<unknown>;
  /** Returns the value of an expression, converted by JSON. */
  evaluate(expression: string): Promise<any>;
  /** Performs the actions of a finger or a keyboard, which both protocols define alike. */
  perform(input: object): Promise<unknown>;
  /** Returns a PNG file in base64. */
  photograph(): Promise<string>;
}

/** Environment of the programs, and the signal that ends them. */
export type Options = Pick<SpawnOptions, 'env' | 'signal'>;

/** Size of the pages. The window of WebKit cannot be as narrow. */
const SIZE = { width: 360, height: 640 };

/** Starts a program that also ends when this process is killed. */
const launch = (program: string, args: string[], options: SpawnOptions): ChildProcess =>
  spawn('setpriv', ['--pdeathsig', 'TERM', program, ...args], options);

/** Starts a program, and returns what the pattern finds in its output. */
function start(program: string, args: string[], pattern: RegExp, options: Options): Promise<string> {
  const child = launch(program, args, { ...options, stdio: ['ignore', 'pipe', 'pipe'] });
  return new Promise((resolve, reject) => {
    let output = '';
    const read = (part: Buffer) => {
      output += part;
      const found = pattern.exec(output);
      if (found) resolve(found[1]!);
    };
    child.stdout!.on('data', read);
    child.stderr!.on('data', read);
    child.on('error', reject);
    child.on('close', () => reject(new Error(`${program} has stopped: ${output}`)));
  });
}

/** Starts a screen that exists only in memory. Returns the environment for programs that use it. */
export async function startScreen(program: string, signal: AbortSignal): Promise<NodeJS.ProcessEnv> {
  const display = await start(program, ['-displayfd', '1', '-nolisten', 'tcp'], /^(\d+)\n/m, { signal });
  // On a Wayland desktop, the browsers would open their windows there.
  return { ...process.env, DISPLAY: `:${display}`, GDK_BACKEND: 'x11' };
}

export async function startFirefox(program: string, options: Options): Promise<RemotePage> {
  const profile = `${ROOT}/build/cache/firefox`;
  await rm(profile, { recursive: true, force: true });
  await mkdir(profile, { recursive: true });
  const args = ['--remote-debugging-port=0', '--profile', profile];
  // Firefox does not start if it cannot write to the home folder.
  const env = { ...options.env, HOME: profile };
  const url = await start(program, args, /BiDi listening on (\S+)\n/, { ...options, env });
  const socket = new WebSocket(`${url}/session`);
  await once(socket, 'open');
  const stopped = once(socket, 'close').then(() => {
    throw new Error(`${program} has stopped`);
  });
  const send = async (method: string, params: object): Promise<any> => {
    socket.send(JSON.stringify({ id: 0, method, params }));
    const [reply] = await Promise.race([once(socket, 'message'), stopped]);
    const { result, message } = JSON.parse(String(reply));
    if (!result) throw new Error(message);
    return result;
  };
  await send('session.new', { capabilities: {} });
  const [{ context }] = (await send('browsingContext.getTree', {})).contexts;
  await send('browsingContext.setViewport', { context, viewport: SIZE });
  return {
    goTo: url => send('browsingContext.navigate', { context, url, wait: 'complete' }),
    async evaluate(expression) {
      const { result, exceptionDetails } = await send('script.evaluate', {
        expression: `JSON.stringify([${expression}])`,
        target: { context },
        awaitPromise: false,
      });
      if (exceptionDetails) throw new Error(exceptionDetails.text);
      return JSON.parse(result.value)[0];
    },
    perform: input => send('input.performActions', { context, actions: [input] }),
    photograph: async () => (await send('browsingContext.captureScreenshot', { context })).data,
  };
}

export async function startWebKit(program: string, options: Options): Promise<RemotePage> {
  const port = await firstOfFreePorts();
  const driver = launch(program, [`--port=${port}`], { ...options, stdio: 'ignore' });
  const stopped = once(driver, 'close').then(() => {
    throw new Error(`${program} has stopped`);
  });
  const send = async (path: string, body?: object): Promise<any> => {
    const request = body && { method: 'POST', body: JSON.stringify(body) };
    const { value } = (await (await fetch(`http://127.0.0.1:${port}${path}`, request)).json()) as any;
    if (value?.error) throw new Error(value.message);
    return value;
  };
  while (!(await Promise.race([stopped, send('/status').catch(() => undefined)]))) await wait(50);
  const { sessionId } = await send('/session', { capabilities: {} });
  const page = `/session/${sessionId}`;
  await send(`${page}/window/rect`, SIZE);
  return {
    goTo: url => send(`${page}/url`, { url }),
    evaluate: async expression =>
      JSON.parse(await send(`${page}/execute/sync`, { script: `return JSON.stringify([${expression}])`, args: [] }))[0],
    perform: input => send(`${page}/actions`, { actions: [input] }),
    photograph: () => send(`${page}/screenshot`),
  };
}
