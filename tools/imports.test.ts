import { access, readFile } from 'node:fs/promises';
import { dirname, relative, resolve } from 'node:path';
import { build } from 'esbuild';
import { beforeAll, expect, test } from 'vitest';
import { DEFERRED_FOLDERS, filesIn, filesOf, ROOT } from './bundle';
import { readSources, type Source } from './sources';

/** Each layer may use those before it. All other folders are modules, the last layer. */
const LAYERS = ['engine', 'start', 'core', 'ui', 'common'];
/** The lists of modules, and the script that starts the game with them. */
const MODULE_LISTS = ['modules.ts', 'lazyModules.ts', 'main.ts'];

let sources: Source[] = [];

beforeAll(async () => {
  sources = await readSources();
});

const layerOf = (file: string): number => {
  const layer = LAYERS.indexOf(file.split('/')[0]!);
  return layer < 0 ? LAYERS.length : layer;
};

test('imports go one way, and only the lists of modules import all of them', () => {
  const wrong = sources
    .filter(({ file }) => !MODULE_LISTS.includes(file))
    .flatMap(({ file, imports }) =>
      imports
        .filter(imported => layerOf(imported.file) > layerOf(file) || imported.file === 'modules')
        .map(imported => `${file} imports ${imported.file}`),
    );
  expect(wrong).toEqual([]);
});

/** Calculations that the game and the mock server share. */
const SHARED_CALCULATIONS = [
  'core/kv',
  'core/values',
  'hero/strength',
  'hero/growth/turnover/refund',
  'growth/talismans/strength',
];

test('shared calculations import nothing else of the game', () => {
  const calculations = sources.filter(({ file }) => SHARED_CALCULATIONS.includes(file.replace(/\.ts$/, '')));
  expect(calculations).toHaveLength(SHARED_CALCULATIONS.length);
  const wrong = calculations.flatMap(({ file, imports }) =>
    imports
      .filter(imported => !SHARED_CALCULATIONS.includes(imported.file))
      .map(imported => `${file} imports ${imported.file}`),
  );
  expect(wrong).toEqual([]);
});

/** Maximum number of imports between modules. It leaves room for about twenty more modules. */
const MAX_IMPORTS_BETWEEN_MODULES = 450;

test('modules import little from each other, because shared code is in lower layers', () => {
  const isModule = (file: string) => layerOf(file) === LAYERS.length && file.includes('/');
  const folder = (file: string) => file.split('/')[0];
  const importedFiles = sources
    .filter(({ file }) => isModule(file))
    .flatMap(({ file, imports }) =>
      imports
        .map(imported => imported.file)
        .filter(imported => isModule(imported) && folder(imported) !== folder(file)),
    );
  const importCount = (file: string) => importedFiles.filter(imported => imported === file).length;
  const mostRead = [...new Set(importedFiles)].sort((a, b) => importCount(b) - importCount(a)).slice(0, 5);
  expect(importedFiles.length, `most read: ${mostRead.join(', ')}`).toBeLessThan(MAX_IMPORTS_BETWEEN_MODULES);
  expect(importedFiles.length).toBeGreaterThan(0);
});

/** Returns the nearest folder above a file that is a module. */
async function moduleOf(file: string): Promise<string> {
  for (let folder = dirname(file); folder !== '.'; folder = dirname(folder)) {
    const found = await access(resolve(ROOT, 'src', folder, 'module.ts')).then(
      () => true,
      () => false,
    );
    if (found) return folder;
  }
  return '';
}

test('code that loads first uses no deferred skins', async () => {
  const files = (await filesIn('src', /^skins\.tsx$/)).filter(file => DEFERRED_FOLDERS.test(file));
  const skins = (await Promise.all(files.map(file => readFile(file, 'utf8')))).flatMap(text =>
    [...text.matchAll(/^export const (\w+Skin\w*)/gm)].map(([, name]) => `'${name}'`),
  );
  const earlySources = sources.filter(({ file }) => !DEFERRED_FOLDERS.test(`/src/${file}`));
  const wrong = earlySources.flatMap(({ file, code }) =>
    skins.filter(skin => code.includes(skin)).map(skin => `${file} names ${skin}`),
  );
  expect(skins).not.toEqual([]);
  expect(wrong).toEqual([]);
});

test('the client contains no skins, tables or mock replies as code', () => {
  const wrong = sources.flatMap(({ file, imports }) =>
    imports
      .filter(imported => /(^|\/)(skins|tables|sandbox)$/.test(imported.file))
      .map(imported => `${file} imports ${imported.file}`),
  );
  expect(wrong).toEqual([]);
});

test('the mock servers run without a page, because they import no code that draws', async () => {
  const { metafile } = await build({
    entryPoints: await filesOf('sandbox'),
    bundle: true,
    write: false,
    outdir: 'build/cache',
    platform: 'node',
    format: 'esm',
    packages: 'external',
    metafile: true,
  });
  const drawing = Object.keys(metafile.inputs).filter(file => file.includes('src/engine/display/'));
  expect({ drawing }).toEqual({ drawing: [] });
});

test('no module extends a class of another', async () => {
  const wrong: string[] = [];
  for (const { file, code, imports } of sources.filter(source => layerOf(source.file) === LAYERS.length)) {
    const bases = [...code.matchAll(/\bclass \w+(?:<[^{]*>)? extends (\w+)/g)].map(([, base]) => base!);
    for (const imported of imports.filter(({ file: other }) => layerOf(other) === LAYERS.length)) {
      const base = bases.find(name => new RegExp(`\\b${name}\\b`).test(imported.names));
      if (base && (await moduleOf(imported.file)) !== (await moduleOf(file))) wrong.push(`${file} extends ${base}`);
    }
  }
  expect(wrong).toEqual([]);
});

test('only the engine imports PixiJS, and only its host uses the page', () => {
  const filesWith = (found: (source: Source) => boolean) => sources.filter(found).map(({ file }) => file);
  const usePixi = filesWith(({ file, code }) => layerOf(file) > 0 && /'pixi\.js|\.pixi\b/.test(code));
  const usePage = filesWith(
    ({ file, code }) => !file.startsWith('engine/host/') && /\b(window|document|localStorage)\./.test(code),
  );
  expect({ usePixi, usePage }).toEqual({ usePixi: [], usePage: [] });
});

test('no object literal is spread into another, because the compiler would not check its names', async () => {
  const folders = ['src', 'resource', 'sandbox', 'testing', 'tools'];
  const files = (await Promise.all(folders.map(folder => filesIn(folder, /(?<!\.gen)\.tsx?$/)))).flat();
  const texts = await Promise.all(files.map(async file => [file, await readFile(file, 'utf8')] as const));
  // In skins, a JSX attribute with a computed name can only be written as a spread.
  expect(texts.filter(([, text]) => /\.{3}\{(?! \[)/.test(text)).map(([file]) => relative(ROOT, file))).toEqual([]);
});
