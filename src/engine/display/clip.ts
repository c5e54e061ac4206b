import { type Bounds, Rectangle, Sprite, Texture } from 'pixi.js';
import { clock } from '../clock';
import { UIEvent } from '../events';
import { report } from '../report';
import { resources } from '../resources';
import { Display } from './display';
import type { Stage } from './stage';

declare module '../skin/components' {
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

/** What all clips of one sheet share. */
export interface ClipData {
  fps: number;
  /** Each stands where its frame belongs, so that playing only changes the picture. */
  frames: Texture[];
  labels: Record<string, [number, number]>;
  events: Record<number, string>;
  width: number;
  height: number;
}

/** Cuts the clips of a sheet. */
export function readClips({ clips, res }: ClipFile, { source }: Texture): Record<string, ClipData> {
  const data: Record<string, ClipData> = {};
  for (const [name, { fps, frames, labels = {}, events = {} }] of Object.entries(clips)) {
    const places = frames.map(([key, x, y]) => {
      const [left, top, width, height] = res[key] ?? [0, 0, 0, 0];
      return { frame: new Rectangle(left, top, width, height), trim: new Rectangle(x, y, width, height) };
    });
    const width = Math.max(0, ...places.map(({ trim }) => trim.right));
    const height = Math.max(0, ...places.map(({ trim }) => trim.bottom));
    const orig = new Rectangle(0, 0, width, height);
    const textures = places.map(place => new Texture({ source, orig, ...place }));
    data[name] = { fps, frames: textures, labels, events, width, height };
  }
  return data;
}

/** The clip "ani" of a sheet by the sheet's name; its data and picture are loaded if need be. */
export async function loadClip(name: string, clip = 'ani'): Promise<ClipData | undefined> {
  try {
    const [file, picture] = await Promise.all([resources.load(`${name}_json`), resources.load(`${name}_png`)]);
    return clipsOf(file, picture)[clip];
  } catch (error) {
    report(`clip ${name}`, error);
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

const FRESH = {
  name: '',
  x: 0,
  y: 0,
  scale: 1,
  alpha: 1,
  rotation: 0,
  anchorOffsetX: 0,
  anchorOffsetY: 0,
  horizontalCenter: NaN,
  verticalCenter: NaN,
  tint: 0xffffff,
  blend: 'normal',
  visible: true,
  matrix: null,
  mask: null,
  width: NaN,
  height: NaN,
};

const NOTHING: ClipData = { fps: 24, frames: [], labels: {}, events: {}, width: 0, height: 0 };

/** A frame covers what is drawn of it: through a colour matrix nothing beyond that is seen. */
class Frame extends Sprite {
  override get bounds(): Bounds {
    const { minX, minY, maxX, maxY } = this.visualBounds;
    this._bounds.set(minX, minY, maxX, maxY);
    return this._bounds;
  }
}

/** Plays a frame sheet. No frame's event is lost, however slow the tick. */
export class Clip extends Display {
  declare pixi: Sprite;

  #data = NOTHING;
  #frameRate = NaN;
  /** How long a frame lasts, in milliseconds. */
  #length = 1000 / NOTHING.fps;
  #first = 0;
  #last = -1;
  #frame = 0;
  #time = 0;
  #times = 0;
  #playing = false;

  constructor(data?: ClipData) {
    super(new Frame(Texture.EMPTY));
    if (data) this.data = data;
  }

  get data(): ClipData {
    return this.#data;
  }
  set data(value: ClipData | null) {
    const resized = value?.width !== this.#data.width || value?.height !== this.#data.height;
    this.#data = value ?? NOTHING;
    this.#length = 1000 / this.frameRate;
    this.#first = 0;
    this.#last = this.#data.frames.length - 1;
    // Where its size is given, figures may change their actions without a new layout.
    if (resized && Number.isNaN(this.explicitWidth + this.explicitHeight)) this.invalidate();
    if (!this.#data.frames.length) this.stop();
    this.#show(0);
  }

  /** Frames a second of this clip alone; the sheet's own until written. */
  get frameRate(): number {
    return Number.isNaN(this.#frameRate) ? this.#data.fps : this.#frameRate;
  }
  set frameRate(value: number) {
    this.#frameRate = value;
    this.#length = 1000 / this.frameRate;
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

  /** As good as new, for a pool. */
  reset(): void {
    this.offAll();
    this.stop();
    this.data = null;
    this.frameRate = NaN;
    this.touchFlag = undefined;
    Object.assign(this, FRESH);
  }

  override setStage(stage: Stage | null): void {
    super.setStage(stage);
    this.#run();
  }

  #run(): void {
    if (this.#playing && this.stage) clock.animate(this.#advance, this, 'clip');
    else clock.still(this.#advance, this, 'clip');
  }

  #advance(ms: number): void {
    this.#time += ms;
    // The rate may change, and the action too, while an event is being handled.
    while (this.#time >= this.#length && this.#playing) {
      this.#time -= this.#length;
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
    this.pixi.texture = this.#data.frames[frame] ?? Texture.EMPTY;
  }

  /** A figure stands on its origin, so that most of it lies outside the box: whoever takes taps takes those on it too. */
  override hitTest(x: number, y: number): Display | 'part' | null {
    return this.answersTouch && this.pixi.texture.trim?.contains(x, y) ? this : super.hitTest(x, y);
  }

  protected override measure(): void {
    this.setMeasured(this.#data.width, this.#data.height);
  }
}
