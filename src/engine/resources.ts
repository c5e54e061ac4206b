import { ImageSource, Rectangle, Texture } from 'pixi.js';
import { Dispatcher } from './dispatcher';
import { host } from './host';

export type ResourceKind = 'image' | 'sheet' | 'json' | 'bin' | 'text' | 'font' | 'sound';

export interface Manifest {
  /** Kind and address of each resource. */
  files: Record<string, [ResourceKind, string]>;
  groups?: Record<string, string[]>;
  /** The sheet that holds a picture. */
  atlas?: Record<string, string>;
  /** How a picture is sliced in nine when it is stretched: "x,y,w,h". */
  slices?: Record<string, string>;
}

export interface SheetData {
  image: string;
  /** x, y, width, height; where the picture was trimmed also its offset and full size. */
  frames: Record<string, number[]>;
}

/** Rewrites addresses by version. Its `init` ends before the first address is asked for. */
export interface VersionController {
  init(): Promise<void>;
  getVirtualUrl(url: string): string;
}

/** Fetches bytes and pictures; tests put in their own. */
export interface Fetcher {
  bytes(url: string): Promise<ArrayBuffer>;
  picture(url: string): Promise<Texture>;
}

const ANSWER_TIMEOUT = 30_000;

const browser: Fetcher = {
  async bytes(url) {
    const reply = await fetch(url, { signal: AbortSignal.timeout(ANSWER_TIMEOUT) });
    if (!reply.ok) throw new Error(`${reply.status} ${url}`);
    return reply.arrayBuffer();
  },
  async picture(url) {
    const blob = new Blob([await this.bytes(url)]);
    const resource = await createImageBitmap(blob, { premultiplyAlpha: 'premultiply' });
    return new Texture({ source: new ImageSource({ resource, alphaMode: 'premultiplied-alpha' }) });
  },
};

interface Entry {
  kind: ResourceKind;
  url: string;
  root: string;
  value?: any;
  loading?: Promise<any>;
  /** How many displays show it now. */
  users: number;
  /** Was released while still shown: goes with its last user. */
  leaving: boolean;
}

export type GroupProgress = (loaded: number, total: number, name: string) => void;

/**
 * Resources by name: pictures, sheets, data, fonts and sounds, from any number of manifests. Two requests for one load it
 * once; a failed load rejects and may be tried again; what is still shown outlives its release.
 */
export class Resources extends Dispatcher {
  fetcher: Fetcher = browser;
  version: VersionController | null = null;
  /** How many loads run at a time. */
  maxLoads = 10;

  #entries = new Map<string, Entry>();
  #groups = new Map<string, string[]>();
  #atlas = new Map<string, string>();
  #slices = new Map<string, string>();
  #reported = new Set<string>();
  #waiting: { priority: number; start: () => void }[] = [];
  #active = 0;
  #versionReady: Promise<void> | null = null;

  // ---- what there is ---------------------------------------------------------------------------------------------

  async addManifest(url: string, root: string): Promise<void> {
    this.add(JSON.parse(new TextDecoder().decode(await this.#bytes(url))), root);
  }

  /** Takes in a manifest; what it names again replaces the earlier address, not what is loaded. */
  add(manifest: Manifest, root = ''): void {
    for (const [name, [kind, url]] of Object.entries(manifest.files)) this.register(name, kind, url, root);
    for (const [group, names] of Object.entries(manifest.groups ?? {})) this.#groups.set(group, names);
    for (const [picture, sheet] of Object.entries(manifest.atlas ?? {})) this.#atlas.set(picture, sheet);
    for (const [picture, slices] of Object.entries(manifest.slices ?? {})) this.#slices.set(picture, slices);
  }

  register(name: string, kind: ResourceKind, url: string, root = ''): void {
    const known = this.#entries.get(name);
    if (known) Object.assign(known, { kind, url, root });
    else this.#entries.set(name, { kind, url, root, users: 0, leaving: false });
  }

  addGroup(name: string, resources: string[]): void {
    this.#groups.set(name, resources);
  }

  /** Whether a resource, a picture of a sheet or a group goes by this name. */
  knows(name: string): boolean {
    return this.#entries.has(name) || this.#atlas.has(name) || this.#groups.has(name);
  }

  group(name: string): string[] {
    return this.#groups.get(name) ?? [];
  }

  slice(picture: string): string | undefined {
    return this.#slices.get(picture);
  }

  isLoaded(name: string): boolean {
    return this.get(name) !== undefined;
  }

  /** What is loaded under a name, at once. */
  get(name: string): any {
    const value = this.#entries.get(name)?.value;
    if (value !== undefined) return value;
    return this.#entries.get(this.#atlas.get(name) ?? '')?.value?.[name];
  }

  // ---- loading ---------------------------------------------------------------------------------------------------

  async load(name: string, priority = 0): Promise<any> {
    const entry = this.#entryOf(name);
    if (!entry) throw new Error(`resource not found: ${name}`);
    entry.leaving = false;
    if (entry.value === undefined) {
      entry.loading ??= this.#queue(priority, () => this.#read(entry)).finally(() => {
        entry.loading = undefined;
      });
      entry.value = await entry.loading;
    }
    return this.get(name);
  }

  /** Loads by address; the address becomes its name. */
  loadUrl(url: string, kind: ResourceKind): Promise<any> {
    if (!this.#entries.has(url)) this.register(url, kind, url);
    return this.load(url);
  }

  /** Loads a group, or a single resource, with progress. One that fails is reported; the others go on. */
  async loadGroup(name: string, priority = 0, progress?: GroupProgress): Promise<void> {
    const names = this.#groups.get(name) ?? (this.knows(name) ? [name] : []);
    const sheets = [...new Set(names.map(item => (this.#entries.has(item) ? item : (this.#atlas.get(item) ?? item))))];
    let loaded = 0;
    const failed: string[] = [];
    await Promise.all(
      sheets.map(async item => {
        try {
          await this.load(item, priority);
        } catch (error) {
          failed.push(item);
          this.#report(item, error);
        }
        progress?.(++loaded, sheets.length, item);
      }),
    );
    if (failed.length) throw new Error(`group ${name}: ${failed.join(', ')}`);
  }

  #entryOf(name: string): Entry | undefined {
    return this.#entries.get(name) ?? this.#entries.get(this.#atlas.get(name) ?? '');
  }

  #queue<T>(priority: number, act: () => Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      const start = () => {
        this.#active++;
        act()
          .then(resolve, reject)
          .finally(() => {
            this.#active--;
            this.#next();
          });
      };
      this.#waiting.push({ priority, start });
      this.#next();
    });
  }

  #next(): void {
    while (this.#active < this.maxLoads && this.#waiting.length) {
      const best = this.#waiting.reduce((a, b) => (b.priority > a.priority ? b : a));
      this.#waiting.splice(this.#waiting.indexOf(best), 1);
      best.start();
    }
  }

