import type { Page } from 'playwright-core';
import type { Result } from '../bench';
import { launch } from '../browser';
import { buildClient } from '../build';
import { serveClient } from './_client';

const ROUNDS = 5;
/** Step that the login screen reports when it is visible. */
export const LOGIN_SHOWN = 90;
/** Step that reports a press of the login button. */
const PRESSED = 100;
export const LOGIN_BUTTON = { x: 360, y: 1063 };
const RETRY_MS = 250;
/** The console's text before each step, see `LoginUtil.recordData`. */
const STEP_LOG = '记录打点数据：';

/**
 * Waits until the client reports a step, without delaying the page: the first `page.waitForFunction` runs a large script
 * there.
 */
export const waitForStep = (page: Page, step: number, timeout = 30_000) =>
  page.waitForEvent('console', { predicate: message => message.text() === `${STEP_LOG} ${step}`, timeout });

/** Presses the login button until it reacts, because a slow page may not have drawn it yet. */
export async function pressLogin(page: Page): Promise<void> {
  while (!(await page.evaluate(`times[${PRESSED}]`))) {
    await page.mouse.click(LOGIN_BUTTON.x, LOGIN_BUTTON.y);
    await page.waitForTimeout(RETRY_MS);
  }
}

/** Steps that the client reports between the login button and the complete scene. */
const STEPS: [name: string, step: number][] = [
  ['login: game script', 110],
  ['login: manifest, skins, tables', 150],
  ['login: role and modules', 170],
  ['login: first picture of the scene', 180],
];

/**
 * Records the time of each reported step, of the press, and of the frame after the last step. Runs in the page. It is a
 * text, because `tsx` would insert calls of helpers into a function, which are missing in the page.
 */
export const watch = (last: number): string => `
  globalThis.times = {};
  addEventListener('pointerdown', () => { times[0] = performance.now(); }, true);
  const { log } = console;
  console.log = (...words) => {
    log(...words);
    const step = words[0] === '${STEP_LOG}' ? words[1] : 0;
    if (step) times[step] = performance.now();
    if (step !== ${last}) return;
    delete times[step];
    requestAnimationFrame(() => requestAnimationFrame(() => { times[step] = performance.now(); }));
  };`;

/** Measures the seconds from the login button to the first scene, with all files in the browser's cache. */
export async function run(): Promise<Result[]> {
  await buildClient();
  const client = await serveClient();
  const browser = await launch();
  const last = STEPS.at(-1)![1];
  const rounds: Record<number, number>[] = [];
  try {
    const context = await browser.newContext({ viewport: { width: 720, height: 1280 }, bypassCSP: true });
    await context.addInitScript(watch(last));
    for (let round = 0; round <= ROUNDS; round++) {
      const page = await context.newPage();
      await page.goto(client.url);
      await page.waitForFunction(`times[${LOGIN_SHOWN}]`);
      await page.waitForTimeout(500);
      await pressLogin(page);
      await page.waitForFunction(`times[${last}]`);
      // The first round fills the cache.
      if (round) rounds.push((await page.evaluate('times')) as Record<number, number>);
      await page.close();
    }
  } finally {
    await browser.close();
    await client.close();
  }
  return STEPS.map(([name, step], index) => {
    const before = STEPS[index - 1]?.[1] ?? 0;
    const spent = rounds.map(times => times[step]! - times[before]!).sort((a, b) => a - b);
    return { name, value: spent[ROUNDS >> 1]! / 1000 };
  });
}
