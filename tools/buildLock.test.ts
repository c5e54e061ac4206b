import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { withBuildLock } from './buildLock';
import { ROOT } from './bundle';

const LONG_BUILD = `
import { withBuildLock } from './tools/buildLock.ts';
await withBuildLock(async () => {
  console.log('started');
  await new Promise(end => setTimeout(end, 60_000));
});`;

test('one build runs at a time, and the next one starts after a killed or failed one', async () => {
  const killed = spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '-e', LONG_BUILD], { cwd: ROOT });
  await once(killed.stdout, 'data');
  const started: string[] = [];
  const build = (name: string, error?: Error) =>
    withBuildLock(async () => {
      started.push(name);
      if (error) throw error;
    });
  const failed = build('failed', new Error('full disk')).catch(String);
  await wait(200);
  expect(started).toEqual([]);
  killed.kill('SIGKILL');
  expect(await failed).toBe('Error: full disk');
  await build('last');
  expect(started).toEqual(['failed', 'last']);
});