  async #address(url: string): Promise<string> {
    this.#versionReady ??= this.version?.init() ?? Promise.resolve();
    await this.#versionReady;
    return this.version?.getVirtualUrl(url) ?? url;
  }

  async #bytes(url: string): Promise<ArrayBuffer> {
    return this.fetcher.bytes(await this.#address(url));
  }

  async #read({ kind, url, root }: Entry): Promise<any> {
    const address = root + url;
    if (kind === 'image') return this.fetcher.picture(await this.#address(address));
    const bytes = await this.#bytes(address);
    if (kind === 'bin' || kind === 'sound') return bytes;
    if (kind === 'font') {
      await host.loadFont(fontFamily(url), bytes);
      this.emit(FONT_LOADED);
      return true;
    }
    const text = new TextDecoder().decode(bytes);
    if (kind === 'text') return text;
    const data = JSON.parse(text);
    return kind === 'sheet' ? this.#cut(data, address) : data;
  }

  /** Cuts a sheet's picture into its named textures. */
  async #cut(data: SheetData, address: string): Promise<Record<string, Texture>> {
    const picture = await this.fetcher.picture(await this.#address(new URL(data.image, absolute(address)).href));
    const textures: Record<string, Texture> = {};
    for (const [name, [x = 0, y = 0, w = 0, h = 0, dx, dy, fullW, fullH]] of Object.entries(data.frames)) {
      textures[name] = new Texture({
        source: picture.source,
        frame: new Rectangle(x, y, w, h),
        ...(fullW && { orig: new Rectangle(0, 0, fullW, fullH), trim: new Rectangle(dx, dy, w, h) }),
      });
    }
    return textures;
  }

  /** One line for each resource that is missing or broken. */
  #report(name: string, error: unknown): void {
    if (this.#reported.has(name)) return;
    this.#reported.add(name);
    console.error(`resource ${name}: ${error instanceof Error ? error.message : error}`);
  }

  // ---- pictures in use -------------------------------------------------------------------------------------------

  /** Counts one more user of a picture; gives it if it is there already. */
  take(name: string): Texture | undefined {
    if (looksLikeAddress(name) && !this.knows(name)) this.register(name, 'image', name);
    const entry = this.#entryOf(name);
    if (entry) entry.users++;
    return entry && this.get(name);
  }

  /** One user less. */
  drop(name: string): void {
    const entry = this.#entryOf(name);
    if (!entry) return;
    entry.users = Math.max(0, entry.users - 1);
    if (entry.leaving && !entry.users) this.#dispose(entry);
  }

  /** A picture by name or address; a missing one leaves an empty place and one line in the log. */
  async picture(name: string): Promise<Texture | undefined> {
    try {
      const value = looksLikeAddress(name) ? await this.loadUrl(name, 'image') : await this.load(name);
      return value instanceof Texture ? value : undefined;
    } catch (error) {
      this.#report(name, error);
      return undefined;
    }
  }

  // ---- letting go ------------------------------------------------------------------------------------------------

  /** Frees a resource, or those of a group; answers whether anything was freed or will be with its last user. */
  release(name: string): boolean {
    const group = this.#groups.get(name);
    if (group) return group.map(item => this.release(item)).some(Boolean);
    const entry = this.#entries.get(name);
    if (!entry || entry.value === undefined) return false;
    if (entry.users) entry.leaving = true;
    else this.#dispose(entry);
    return true;
  }

  #dispose(entry: Entry): void {
    const { value } = entry;
    entry.value = undefined;
    entry.leaving = false;
    const textures: unknown[] = entry.kind === 'sheet' ? Object.values(value) : [value];
    const [first] = textures;
    if (first instanceof Texture) first.source.destroy();
  }
}

export const FONT_LOADED = 'fontLoaded';

const looksLikeAddress = (name: string): boolean => name.includes('/');

const absolute = (address: string): string => new URL(address, globalThis.location?.href ?? 'http://localhost/').href;

/** "font/text.woff2" is the family "text". */
const fontFamily = (url: string): string => url.replace(/^.*\//, '').replace(/\..*$/, '');

export const resources = new Resources();
