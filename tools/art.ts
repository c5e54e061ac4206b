import { createHash } from 'node:crypto';
import { copyFile, mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import type { Canvas } from '@napi-rs/canvas';
import type { Manifest } from '../src/engine/resources';
import { filesIn, OUT, ROOT } from './bundle';

/** A picture that something in the game asks for, and the size in which it is shown. */
export interface Wanted {
  name: string;
  width?: number;
  height?: number;
}

/** Larger pictures stay alone: they would leave no room for others. */
const ALONE = 400 * 400;

/** Which sheet a picture goes to, so that one screen draws from few. */
const SHEETS: [RegExp, string][] = [
  [/^(item_|com_img_wjpzk|com_img_jxtxk)/, 'items'],
  [/^head_/, 'heads'],
  [/^(com_|bg_|btn_|txhw_|skins_)/, 'common'],
  [/^(zjm|v1_|home)/, 'city'],
];

const sheetOf = (name: string): string => SHEETS.find(([test]) => test.test(name))?.[1] ?? name.split('_')[0]!;

/** Draws every picture that is wanted and writes the manifests. Nothing is drawn again while its painters are the same. */
export async function buildArt(wanted: Wanted[]): Promise<{ start: Manifest; main: Manifest }> {
  const { drawAll } = await import('./draw');
  const stamp = await fingerprint(wanted);
  const record = resolve(ROOT, 'build/cache/art.json');
  const known = await readFile(record, 'utf8').then(JSON.parse, () => null);
  if (known?.stamp === stamp) return known.manifests;
  const manifests = await drawAll(wanted, { sheetOf, alone: ALONE, write });
  await mkdir(dirname(record), { recursive: true });
  await writeFile(record, JSON.stringify({ stamp, manifests }));
  return manifests;
}

async function fingerprint(wanted: Wanted[]): Promise<string> {
  const hash = createHash('md5').update(JSON.stringify(wanted));
  const painters = [...(await filesIn('resource/art', /\.ts$/)), ...(await filesIn('resource/sounds', /\.ts$/))];
  for (const file of [...painters, resolve(ROOT, 'tools/draw.ts'), import.meta.filename])
    hash.update(await readFile(file));
  return hash.digest('hex');
}

/** Writes a file below "resource/": a picture, a copy of another file, data as JSON, or bytes. */
async function write(url: string, content: Canvas | Uint8Array | object | string): Promise<void> {
  const file = resolve(OUT, url);
  await mkdir(dirname(file), { recursive: true });
  if (typeof content === 'string') await copyFile(content, file);
  else if (content instanceof Uint8Array) await writeFile(file, content);
  else if ('encode' in content) {
    await writeFile(
      file,
      url.endsWith('.jpg') ? await (content as Canvas).encode('jpeg', 86) : await (content as Canvas).encode('png'),
    );
  } else await writeFile(file, JSON.stringify(content));
}

export type Write = typeof write;
