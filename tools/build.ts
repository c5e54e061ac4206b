import { gzipSync } from 'node:zlib';
import { build, type Rolldown } from 'vite';
import { ROOT } from './bundle';
import { buildResources } from './resource';

/** Players see the first picture only after this much has come. */
const START_LIMIT_KB = 250;

/** The static client for a web host. Start script and game script share one copy of whatever both need. */
await buildResources();
const { output } = (await build({
  configFile: `${ROOT}/vite.config.ts`,
  logLevel: 'warn',
  build: {
    rolldownOptions: {
      input: { index: 'sandbox/host/index.html', start: 'src/start/main.ts', game: 'src/main.ts' },
      preserveEntrySignatures: 'allow-extension',
      output: { entryFileNames: '[name].js', chunkFileNames: 'chunks/[name]-[hash].js' },
    },
  },
})) as Rolldown.RolldownOutput;

const chunks = new Map(output.filter(file => file.type === 'chunk').map(chunk => [chunk.fileName, chunk]));

/** A script with all that it loads before it runs. */
function withImports(fileName: string, found = new Set<string>()): Set<string> {
  if (!found.has(fileName)) {
    found.add(fileName);
    for (const other of chunks.get(fileName)!.imports) withImports(other, found);
  }
  return found;
}

const kilobytes = (files: Iterable<string>): number =>
  [...files].reduce((sum, file) => sum + gzipSync(chunks.get(file)!.code).length, 0) / 1024;

const start = withImports('start.js');
const game = [...withImports('game.js')].filter(file => !start.has(file));
console.log(`start script ${kilobytes(start).toFixed(1)} KB gzipped, of ${START_LIMIT_KB} at most`);
console.log(`game script ${kilobytes(game).toFixed(1)} KB more`);
if (kilobytes(start) > START_LIMIT_KB) process.exit(1);
