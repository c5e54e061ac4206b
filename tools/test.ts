import { spawn } from 'node:child_process';
import { readFile, rm } from 'node:fs/promises';
import { findChromium } from './browser';
import { ROOT } from './bundle';
import { buildResources } from './resource';
import { tour } from './tour';

const REPORT = 'build/cache/tests.json';

let passed = 0;
let failed = 0;

function count(name: string, good: boolean): void {
  if (good) passed++;
  else {
    failed++;
    console.error(`✗ ${name}`);
  }
}

const run = (command: string): Promise<boolean> =>
  new Promise(resolve => {
    const child = spawn(command, { cwd: ROOT, shell: true, stdio: 'inherit' });
    child.on('close', code => resolve(code === 0));
  });

/** Unit tests count one by one; a run that breaks off without a failed test is a failure too. */
async function unitTests(): Promise<void> {
  await rm(`${ROOT}/${REPORT}`, { force: true });
  const good = await run(`npx vitest run --reporter=default --reporter=json --outputFile.json=${REPORT}`);
  const report = await readFile(`${ROOT}/${REPORT}`, 'utf8').then(JSON.parse, () => ({}));
  const { numPassedTests = 0, numFailedTests = 0 } = report;
  passed += numPassedTests;
  failed += numFailedTests;
  if (!good && !numFailedTests) count('unit tests', false);
}

async function inBrowser(): Promise<void> {
  if (!findChromium()) {
    console.log('No Chromium on the PATH or in CHROMIUM: the tour of all views is left out.');
    return;
  }
  for (const { name, errors } of await tour()) count(`view ${name}: ${errors.join('\n')}`, !errors.length);
}

async function check(name: string, act: () => Promise<unknown>): Promise<void> {
  try {
    await act();
  } catch (error) {
    count(`${name}: ${error instanceof Error ? error.stack : error}`, false);
  }
}

await check('resources', buildResources);
count('types', await run('npx tsc -p . --noEmit'));
count('style', await run('npx biome ci --colors=off .'));
await unitTests();
await check('tour', inBrowser);
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
