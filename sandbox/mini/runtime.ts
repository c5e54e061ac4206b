import type { Runtime } from '../../src/engine/host.mini';

/**
 * Stands in for an app that runs mini-games: scripts come by `require`, and there is neither page nor `eval`. It lives in a
 * worker, from which it takes away all that such apps don't have.
 */
const world = globalThis as any;
const {
  fetch,
  WebSocket,
  crypto,
  importScripts,
  createImageBitmap,
  Blob,
  OffscreenCanvas,
  AbortSignal,
  FontFace,
  fonts,
} = world;

const GONE =
  'fetch WebSocket crypto XMLHttpRequest Blob File FileReader FontFace fonts createImageBitmap OffscreenCanvas AbortController ' +
  'AbortSignal TextEncoder TextDecoder btoa atob structuredClone TransformStream Response Request URL navigator location ' +
  'performance indexedDB caches Worker importScripts';

type Start = { canvas: HTMLCanvasElement; width: number; height: number; pixelRatio: number; home: string } & Record<
  'account' | 'player',
  string
>;
type Touch = Parameters<Parameters<Runtime['onTouch']>[0]>;

const started = world.performance.now();
const { performance } = world;
const touched: ((...touch: Touch) => void)[] = [];
const kept = new Map<string, string>();

const runtimeOf = ({ canvas, width, height, pixelRatio }: Start): Runtime => ({
  system: 'Android 14',
  isSecure: false,
  canvas,
  size: () => ({ width, height }),
  pixelRatio,
  createCanvas: (wide, high) => new OffscreenCanvas(wide, high),
  async decodePicture(file) {
    const resource = await createImageBitmap(new Blob([file]), { premultiplyAlpha: 'premultiply' });
    return { resource, alphaMode: 'premultiplied-alpha' };
  },
  async loadFont(family, file) {
    fonts.add(await new FontFace(family, file).load());
  },
  now: () => performance.now() - started,
  nextFrame: call => void requestAnimationFrame(call),
  onTouch: call => void touched.push(call),
  onShow() {},
  onHide() {},
  async load(url) {
    const reply = await fetch(url);
    if (!reply.ok) throw new Error(`${reply.status} ${url}`);
    return reply.arrayBuffer();
  },
  async ask(url, { method, body, patience }) {
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    return (await fetch(url, { method, body, headers, signal: AbortSignal.timeout(patience) })).text();
  },
  connect: url => new WebSocket(url),
  randomBytes: count => crypto.getRandomValues(new Uint8Array(count)),
  getItem: key => kept.get(key) ?? null,
  setItem: (key, value) => void kept.set(key, value),
  removeItem: key => void kept.delete(key),
  copy: async () => {},
  createSound: () => ({
    ...{ src: '', loop: false, volume: 1, startTime: 0 },
    ...{ play() {}, pause() {}, seek() {}, onEnded() {}, offEnded() {} },
  }),
  type: (_text, _most, _lines, typed, done) => {
    typed('小试牛刀');
    done(true);
  },
  restart() {},
});

// ---- scripts -------------------------------------------------------------------------------------------------------------

type Module = { exports: object };
type Body = (require: (path: string) => object, module: Module, exports: object) => void;

const modules = new Map<string, Module>();

function load(path: string): object {
  const known = modules.get(path);
  if (known) return known.exports;
  const module: Module = { exports: {} };
  modules.set(path, module);
  let body: Body | undefined;
  world.define = (told: Body) => {
    body = told;
  };
  importScripts.call(world, `./scripts/${path}`);
  const folder = path.replace(/[^/]*$/, '');
  body!(other => load(join(folder, other)), module, module.exports);
  return module.exports;
}

function join(folder: string, path: string): string {
  const steps: string[] = [];
  for (const step of (folder + path).split('/')) {
    if (step === '..') steps.pop();
    else if (step && step !== '.') steps.push(step);
  }
  return steps.join('/');
}

world.onmessage = ({ data }: { data: Start | Touch }) => {
  if (Array.isArray(data)) {
    for (const tell of touched) tell(...data);
    return;
  }
  world.runtime = runtimeOf(data);
  Object.assign(world, { home: data.home, account: data.account, player: data.player });
  for (const name of GONE.split(' '))
    Object.defineProperty(world, name, { value: undefined, configurable: true, writable: true });
  load('app.js');
};
