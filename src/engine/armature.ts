import { type Container, Sprite, Texture } from 'pixi.js';
import { clock } from './clock';
import { Display } from './display';
import { UIEvent } from './events';
import { resources } from './resources';

declare module './skin/components' {
  interface Components {
    Armature: Armature;
  }
}

/** Where a slot stands at a moment. Angles in degrees. */
export interface SlotKey {
  t: number;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  alpha?: number;
}

export interface SlotData {
  name: string;
  picture: string;
  blend?: 'normal' | 'add';
}

export interface AnimationData {
  /** In milliseconds. */
  duration: number;
  /** How often it plays unless told otherwise; 0 loops. */
  times: number;
  tracks: Record<string, SlotKey[]>;
  events?: { t: number; name: string }[];
}

export interface ArmatureData {
  slots: SlotData[];
  animations: Record<string, AnimationData>;
}

export interface SkeletonFile {
  armatures: Record<string, ArmatureData>;
}

export const ArmatureEvent = {
  START: 'start',
  LOOP_COMPLETE: 'loopComplete',
  FRAME_EVENT: 'frameEvent',
  COMPLETE: UIEvent.COMPLETE,
} as const;

const REST: Required<SlotKey> = { t: 0, x: 0, y: 0, rotation: 0, scaleX: 1, scaleY: 1, alpha: 1 };
const RADIANS = Math.PI / 180;

/** An effect of several pictures that move, turn and fade along keyframes. */
export class Armature extends Display {
  #slots = new Map<string, Container>();
  #animation: AnimationData | null = null;
  #time = 0;
  #times = 0;
  #playing = false;
  timeScale = 1;

  constructor(
    readonly data: ArmatureData = { slots: [], animations: {} },
    textures: Record<string, Texture> = {},
  ) {
    super();
    for (const { name, picture, blend } of data.slots) {
      const sprite = new Sprite({ texture: textures[picture] ?? Texture.EMPTY, anchor: 0.5 });
      if (blend) sprite.blendMode = blend;
      this.#slots.set(name, sprite);
      this.pixi.addChild(sprite);
    }
    this.on(UIEvent.ADDED, this.#run, this);
    this.on(UIEvent.REMOVED, this.#run, this);
  }

  get animationNames(): string[] {
    return Object.keys(this.data.animations);
  }

  get isPlaying(): boolean {
    return this.#playing;
  }

  /** Plays an animation, the first one without a name; absent times take the data's own count, 0 loops. */
  play(name?: string, times?: number): boolean {
    const animation = this.data.animations[name ?? this.animationNames[0] ?? ''];
    if (!animation) return false;
    this.#animation = animation;
    this.#times = times ?? animation.times;
    this.#time = 0;
    this.#playing = true;
    this.#pose();
    this.#run();
    this.emit(ArmatureEvent.START);
    return true;
  }

  stop(): void {
    this.#playing = false;
    this.#run();
  }

  reset(): void {
    this.stop();
    this.#animation = null;
    this.#time = 0;
  }

  /** Puts another display, or another picture, in a slot's place. */
  setSlot(name: string, display: Display | string): void {
    const old = this.#slots.get(name);
    if (!old) return;
    const next =
      typeof display === 'string'
        ? new Sprite({ texture: resources.get(display) ?? Texture.EMPTY, anchor: 0.5 })
        : display.pixi;
    this.pixi.addChildAt(next, this.pixi.getChildIndex(old));
    this.pixi.removeChild(old);
    this.#slots.set(name, next);
    this.#pose();
  }

  #run(): void {
    if (this.#playing && this.stage) clock.animate(this.#advance, this);
    else clock.still(this.#advance, this);
  }

  #advance(ms: number): void {
    let left = ms * this.timeScale;
    while (this.#playing && this.#animation) {
      const animation = this.#animation;
      const from = this.#time;
      const to = Math.min(animation.duration, from + left);
      left -= to - from;
      this.#time = to;
      this.#tell(animation, from, to);
      if (to < animation.duration || this.#animation !== animation) break;
      this.#time = 0;
      if (this.#times > 0 && --this.#times === 0) {
        this.#time = animation.duration;
        this.stop();
        this.emit(ArmatureEvent.COMPLETE);
        break;
      }
      this.emit(ArmatureEvent.LOOP_COMPLETE);
      if (animation.duration <= 0 || left <= 0) break;
    }
    this.#pose();
  }

  #tell({ events = [] }: AnimationData, from: number, to: number): void {
    for (const event of events) {
      if (event.t < to && (event.t >= from || (from === 0 && event.t === 0))) {
        this.emit(ArmatureEvent.FRAME_EVENT, event.name);
      }
    }
  }

  #pose(): void {
    if (!this.#animation) return;
    for (const [name, slot] of this.#slots) {
      const track = this.#animation.tracks[name];
      slot.visible = Boolean(track?.length);
      if (track?.length) place(slot, track, this.#time);
    }
  }
}

function place(slot: Container, track: SlotKey[], time: number): void {
  let next = track.findIndex(key => key.t > time);
  if (next < 0) next = track.length;
  const a = { ...REST, ...track[Math.max(0, next - 1)] };
  const b = { ...REST, ...track[Math.min(next, track.length - 1)] };
  const share = b.t > a.t ? Math.min(1, Math.max(0, (time - a.t) / (b.t - a.t))) : 0;
  const at = (key: keyof SlotKey) => a[key] + (b[key] - a[key]) * share;
  slot.position.set(at('x'), at('y'));
  slot.rotation = at('rotation') * RADIANS;
  slot.scale.set(at('scaleX'), at('scaleY'));
  slot.alpha = at('alpha');
}

/** A skeletal effect by its resources' name, loaded if need be. */
export async function loadArmature(name: string, armature?: string): Promise<Armature | undefined> {
  try {
    const [file, textures] = (await Promise.all([
      resources.load(`${name}_ske_json`),
      resources.load(`${name}_tex_json`),
    ])) as [SkeletonFile, Record<string, Texture>];
    const data = file.armatures[armature ?? Object.keys(file.armatures)[0] ?? ''];
    return data && new Armature(data, textures);
  } catch (error) {
    console.error(`skeleton ${name}: ${error instanceof Error ? error.message : error}`);
    return undefined;
  }
}
