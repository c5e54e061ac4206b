import {
  type Armature,
  ArmatureEvent,
  Clip,
  clock,
  type Display,
  type Group,
  loadArmature,
  loadClip,
  resources,
  stage,
  UIEvent,
} from '../../engine';
import { App } from '../App';
import { BaseClass } from '../base';
import { contributions } from '../contributions';
import { BATTLE } from '../views/screens';

/** How long an unused resource stays loaded, in ms, in case its screen opens again. */
const RESOURCE_IDLE = 8000;
/** How long an unused effect stays loaded, in ms. Effects are smaller, and needed again more often. */
const EFFECT_IDLE = 48_000;

/** Groups that always stay loaded: the login's error box, the city, and pictures that most screens share. */
const PERMANENT_GROUPS = ['start', 'preload', 'preloadHome', 'shared'];

interface Reporter {
  onProgress(loaded: number, total: number, item?: string): void;
}

/** Passes on the loading progress of a group, and reports when the group is complete. */
export class ResourceReporter implements Reporter {
  constructor(
    readonly processCallBack?: (loaded: number, total: number, item?: string) => void,
    readonly processCallTarget?: unknown,
    readonly finishCallBack?: (loaded: number, total: number) => void,
    readonly finishCallTarget?: unknown,
  ) {}

  onProgress(loaded: number, total: number, item?: string): void {
    this.processCallBack?.call(this.processCallTarget, loaded, total, item);
    if (loaded && loaded === total) this.finishCallBack?.call(this.finishCallTarget, loaded, total);
  }
}

/** Loads manifests and groups, and frees resources that nothing uses. */
export class ResourceUtils extends BaseClass {
  #configs: [string, string][] = [];
  /** Number of uses `ref` and time `t` of the last one, by resource name. */
  #uses = new Map<string, { ref: number; t: number }>();

  addConfig(manifest: string, root: string): void {
    this.#configs.push([manifest, root]);
  }

  async loadConfig(): Promise<void> {
    for (const [manifest, root] of this.#configs) await resources.addManifest(root + manifest, root);
  }

  loadGroup(name: string, reporter?: Reporter): Promise<void> {
    return resources.loadGroup(name, 0, (loaded, total, item) => reporter?.onProgress(loaded, total, item));
  }

  createResource(name: string, type: 'image' | 'json' | 'sound', url: string): void {
    resources.register(name, type, url);
  }

  /** Counts one use of a group, which keeps its resources loaded. */
  recordGroup(name: string): void {
    this.#count(name, 1);
  }

  /** Releases one use of a group. Resources that were never recorded are marked as unused. */
  destroyGroup(name: string): void {
    this.#count(name, -1);
  }

  /**
   * Marks pictures as unused that are visible neither on the stage nor in a cached view, whether or not they belong to
   * a group. During a battle nothing is marked, because some pictures appear only now and then.
   */
  #markUnusedPictures(): void {
    const fighting = App.ViewMgr.isOpen(BATTLE);
    for (const [name, drawn] of resources.drawnBy([stage, ...App.ViewMgr.cached])) {
      const use = this.#uses.get(name);
      const isUsed = drawn || fighting;
      if (use && isUsed) use.t = clock.now;
      else if (!use && !isUsed && !isPermanent(name)) this.#uses.set(name, { ref: 0, t: clock.now });
    }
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

  /** Frees resources that have been unused for longer than `idle`, in ms. */
  destroyRes(idle = RESOURCE_IDLE): void {
    this.#markUnusedPictures();
    for (const [name, { ref, t }] of this.#uses) {
      if (ref >= 1 || clock.now - t <= idle || isOwned(name)) continue;
      this.#uses.delete(name);
      if (resources.release(name)) console.log('destroyRes', name);
    }
  }
}

/** Whether a picture is freed with its effect, or by the module that owns it. */
const isOwned = (name: string): boolean =>
  App.MCUtils.owns(name) || App.SkeletonUtils.owns(name) || contributions.all('ownPictures').some(owns => owns(name));

const isPermanent = (name: string): boolean =>
  PERMANENT_GROUPS.some(group => resources.group(group).includes(name)) || isOwned(name);

interface EffectUse {
  /** Instances that are in a container. */
  effects: Set<Display>;
  /** Time at which the last instance loaded. */
  since: number;
  /** Number of instances that are still loading. */
  loading: number;
}

/** Base class of frame-sheet and skeletal effects. A container has at most one effect of each name. */
abstract class EffectPlayer extends BaseClass {
  /** Endings of the names of an effect's files. */
  protected abstract readonly endings: string[];
  #effects = new Map<string, EffectUse>();
  /** Effects that are still loading, by container and name. */
  #loading = new WeakMap<Group, Map<string, object>>();

  #use(name: string): EffectUse {
    let use = this.#effects.get(name);
    if (!use) {
      use = { effects: new Set(), since: clock.now, loading: 0 };
      this.#effects.set(name, use);
    }
    return use;
  }

