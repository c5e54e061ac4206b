import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { ROOT } from './bundle';

/** Replaces a file at once, so that other processes never read a partial one. */
export async function replaceFile(file: string, content: string | Uint8Array): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  await writeFile(`${file}.new`, content);
  for (let attempt = 1; ; attempt++) {
    try {
      return await rename(`${file}.new`, file);
    } catch (error) {
      // Windows refuses while another program reads the file.
      if (attempt === 20) throw error;
      await wait(100);
    }
  }
}

/** Returns the code that adds fields to an interface of another file. */
export function extendInterface(file: string, name: string, fields: string[]): string {
  const lines = fields.map(field => `    ${field}\n`);
  return `declare module '${file}' {\n  interface ${name} {\n${lines.join('')}  }\n}`;
}

/** Writes a generated source file, unless it is unchanged. Otherwise every build would reload all open pages. */
export async function writeSource(file: string, text: string): Promise<void> {
  const path = resolve(ROOT, file);
  if ((await readFile(path, 'utf8').catch(() => '')) !== text) await replaceFile(path, text);
}
