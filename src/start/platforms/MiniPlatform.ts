import { resources, stage } from '../../engine';
import { FireEventType } from '../FireEventType';
import { inGame } from '../inGame';
import { LoginUtil } from '../LoginUtil';
import { type Kit, type MiniRuntime, page } from '../page';
import { Feature } from './features';
import { KitPlatform } from './KitPlatform';
import { type Callback, call, valueAt } from './kit';
import type { Actions } from './PlatformAdapter';

const ACCEPTED = 'accept';

/** Shares from the reward's own screen are backdated, so that the host accepts a shorter absence as a share. */
const BACKDATED_MS = 3000;
const REWARD_SCREEN = 'ShareView';

/** Folder in which the host caches the figures of the idle battlefield. Soldiers of all countries stay there. */
const FIGURES = '/resource/assets/model/idle';
const COUNTRIES = ['wei', 'shu', 'wu', 'qun'];
/** Storage key for the total size of the host's cache, in bytes. */
const CACHE_SIZE_KEY = 'cacheSize';

/** Endings of the resources of each figure. */
const CLIP_FILES = ['stand', 'move', 'attack'].flatMap(clip => [`_${clip}_u_json`, `_${clip}_u_png`]);

const loadPictures = (group: string): Promise<void> =>
  resources.loadGroup(group).catch(error => console.warn(String(error)));

/** The functions of the runtime's file system that are used here. */
interface Files extends Kit {
  readdirSync(path: string): string[];
  rmdirSync(path: string, withContent: true): void;
}

/** Ids of the texts for each outcome of a payment. Without the second text, the SDK's own is shown. */
const OUTCOME_TEXTS: Record<string, [title: number, words?: number]> = {
  SUCCESS: [27, 27],
  YD_TIPS: [28],
  NOT_ALLOW: [29, 30],
};

/** Base for mini-games within messengers. They have no page, little storage, and the SDK `KestraSdk`. */
export abstract class MiniPlatform extends KitPlatform {
  protected override readonly decidesWhoPays = true;
  protected override readonly reportsFollowers: boolean = true;
  protected override sid: unknown = 0;

  /** Callback of the last share. */
  private callback: Callback | undefined;
  private target: unknown;

  protected get runtime(): MiniRuntime | undefined {
    return page.wx;
  }

  protected override get actions(): Actions {
    return { ...super.actions, [FireEventType.SHARE]: this.share };
  }

  override init(): boolean {
    super.init();
    void call(page.KestraSdk, 'share');
    return true;
  }

  protected override showPaymentResult(outcome: unknown, words: unknown): void {
    const texts = Object.hasOwn(OUTCOME_TEXTS, String(outcome)) && OUTCOME_TEXTS[String(outcome)];
    if (!texts) return;
    const [title, content] = texts;
    const dialog = { title: LoginUtil.tr(title), content: content ? LoginUtil.tr(content) : String(words ?? '') };
    void call(this.runtime, 'showModal', dialog);
  }

  // ---- sharing -----------------------------------------------------------------------------------------------------

  share(_role: number, callback: Callback, target: unknown, view?: string): void {
    const data = Date.now() - (view === REWARD_SCREEN ? BACKDATED_MS : 0);
    void call(this.runtime, 'setStorage', { key: 'share_time', data });
    void call(page.KestraSdk, 'goShare', '');
    this.callback = callback;
    this.target = target;
  }

  /** Called by the host when it considers the last share done. */
  shareCallback(): void {
    console.log('shareCallback');
    this.callback?.call(this.target);
  }

  // ---- the runtime -------------------------------------------------------------------------------------------------

  override async copyToClipboard(data: string): Promise<boolean> {
    void call(this.runtime, 'setClipboardData', { data });
    return Boolean(this.runtime);
  }

  override getMaxReqLoad(): number {
    return 10;
  }

  override soundWx(): boolean {
    return true;
  }

  override triggerGC(): void {
    console.log('wx triggerGC...');
    void call(this.runtime, 'triggerGC');
  }

  override clearCache(): void {
    page.clearCache?.();
  }

  // ---- figures of the idle battlefield -----------------------------------------------------------------------------

  override async platformPreload(): Promise<void> {
    if (LoginUtil.game?.isNewRole) return loadPictures('guide');
    const models = [...new Set(inGame.fieldModels())];
    await Promise.all([
      ...['preloadFight', 'preloadIdle', 'preloadHome'].map(loadPictures),
      ...models.map(model => this.loadIdleModel(model)),
    ]);
  }

  async loadIdleModel(model: string): Promise<void> {
    await Promise.all(CLIP_FILES.map(ending => loadPictures(model + ending)));
  }

  /** Deletes cached figures that no line-up of this run has shown, because the host has little storage. */
  override async clearIdleModel(): Promise<void> {
    const files = (await call(this.runtime, 'getFileSystemManager')) as Files | undefined;
    const path = `${this.runtime?.env?.USER_DATA_PATH}${FIGURES}`;
    void call(files, 'access', { path, success: () => this.startClearIdleModel(files!, path), fail() {} });
  }

  startClearIdleModel(files: Files, folder: string): void {
    if (!this.idleCacheArray?.length) return;
    const used = [...COUNTRIES, ...inGame.fieldModels(), ...this.idleCacheArray];
    const isUsed = (model: string) => used.some(name => name === model || name.startsWith(`${model}_`));
    for (const model of files.readdirSync(folder)) if (!isUsed(model)) this.#remove(files, `${folder}/${model}`);
  }

  #remove(files: Files, folder: string): void {
    try {
      const size = Number(page.statFileSize?.(folder)) || 0;
      files.rmdirSync(folder, true);
      const cacheSize = Number(this.runtime?.['getStorageSync']?.(CACHE_SIZE_KEY));
      if (cacheSize > 0) this.runtime?.['setStorageSync']?.(CACHE_SIZE_KEY, Math.max(0, cacheSize - size));
    } catch (error) {
      console.warn(String(error));
    }
  }

  // ---- permissions of the player -------------------------------------------------------------------------------------

  /** Enables the request for permission if the player has not yet allowed the use of name and picture. */
  protected authState(): Promise<void> {
    return new Promise(resolve => {
      if (!page.authState) resolve();
      page.authState?.(() => {
        this.enableFunc(Feature.askPermission);
        resolve();
      }, resolve);
    });
  }

  /** Places the runtime's own button over the game's, because only that button can request the permission. */
  protected createAuthButton(
    callback: Callback,
    target: unknown,
    ...[x, y, width, height, image, flag = false]: [number, number, number, number, string, boolean?]
  ): void {
    const allowed = () => this.disableFunc(Feature.askPermission);
    page.createAuthButton?.(stage.width, stage.height, callback, target, x, y, width, height, image, allowed, flag);
  }

  /** Tells the game whether the player has accepted a message, and whether that choice is permanent. */
  protected async tellChoice(template: string, choices: unknown, onAnswer: Callback): Promise<void> {
    const settings = await new Promise(success => {
      void call(this.runtime, 'getSetting', { withSubscriptions: true, success });
    });
    const permanentChoice = valueAt(settings, 'subscriptionsSetting', 'itemSettings', template);
    const accepted = valueAt(choices, template) === ACCEPTED;
    if (permanentChoice) onAnswer(accepted && permanentChoice === ACCEPTED, true);
    else onAnswer(accepted, false);
  }
}
