import { Rectangle, Sprite, Texture } from 'pixi.js';
import { clock } from './clock';
import { Display } from './display';
import { UIEvent } from './events';
import { resources } from './resources';

declare module './skin/components' {
  interface Components {
    Clip: Clip;
  }
}

/** A frame sheet as its file holds it. Frames count from 0; both ends of a label belong to it. */
export interface ClipFile {
  clips: Record<
    string,
    {
      fps: number;
      /** Picture, and where its corner stands. */
      frames: [string, number, number][];
      labels?: Record<string, [number, number]>;
      events?: Record<number, string>;
    }
  >;
  /** x, y, width and height of each picture. */
  res: Record<string, [number, number, number, number]>;
}

export interface ClipFrame {
  texture: Texture;
  x: number;
  y: number;
}

/** What all clips of one sheet share. */
export interface ClipData {
  fps: number;
  frames: ClipFrame[];
  labels: Record<string, [number, number]>;
  events: Record<number, string>;
  width: number;
  height: number;
}

/** Cuts the clips of a sheet. A broken sheet gives none of them. */
export function readClips(file: ClipFile, picture: Texture): Record<string, ClipData> {
  const textures: Record<string, Texture> = {};
  for (const [key, [x, y, w, h]] of Object.entries(file.res)) {
    textures[key] = new Texture({ source: picture.source, frame: new Rectangle(x, y, w, h) });
  }
  const clips: Record<string, ClipData> = {};
  for (const [name, { fps, frames, labels = {}, events = {} }] of Object.entries(file.clips)) {
    const cut = frames.map(([key, x, y]) => ({ texture: textures[key] ?? Texture.EMPTY, x, y }));
    clips[name] = {
      fps,
      frames: cut,
      labels,
      events,
      width: Math.max(0, ...cut.map(frame => frame.x + frame.texture.width)),
      height: Math.max(0, ...cut.map(frame => frame.y + frame.texture.height)),
    };
  }
  return clips;
}

/** The clip "ani" of a sheet by the sheet's name; its data and picture are loaded if need be. */
export async function loadClip(name: string, clip = 'ani'): Promise<ClipData | undefined> {
  try {
    const [file, picture] = await Promise.all([resources.load(`${name}_json`), resources.load(`${name}_png`)]);
    return clipsOf(file, picture)[clip];
  } catch (error) {
    console.error(`clip ${name}: ${error instanceof Error ? error.message : error}`);
    return undefined;
  }
}

const cutSheets = new WeakMap<object, { picture: Texture; clips: Record<string, ClipData> }>();

function clipsOf(file: ClipFile, picture: Texture): Record<string, ClipData> {
  const known = cutSheets.get(file);
  if (known?.picture === picture) return known.clips;
  const clips = readClips(file, picture);
  cutSheets.set(file, { picture, clips });
  return clips;
}

/** Name of the event that a marked frame sends, with the mark's text as data. */
export const FRAME_EVENT = 'frameEvent';

const NOTHING: ClipData = { fps: 24, frames: [], labels: {}, events: {}, width: 0, height: 0 };

/** Plays a frame sheet. No frame's event is lost, however slow the tick. */
export class Clip extends Display {
  declare pixi: Sprite;

  #data = NOTHING;
  #frameRate = NaN;
  #first = 0;
  #last = -1;
  #frame = 0;
  #time = 0;
  #times = 0;
  #playing = false;

  constructor(data?: ClipData) {
    super(new Sprite(Texture.EMPTY));
    this.on(UIEvent.ADDED, this.#run, this);
    this.on(UIEvent.REMOVED, this.#run, this);
    if (data) this.data = data;
  }

  get data(): ClipData {
    return this.#data;
  }
  set data(value: ClipData | null) {
    const resized = value?.width !== this.#data.width || value?.height !== this.#data.height;
    this.#data = value ?? NOTHING;
    this.#first = 0;
    this.#last = this.#data.frames.length - 1;
    if (resized) this.invalidate();
    this.#show(0);
  }

  /** Frames a second of this clip alone; the sheet's own until written. */
  get frameRate(): number {
    return Number.isNaN(this.#frameRate) ? this.#data.fps : this.#frameRate;
  }
  set frameRate(value: number) {
    this.#frameRate = value;
  }

  get isPlaying(): boolean {
    return this.#playing;
  }

  get currentFrame(): number {
    return this.#frame;
  }

  get totalFrames(): number {
    return this.#data.frames.length;
  }

  /** All marks of the sheet, in order of their frames. */
  get events(): { frame: number; name: string }[] {
    return Object.entries(this.#data.events).map(([frame, name]) => ({ frame: Number(frame), name }));
  }

  /** Plays a label's frames some times over, or for ever (-1); an unknown label plays all from the first frame. */
  play(label = '', times = -1): this {
    const range = this.#data.labels[label];
    [this.#first, this.#last] = range ?? [0, this.#data.frames.length - 1];
    this.#times = times || 1;
    this.#time = 0;
    this.#playing = this.#data.frames.length > 0;
    this.#enter(this.#first);
    this.#run();
    return this;
  }

  /** Goes on from where it stands. */
  resume(): void {
    this.#playing = this.#data.frames.length > 0;
    this.#run();
  }

  stop(): void {
    this.#playing = false;
    this.#run();
  }

  gotoAndStop(frame: number | string): void {
    this.stop();
    this.#show(typeof frame === 'string' ? (this.#data.labels[frame]?.[0] ?? 0) : frame);
  }

  /** As good as new, for a pool. */
  reset(): void {
    this.offAll();
    this.stop();
    this.data = null;
    this.on(UIEvent.ADDED, this.#run, this);
    this.on(UIEvent.REMOVED, this.#run, this);
    this.#frameRate = NaN;
    Object.assign(this, { x: 0, y: 0, scale: 1, alpha: 1, rotation: 0, blend: 'normal', visible: true, matrix: null });
  }

  #run(): void {
    if (this.#playing && this.stage) clock.animate(this.#advance, this);
    else clock.still(this.#advance, this);
  }

  #advance(ms: number): void {
    this.#time += ms;
    // The rate may change, and the action too, while an event is being handled.
    for (let length = 1000 / this.frameRate; this.#playing && this.#time >= length; length = 1000 / this.frameRate) {
      this.#time -= length;
      if (this.#frame < this.#last) this.#enter(this.#frame + 1);
      else if (this.#times > 0 && --this.#times === 0) {
        this.stop();
        this.emit(UIEvent.COMPLETE);
      } else this.#enter(this.#first);
    }
  }

  #enter(frame: number): void {
    this.#show(frame);
    const name = this.#data.events[frame];
    if (name) this.emit(FRAME_EVENT, name);
  }

  #show(frame: number): void {
    this.#frame = frame;
    const shown = this.#data.frames[frame];
    this.pixi.texture = shown?.texture ?? Texture.EMPTY;
    this.transformChanged();
  }

  protected override measure(): void {
    this.setMeasured(this.#data.width, this.#data.height);
  }

  protected override transformChanged(): void {
    const frame = this.#data.frames[this.#frame];
    this.pixi.scale.set(this.scaleX, this.scaleY);
    this.pixi.pivot.set(this.anchorOffsetX - (frame?.x ?? 0), this.anchorOffsetY - (frame?.y ?? 0));
  }
}
