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
  close(): Promise<void>;
}

/** The client on a development server, with the stand-ins it talks to; ports follow the first one. */
export async function startAll(port = 4700): Promise<Running> {
  await buildResources();
  const game = await startGameServer(port + 2);
  const account = await startAccountServer(port + 1, { address: `localhost:${port + 2}` });
  const vite = await createServer({
    configFile: `${ROOT}/vite.config.ts`,
    server: { port, strictPort: true, host: true },
    logLevel: 'warn',
  });
  await vite.listen();
  return {
    url: `http://localhost:${port}/`,
    game,
    account,
    async close() {
      await Promise.all([vite.close(), account.close(), game.close()]);
    },
  };
}

/** Builds again shortly after the last of several changes. */
function rebuildOnChange(): void {
  let waiting: NodeJS.Timeout | undefined;
  watch(`${ROOT}/resource`, { recursive: true }, () => {
    clearTimeout(waiting);
    waiting = setTimeout(() => {
      buildResources().then(
        () => console.log('resources built'),
        error => console.error(String(error.message ?? error)),
      );
    }, 200);
  });
}

if (process.argv[1] === import.meta.filename) {
  const { url, game } = await startAll(Number(process.env['PORT'] ?? 4700));
  rebuildOnChange();
  console.log(
    `\nOpen ${url}  (?account=new, old, white, maintenance or empty)\nType "help" for what the game server does on request.`,
  );
  createInterface({ input: process.stdin }).on('line', line => console.log(game.command(line)));
}
