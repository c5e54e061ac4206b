import type { Browser } from 'playwright-core';
import type { Result } from '../bench';
import { launch } from '../browser';
import { BrowserPlayer } from '../browserPlayer';
import { firstOfFreePorts } from '../ports';
import { startAll } from '../start';
import { seeViews } from '../tour';

/** Pixels of a phone, because texts are drawn at that resolution. */
const PHONE = { width: 1080, height: 2340 };
/** How long a hurried player looks at a screen. Its pictures stay in memory for some seconds after that. */
const LOOK_MS = 1000;
/** After this time all unused pictures have been freed; effects are the last. */
const REST_MS = 80_000;
/** How many players share the screens. One alone would take ten minutes. */
const PLAYERS = 6;

/** Limits for pictures on the graphics card: the maximum, and after the unused ones have been freed. */
const MAX_MB = 250;
const REST_MB = 150;
/** Limit for files from which lost pictures are restored. Their pixels would take twice as much. */
const SCRIPT_MB = 80;
const MB = 2 ** 20;

/**
 * Measures the current and the maximum memory on the graphics card. Runs in the page. It is a text, because the loader
 * would insert calls of its own into a function.
 */
const MEASURE_GPU_MEMORY = `
  const kept = new Map();
  globalThis.gpuMemory = { now: 0, most: 0 };
  const keep = (texture, bytes) => {
    gpuMemory.now += bytes - (kept.get(texture) ?? 0);
    gpuMemory.most = Math.max(gpuMemory.most, gpuMemory.now);
    kept.set(texture, bytes);
  };
  const gl = WebGL2RenderingContext.prototype;
  const { texImage2D, deleteTexture } = gl;
  gl.texImage2D = function (...args) {
    const [width, height] = args.length > 6 ? args.slice(3) : [args[5].width, args[5].height];
    keep(this.getParameter(this.TEXTURE_BINDING_2D), width * height * 4);
    return texImage2D.apply(this, args);
  };
  gl.deleteTexture = function (texture) {
    keep(texture, 0);
    kept.delete(texture);
    return deleteTexture.call(this, texture);
  };`;

async function invite(browser: Browser, url: string, name: string): Promise<BrowserPlayer> {
  const visitor = await BrowserPlayer.create(browser, PHONE);
  await visitor.page.addInitScript(`{${MEASURE_GPU_MEMORY}}`);
  await visitor.logIn(url, name);
  if (!(await visitor.page.evaluate('gpuMemory.now'))) throw new Error('the city has no pictures');
  return visitor;
}

/** Opens the views one after the other. Returns the memory in MB: its maximum, and what remains after a rest. */
async function lookAround(visitor: BrowserPlayer, views: string[]) {
  const { page } = visitor;
  const see = async (_: string, go: () => Promise<unknown>) => {
    await go();
    await page.waitForTimeout(LOOK_MS);
  };
  await seeViews(visitor, see, views);
  await page.waitForTimeout(REST_MS);
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { backingStorageSize } = await session.send('Runtime.getHeapUsage');
  const { now, most } = (await page.evaluate('gpuMemory')) as { now: number; most: number };
  return { most: most / MB, rest: now / MB, script: backingStorageSize / MB };
}

/** Measures the memory of pictures while all screens are opened, and after the return to the city. */
export async function run(): Promise<Result[]> {
  const running = await startAll(await firstOfFreePorts(), { live: false });
  const browser = await launch();
  try {
    await running.pages.build();
    const names = Array.from({ length: PLAYERS }, (_, index) => `bench${index}`);
    const guests = await Promise.all(names.map(name => invite(browser, running.builtUrl, name)));
    const places = ((await guests[0]!.visit('places()')) as number[]).map(String);
    // Each player opens neighbouring screens, because these share pictures.
    const share = Math.ceil(places.length / PLAYERS);
    const taken = await Promise.all(
      guests.map((visitor, index) => lookAround(visitor, places.slice(index * share, (index + 1) * share))),
    );
    const worst = (when: keyof (typeof taken)[number]) => Math.max(...taken.map(player => player[when]));
    return [
      { name: 'MB of pictures on the graphics card, all screens opened', value: worst('most'), limit: MAX_MB },
      { name: 'MB of pictures on the graphics card, back at rest', value: worst('rest'), limit: REST_MB },
      { name: 'MB of files and pixels in the script, back at rest', value: worst('script'), limit: SCRIPT_MB },
    ];
  } finally {
    await browser.close();
    await running.close();
  }
}
