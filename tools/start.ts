import { watch } from 'node:fs';
import { createInterface } from 'node:readline';
import { createServer } from 'vite';
import { startAccountServer } from '../sandbox/account';
import { startGameServer } from '../sandbox/server';
import { ROOT } from './bundle';
import { buildResources } from './resource';

export interface Running {
  url: string;
  game: Awaited<ReturnType<typeof startGameServer>>;
  account: Awaited<ReturnType<typeof startAccountServer>>;
  /** Loads every open page anew. */
  reload(): void;
  close(): Promise<void>;
}

/**
 * The client on a development server, with the stand-ins it talks to; ports follow the first one. Pages follow changes of
 * the source, unless they are to stay as they are.
 */
export async function startAll(port = 4700, live = true): Promise<Running> {
  await buildResources();
  const game = await startGameServer(port + 2);
  const account = await startAccountServer(port + 1, { address: `localhost:${port + 2}` });
  const vite = await createServer({
    configFile: `${ROOT}/vite.config.ts`,
    server: { port, strictPort: true, host: true, ...(!live && { hmr: false, watch: null }) },
    // Libraries that are found only later make a page load anew, which one that stays as it is cannot.
    ...(!live && { cacheDir: `${ROOT}/build/cache/vite-${port}`, optimizeDeps: { force: true } }),
    logLevel: 'warn',
  });
  await vite.listen();
  return {
    url: `http://localhost:${port}/`,
    game,
    account,
    reload: () => vite.ws.send({ type: 'full-reload' }),
    async close() {
      await Promise.all([vite.close(), account.close(), game.close()]);
    },
  };
}

/** Builds again shortly after the last of several changes; code matters too, for the pictures that it names. */
function rebuildOnChange({ reload }: Running): void {
  let waiting: NodeJS.Timeout | undefined;
  for (const folder of ['resource', 'src']) {
    watch(`${ROOT}/${folder}`, { recursive: true }, (_, file) => {
      if (file?.endsWith('.gen.ts')) return;
      clearTimeout(waiting);
      waiting = setTimeout(() => {
        buildResources().then(
          () => folder === 'resource' && reload(),
          error => console.error(String(error.message ?? error)),
        );
      }, 200);
    });
  }
}

const ACCOUNT_HELP = `fail COUNT           the account server fails so many times
silent PATH          it answers nothing there (without a path, it does again)
refuse TEXT          it refuses every login (without a text, it stops)`;

/** Trouble by name: what the account server does not know is the game server's. */
function command({ game, account }: Running, line: string): string {
  const [name = '', ...words] = line.trim().split(' ');
  const text = words.join(' ');
  if (!(name in account.faults)) return game.command(line) + (name === 'help' ? `\n${ACCOUNT_HELP}` : '');
  Object.assign(account.faults, { [name]: name === 'fail' ? Number(text) : text });
  return `${line}: done`;
}

if (process.argv[1] === import.meta.filename) {
  const running = await startAll(Number(process.env['PORT'] ?? 4700));
  rebuildOnChange(running);
  console.log(`
Open ${running.url}  (?account=new, old, white, maintenance or empty)
Type "help" for what the servers do on request.`);
  createInterface({ input: process.stdin }).on('line', line => console.log(command(running, line)));
}
