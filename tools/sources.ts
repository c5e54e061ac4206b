import { readFile } from 'node:fs/promises';
import { dirname, relative, resolve } from 'node:path';
import { CLIENT, filesIn, ROOT } from './bundle';

export interface Source {
  /** Below "src/". */
  file: string;
  /** Without comments. */
  code: string;
  /** What it needs at run time of our own files, with the names it takes. */
  needs: { names: string; file: string }[];
}

const IMPORT = /^(?:import|export) (?!type )(?:([^;]*?) from )?'(\.[^']+)';/gm;

/** All that players get as code. */
export async function readSources(): Promise<Source[]> {
  const files = await filesIn('src', CLIENT);
  return Promise.all(
    files.map(async path => {
      const code = (await readFile(path, 'utf8')).replace(/\/\*[\s\S]*?\*\/|^\s*\/\/.*/gm, '');
      const needs = [...code.matchAll(IMPORT)].map(([, names = '', to]) => ({
        names,
        file: relative(`${ROOT}/src`, resolve(dirname(path), to!)),
      }));
      return { file: relative(`${ROOT}/src`, path), code, needs };
    }),
  );
}

/** What begins a visit: `src/views.ts` names the same screens. */
const BEGINNING = ['main.ts', 'city/views.ts', 'guide/views.ts', 'idle/today/views.ts'];

/** The code that runs before the city stands. */
export async function earlyCode(): Promise<string> {
  const sources = new Map((await readSources()).map(source => [source.file, source]));
  const found = new Set<Source>();
  const take = (source: Source | undefined) => {
    if (!source || found.has(source)) return;
    found.add(source);
    for (const { file } of source.needs) take(sources.get(`${file}.ts`) ?? sources.get(`${file}/index.ts`));
  };
  for (const file of BEGINNING) take(sources.get(file));
  return [...found].map(({ code }) => code).join('\n');
}