  /** Whether a resource belongs to an effect, and is freed with it. */
  owns(resource: string): boolean {
    return this.endings.some(end => resource.endsWith(end) && this.#effects.has(resource.slice(0, -end.length)));
  }

  /**
   * Loads an effect for a container. Returns `undefined` if the effect is already loading, or if it was removed or the
   * container left the stage meanwhile. Calls `lost` if its files are missing. Nothing waits for an effect that
   * `isEndless`, so its files may arrive after a lost connection.
   */
  protected async fetch<T>(
    container: Group,
    name: string,
    isEndless: boolean,
    load: (isWanted?: () => boolean) => Promise<T | undefined>,
    lost: () => void,
  ) {
    const loading = this.#loading.get(container) ?? new Map<string, object>();
    this.#loading.set(container, loading);
    if (loading.has(name)) return undefined;
    const request = {};
    loading.set(name, request);
    const use = this.#use(name);
    use.loading++;
    const { stage: stageBefore } = container;
    const isWanted = () => loading.get(name) === request && !(stageBefore && !container.stage);
    const loaded = await load(isEndless ? isWanted : undefined);
    use.loading--;
    use.since = clock.now;
    const isInTime = isWanted();
    if (loading.get(name) === request) loading.delete(name);
    if (!isInTime) return undefined;
    if (!loaded) lost();
    return loaded;
  }

  /** Adds an effect to its container. Returns false if the container already has it. */
  protected place(container: Group, name: string, effect: Display, index = container.numChildren): boolean {
    if (container.getChildByName(name)) return false;
    Object.assign(effect, { name, includeInLayout: false, touchEnabled: false });
    this.#use(name).effects.add(effect);
    container.addChildAt(effect, index);
    return true;
  }

  removeEffect(container: Group | undefined, name: string): void {
    if (!container) return;
    this.#loading.get(container)?.delete(name);
    const effect = container.getChildByName(name);
    effect?.removeFromParent();
    if (effect) this.#effects.get(name)?.effects.delete(effect);
  }

  /** Frees the files of unused effects: after `idle` ms if no instance is left, otherwise after `EFFECT_IDLE`. */
  protected sweep(idle: number): void {
    for (const [name, { effects, since, loading }] of this.#effects) {
      for (const effect of effects) if (!effect.parent) effects.delete(effect);
      const maxIdle = effects.size ? EFFECT_IDLE : idle;
      if (loading || clock.now - since <= maxIdle || [...effects].some(isKept)) continue;
      // The remaining instances are in containers that will not be shown again.
      for (const effect of effects) effect.removeFromParent();
      this.#effects.delete(name);
      for (const ending of this.endings) if (resources.release(name + ending)) console.log('destroyRes', name + ending);
    }
  }
}

/** Whether an effect is on the stage or in a cached view. */
const isKept = (effect: Display): boolean => effect.stage !== null || App.ViewMgr.isCached(effect);

/** Frame-sheet effects. */
export class MCUtils extends EffectPlayer {
  protected readonly endings = ['_png', '_json'];

  /** Plays an effect in a container, forever (-1) or a number of times, and removes it at the end. */
  async addUIEffect(
    container: Group | undefined,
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
    if (!container) return;
    const reportEnd = () => {
      if (times >= 0) done?.call(target, argument);
    };
    const data = await this.fetch(container, name, times < 0, isWanted => loadClip(name, isWanted), reportEnd);
    if (!data) return;
    const clip = Object.assign(new Clip(data), { x, y, scaleX, scaleY });
    if (!this.place(container, name, clip, index)) return;
    if (times >= 0) {
      clip.once(UIEvent.COMPLETE, () => {
        this.removeEffect(container, name);
        reportEnd();
      });
    }
    clip.play('', times);
  }

  destroyRes(): void {
    this.sweep(EFFECT_IDLE);
  }
}

export interface SkeletonOptions {
  x?: number;
  y?: number;
  /** Index among the container's children; on top if 0 or missing. */
  layer?: number;
  /** Number of plays; 0 loops. By default the effect decides, and its last frame stays visible. */
  playNum?: number;
  animationName?: string;
  startCallBack?: (event: unknown) => void;
  loopCompleteCallBack?: (event: unknown) => void;
  frameEventCallBack?: (event: unknown) => void;
  completeCallBack?: (event: unknown) => void;
}

/** Skeletal effects. */
export class SkeletonUtils extends EffectPlayer {
  protected readonly endings = ['_tex_png', '_ske_json', '_tex_json'];

  async addUIEffect(container: Group | undefined, name: string, options: SkeletonOptions = {}): Promise<void> {
    if (!container) return;
    const { x = 0, y = 0, layer, playNum, animationName, completeCallBack } = options;
    const lost = () => void (playNum && playNum > 0 && completeCallBack?.(undefined));
    const load = (isWanted?: () => boolean) => loadArmature(name, 'mc', isWanted);
    const armature = await this.fetch(container, name, !playNum, load, lost);
    if (!armature) return;
    Object.assign(armature, { x, y });
    if (!this.place(container, name, armature, layer || undefined)) return;
    if (playNum && playNum > 0) this.#addListeners(container, name, armature, options);
    armature.play(animationName, playNum);
  }

  #addListeners(container: Group, name: string, armature: Armature, options: SkeletonOptions): void {
    const { startCallBack, loopCompleteCallBack, frameEventCallBack, completeCallBack } = options;
    if (startCallBack) armature.once(ArmatureEvent.START, startCallBack);
    if (loopCompleteCallBack) armature.on(ArmatureEvent.LOOP_COMPLETE, loopCompleteCallBack);
    if (frameEventCallBack) armature.on(ArmatureEvent.FRAME_EVENT, frameEventCallBack);
    armature.once(ArmatureEvent.COMPLETE, event => {
      completeCallBack?.(event);
      this.removeEffect(container, name);
    });
  }

  replaceSlotRes(container: Group, name: string, slot: string, display?: Display, texture?: string): void {
    const armature = container.getChildByName(name) as Armature | undefined;
    const next = display ?? texture;
    if (armature && next) armature.setSlot(slot, next);
  }

  /** Frees unused effects, but not during a battle. */
  destroyRes(): void {
    if (!App.ViewMgr.isOpen(BATTLE)) this.sweep(0);
  }
}
