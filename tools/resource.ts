import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { basename, dirname, resolve } from 'node:path';
import { gzip } from 'pako';
import type { Theme } from '../src/engine/skin/types';
import { buildArt, type Wanted } from './art';
import { filesIn, loadModules, OUT, ROOT } from './bundle';
import { buildSkins, nodesOf } from './skins';

type Table = Record<string, unknown>;

/** Builds all that the client loads. */
export async function buildResources(): Promise<void> {
  await mkdir(OUT, { recursive: true });
  const [theme, tables] = await Promise.all([buildSkins(), buildTables()]);
  const texts = Object.values(await loadModules([resolve(ROOT, 'resource/start/login.ts')], 'login'))[0]!;
  await put('start/login.json', JSON.stringify({ login_local: texts['login_local'] }));
  await put('default.thm.json', JSON.stringify(theme));
  await put('config/config.bz', gzip(JSON.stringify(tables)));
  const { start, main } = await buildArt(await wantedPictures(theme));
  main.files['config_bz'] = ['bin', 'config/config.bz'];
  main.groups = { ...groupsOf(Object.keys(main.files)), ...main.groups };
  await put('start.res.json', JSON.stringify(start));
  await put('default.res.json', JSON.stringify(main));
  await put('version.json', '{}');
}

async function put(url: string, content: string | Uint8Array): Promise<void> {
  const file = resolve(OUT, url);
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, content);
}

/** What the game needs before its first scene. */
const PRELOAD = /^(common|city|items)(_\d+)?_sheet$|^brush$|^config_bz$/;

function groupsOf(names: string[]): Record<string, string[]> {
  return {
    preload: names.filter(name => PRELOAD.test(name)),
    guide: [],
    preloadFight: [],
    preloadIdle: [],
    preloadHome: ['zjm_bg_jpg'].filter(name => names.includes(name)),
  };
}

/** Every export of the table sources is a table; several files may bring rows of one, but not the same row. */
export async function buildTables(): Promise<Record<string, Table>> {
  const tables: Record<string, Table> = {};
  const modules = await loadModules(await filesIn('resource/config', /^(?!_).*\.ts$/), 'tables');
  for (const [file, exports] of Object.entries(modules)) {
    for (const [name, rows] of Object.entries(exports)) {
      if (typeof rows !== 'object' || Array.isArray(rows)) continue;
      tables[name] ??= {};
      for (const [id, row] of Object.entries(rows as Table)) {
        if (id in tables[name]) throw new Error(`${basename(file)}: ${name} has row ${id} already`);
        tables[name][id] = row;
      }
    }
  }
  return tables;
}

const NAMES = /\b(\w+_(?:png|jpg|fnt))\b/g;
/** Effects by the calls that place them. */
const EFFECTS = /(?:addUIEffect|loadClip|clip)\(\s*(?:[\w.]+,\s*)?'(\w+)'/g;

/** Pictures that skins, tables and code name, with the size in which a skin shows them. */
async function wantedPictures(theme: Theme): Promise<Wanted[]> {
  const wanted = new Map<string, Wanted>();
  const want = (name: string, width?: unknown, height?: unknown) => {
    const known = wanted.get(name) ?? { name };
    if (typeof width === 'number' && width > (known.width ?? 0)) known.width = width;
    if (typeof height === 'number' && height > (known.height ?? 0)) known.height = height;
    wanted.set(name, known);
  };
  for (const skin of Object.values(theme.skins)) {
    for (const { props = {}, when = {} } of nodesOf(skin)) {
      for (const values of [props, ...Object.values(when)]) {
        for (const value of Object.values(values)) {
          if (typeof value === 'string' && /^\w+_(png|jpg|fnt)$/.test(value))
            want(value, props['width'], props['height']);
        }
      }
    }
  }
  const sources = [
    ...(await filesIn('src', /(?<!\.test|\.gen)\.ts$/)),
    ...(await filesIn('resource/config', /\.ts$/)),
    ...(await filesIn('sandbox', /\.ts$/)),
  ];
  for (const file of sources) {
    const text = await readFile(file, 'utf8');
    for (const [, name] of text.matchAll(NAMES)) want(name!);
    for (const [, name] of text.matchAll(EFFECTS)) want(`${name}_clip`);
  }
  return [...wanted.values()].sort((a, b) => a.name.localeCompare(b.name));
}

if (process.argv[1] === import.meta.filename) await buildResources();
