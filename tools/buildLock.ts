import { mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { ROOT } from './bundle';

const LOCK = resolve(ROOT, 'build/cache/building');

const isRunning = (pid: number): boolean => {
  try {
    return process.kill(pid, 0);
  } catch {
    return false;
  }
};

/** Runs one build at a time. The next one can reuse most of its results. */
export async function withBuildLock<T>(build: () => Promise<T>): Promise<T> {
  await mkdir(dirname(LOCK), { recursive: true });
  for (;;) {
    try {
      await writeFile(LOCK, String(process.pid), { flag: 'wx' });
      break;
    } catch {
      const holder = Number(await readFile(LOCK, 'utf8').catch(() => ''));
      if (holder && !isRunning(holder)) await rm(LOCK, { force: true });
      else await wait(100);
    }
  }
  try {
    return await build();
  } finally {
    await rm(LOCK, { force: true });
  }
}

/** Replaces a file at once, so that other processes never read a partial one. */
export async function replaceFile(file: string, content: string | Uint8Array): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  await writeFile(`${file}.new`, content);
  await rename(`${file}.new`, file);
}

/** Writes a generated source file, unless it is unchanged. Otherwise every build would reload all open pages. */
export async function writeSource(file: string, text: string): Promise<void> {
  const path = resolve(ROOT, file);
  if ((await readFile(path, 'utf8').catch(() => '')) !== text) await replaceFile(path, text);
}
