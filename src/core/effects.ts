import {
  type Armature,
  ArmatureEvent,
  Clip,
  clock,
  type Display,
  type Group,
  type GroupProgress,
  loadArmature,
  loadClip,
  resources,
  UIEvent,
} from '../engine';
import { BaseClass } from './base';
import { ObjectPool } from './ObjectPool';

/** How long a resource that nobody holds stays, in case its screen opens again. */
const RESOURCE_IDLE = 8000;
/** The same for effects, which are smaller and come back more often. */
const EFFECT_IDLE = 48_000;

/** Manifests and groups, and who uses what. */
export class ResourceUtils extends BaseClass {
  #configs: [string, string][] = [];
  #uses = new Map<string, { ref: number; t: number }>();

  addConfig(manifest: string, root: string): void {
    this.#configs.push([manifest, root]);
  }

  async loadConfig(): Promise<void> {
    for (const [manifest, root] of this.#configs) await resources.addManifest(root + manifest, root);
  }

  loadGroup(name: string, progress?: GroupProgress): Promise<void> {
    return resources.loadGroup(name, 0, progress);
  }

  createResource(name: string, type: 'image' | 'json' | 'sound', url: string): void {
    resources.register(name, type, url);
  }

  recordGroup(name: string): void {
    this.#count(name, 1);
  }

  /** Gives a use back; what was never recorded is thereby marked for release. */
  destroyGroup(name: string): void {
    this.#count(name, -1);
  }

  #count(group: string, change: number): void {
    for (const name of resources.group(group)) {
      const use = this.#uses.get(name);
      if (use) {
        use.ref += change;
        use.t = clock.now;
      } else this.#uses.set(name, { ref: Math.max(0, change), t: clock.now });
    }
  }

  destroyRes(idle = RESOURCE_IDLE): void {
    for (const [name, { ref, t }] of this.#uses) {
      if (ref >= 1 || clock.now - t <= idle) continue;
      this.#uses.delete(name);
      if (resources.release(name)) console.log('destroyRes', name);
    }
  }
}

interface Placed {
  /** How many are on screens now, and when the last one came. */
  count: number;
  since: number;
}

/** What frame sheets and skeletons have in common: at most one of a name in a container, counted until it goes. */
abstract class EffectPlayer extends BaseClass {
  protected placed = new Map<string, Placed>();

  protected use(name: string): Placed {
    let entry = this.placed.get(name);
    if (!entry) {
      entry = { count: 0, since: clock.now };
      this.placed.set(name, entry);
    }
    return entry;
  }

  /** Puts an effect into its container, unless the container went or has one already. */
  protected place(container: Group, name: string, effect: Display, index?: number): boolean {
    const entry = this.use(name);
    entry.since = clock.now;
    if (!container.stage || container.getChildByName(name)) return false;
    effect.name = name;
    effect.includeInLayout = false;
    effect.touchEnabled = false;
    entry.count++;
    // Whatever takes the effect off the stage also counts it out.
    effect.once(UIEvent.REMOVED, () => entry.count--);
    container.addChildAt(effect, index ?? container.numChildren);
    return true;
  }

  removeEffect(container: Group | undefined, name: string): void {
    container?.getChildByName(name)?.removeFromParent();
  }

  protected sweep(idle: number, endings: string[]): void {
    for (const [name, { count, since }] of this.placed) {
      if (count > 0 || clock.now - since <= idle) continue;
      this.placed.delete(name);
      for (const ending of endings) resources.release(name + ending);
    }
  }
}

/** Frame-sheet effects. */
export class MCUtils extends EffectPlayer {
  /** Plays an effect in a container, for ever (-1) or some times over; it then goes by itself. */
  async addUIEffect(
    container: Group,
    name: string,
    x = 0,
    y = 0,
    times = -1,
    done?: ((argument?: any) => void) | null,
    target?: unknown,
    argument?: unknown,
    index?: number,
    scaleX = 1,
    scaleY = 1,
  ): Promise<void> {
    this.use(name);
    const data = await loadClip(name);
    if (!data) return;
    const clip = Object.assign(ObjectPool.pop<Clip>('Clip') ?? new Clip(), { data, x, y, scaleX, scaleY });
    if (!this.place(container, name, clip, index)) return;
    clip.once(UIEvent.REMOVED, () => {
      clip.stop();
      queueMicrotask(() => {
        clip.reset();
        ObjectPool.push(clip);
      });
    });
    if (times >= 0) {
      clip.once(UIEvent.COMPLETE, () => {
        this.removeEffect(container, name);
        done?.call(target, argument);
      });
    }
    clip.play('', times);
  }

  destroyRes(): void {
    this.sweep(EFFECT_IDLE, ['_json', '_png']);
  }
}

export interface SkeletonOptions {
  x?: number;
  y?: number;
  layer?: number;
  /** 0 loops; absent plays as often as the effect itself says. */
  playNum?: number;
  animationName?: string;
  startCallBack?: (event: unknown) => void;
  loopCompleteCallBack?: (event: unknown) => void;
  frameEventCallBack?: (event: unknown) => void;
  completeCallBack?: (event: unknown) => void;
}

/** Skeletal effects. */
export class SkeletonUtils extends EffectPlayer {
  /** Set by the battle, whose effects must not be taken from under it. */
  busy = (): boolean => false;

  async addUIEffect(container: Group, name: string, options: SkeletonOptions = {}): Promise<void> {
    this.use(name);
    const armature = await loadArmature(name, 'mc');
    if (!armature) return;
    const { x = 0, y = 0, layer, playNum, animationName } = options;
    Object.assign(armature, { x, y });
    if (!this.place(container, name, armature, layer || undefined)) return;
    const heard: [string, ((event: unknown) => void) | undefined][] = [
      [ArmatureEvent.START, options.startCallBack],
      [ArmatureEvent.LOOP_COMPLETE, options.loopCompleteCallBack],
      [ArmatureEvent.FRAME_EVENT, options.frameEventCallBack],
    ];
    for (const [type, call] of heard) if (call) armature.on(type, call);
    armature.once(ArmatureEvent.COMPLETE, event => {
      options.completeCallBack?.(event);
      this.removeEffect(container, name);
    });
    armature.play(animationName, playNum);
  }

  replaceSlotRes(container: Group, name: string, slot: string, display?: Display, texture?: string): void {
    const armature = container.getChildByName(name) as Armature | undefined;
    const next = display ?? texture;
    if (armature && next) armature.setSlot(slot, next);
  }

  destroyRes(): void {
    if (!this.busy()) this.sweep(0, ['_tex_json', '_ske_json']);
  }
}
