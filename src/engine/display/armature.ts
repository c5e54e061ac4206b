import { Container, Sprite, Texture } from 'pixi.js';
import { clock } from '../clock';
import { UIEvent } from '../events';
import { report } from '../report';
import { resources } from '../resources';
import type { Wanted } from '../retries';
import { Display } from './display';
import type { Stage } from './stage';

/** Position and appearance of a slot at `t` milliseconds. Angles are in degrees. */
export interface SlotKey {
  t: number;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  alpha?: number;
}

interface SlotData {
  name: string;
  picture: string;
  blend?: 'normal' | 'add';
}

export interface AnimationData {
  /** In milliseconds. */
  duration: number;
  /** How many times it plays by default; 0 loops. */
  times: number;
  tracks: Record<string, SlotKey[]>;
  /** In the order of time. */
  events?: { t: number; name: string }[];
}

interface ArmatureData {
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

const DEFAULT_POSE = { x: 0, y: 0, rotation: 0, scaleX: 1, scaleY: 1, alpha: 1 };
const RADIANS = Math.PI / 180;
/** Minimum length of a round in milliseconds. An animation without length would repeat forever within one frame. */
const MIN_DURATION = 1000 / 60;

/** A skeletal effect: several pictures that move, turn and fade along keyframes. */
export class Armature extends Display {
  /** Containers of the slots. Whatever a slot shows moves with its container. */
  #slots = new Map<string, Container>();
  /** Displays placed in slots. */
  #slotDisplays = new Map<string, Display>();
  #animation: AnimationData | null = null;
  #time = 0;
  /** Number of rounds left, including the current one; 0 loops forever. */
  #playsLeft = 0;
  #nextEvent = 0;
  #playing = false;

  constructor(
    readonly data: ArmatureData = { slots: [], animations: {} },
    private readonly textures: Record<string, Texture> = {},
  ) {
    super();
    for (const { name, picture, blend } of data.slots) {
      const slot = this.pixi.addChild(new Container());
      if (blend) slot.blendMode = blend;
      this.#slots.set(name, slot);
      this.setSlot(name, picture);
    }
  }

  get animationNames(): string[] {
    return Object.keys(this.data.animations);
  }

  get isPlaying(): boolean {
    return this.#playing;
  }

  /** Plays an animation, by default the first one; 0 times loops. Returns whether the animation exists. */
  play(name?: string, times?: number): boolean {
    const animation = this.data.animations[name ?? this.animationNames[0] ?? ''];
    if (!animation) return false;
    this.#animation = animation;
    this.#playsLeft = times ?? animation.times;
    this.#time = 0;
    this.#nextEvent = 0;
    this.#playing = true;
    this.#applyPose();
    this.#updateTicking();
    this.emit(ArmatureEvent.START);
    return true;
  }

  stop(): void {
    this.#playing = false;
    this.#updateTicking();
  }

  reset(): void {
    this.stop();
    this.#animation = null;
    this.#time = 0;
  }

  /** Replaces the content of a slot by a display or a picture. A display's anchor is at the slot's position. */
  setSlot(name: string, content: Display | string): void {
    const slot = this.#slots.get(name);
    if (!slot) return;
    slot.removeChildren();
    const old = this.#slotDisplays.get(name);
    if (old && !old.parent) old.setStage(null);
    this.#slotDisplays.delete(name);
    if (typeof content === 'string') {
      const texture = this.textures[content] ?? resources.texture(content) ?? Texture.EMPTY;
      slot.addChild(new Sprite({ texture, anchor: 0.5 }));
      return;
    }
    content.removeFromParent();
    content.x = 0;
    content.y = 0;
    content.validateNow();
    slot.addChild(content.pixi);
    this.#slotDisplays.set(name, content);
    content.setStage(this.stage);
  }

  override setStage(stage: Stage | null): void {
    super.setStage(stage);
    // A display that has got another parent since no longer belongs to this effect.
    for (const display of this.#slotDisplays.values()) if (!display.parent) display.setStage(this.stage);
    this.#updateTicking();
  }

  #updateTicking(): void {
    if (this.#playing && this.stage) clock.animate(this.#advance, this, 'clip');
    else clock.stopAnimating(this.#advance, this, 'clip');
  }

  /** A listener may stop the effect or play another animation, so each round reads the current state again. */
  #advance(ms: number): void {
    this.#time += ms;
    while (this.#playing && this.#animation) {
      const { duration, events } = this.#animation;
      const event = events?.[this.#nextEvent];
      if (event && event.t <= this.#time) {
        this.#nextEvent++;
        this.emit(ArmatureEvent.FRAME_EVENT, event.name);
      } else if (this.#time < Math.max(duration, MIN_DURATION)) break;
      else this.#endRound(duration);
    }
    this.#applyPose();
    for (const display of this.#slotDisplays.values()) display.validateNow();
  }

  #endRound(duration: number): void {
    if (this.#playsLeft === 1) {
      this.#time = duration;
      this.stop();
      this.emit(ArmatureEvent.COMPLETE);
      return;
    }
    if (this.#playsLeft > 1) this.#playsLeft--;
    this.#time -= Math.max(duration, MIN_DURATION);
    this.#nextEvent = 0;
    this.emit(ArmatureEvent.LOOP_COMPLETE);
  }

  #applyPose(): void {
    if (!this.#animation) return;
    for (const [name, slot] of this.#slots) {
      const track = this.#animation.tracks[name];
      slot.visible = Boolean(track?.length);
      if (track?.length) applyPose(slot, track, this.#time);
    }
  }
}

function applyPose(slot: Container, track: SlotKey[], time: number): void {
  let next = 0;
  while (next < track.length && track[next]!.t <= time) next++;
  const a = track[Math.max(0, next - 1)]!;
  const b = track[Math.min(next, track.length - 1)]!;
  const progress = b.t > a.t ? (time - a.t) / (b.t - a.t) : 0;
  slot.position.set(interpolate(a, b, progress, 'x'), interpolate(a, b, progress, 'y'));
  slot.rotation = interpolate(a, b, progress, 'rotation') * RADIANS;
  slot.scale.set(interpolate(a, b, progress, 'scaleX'), interpolate(a, b, progress, 'scaleY'));
  slot.alpha = interpolate(a, b, progress, 'alpha');
}

/** Values missing in a keyframe are those of the resting pose. */
function interpolate(a: SlotKey, b: SlotKey, progress: number, value: keyof typeof DEFAULT_POSE): number {
  const from = a[value] ?? DEFAULT_POSE[value];
  return from + ((b[value] ?? DEFAULT_POSE[value]) - from) * progress;
}

/** Loads a skeletal effect by the name of its resources. `isWanted`: see `loadClip`. */
export async function loadArmature(name: string, armature?: string, isWanted?: Wanted): Promise<Armature | undefined> {
  try {
    const [file, textures] = (await Promise.all([
      resources.load(`${name}_ske_json`, 0, isWanted),
      resources.load(`${name}_tex_json`, 0, isWanted),
    ])) as [SkeletonFile, Record<string, Texture>];
    const data = file.armatures[armature ?? Object.keys(file.armatures)[0] ?? ''];
    return data && new Armature(data, textures);
  } catch (error) {
    report(`skeleton ${name}`, error);
    return undefined;
  }
}
