import { clock, type Group, host, resources, skins, stage, withTimeout } from '../../engine';
import { FireEventType } from '../../start/FireEventType';
import { inGame } from '../../start/inGame';
import { LoginUtil } from '../../start/LoginUtil';
import { Feature, platform } from '../../start/platform';
import { settings } from '../../start/settings';
import type { Game } from '../../start/types';
import { offerUpdate, reloadIfOutdated } from '../../start/update';
import { App } from '../App';
import type { BaseCtrl } from '../base';
import { Countdown } from '../countdown';
import { GameEvent } from '../EventMgr';
import { GameData } from '../GameData';
import { GameUtils } from '../GameUtils';
import { LoginEvent } from '../LoginEvent';
import { loginRequestsOf, type ModuleManifest, modelsOf, registerModule, startModules } from '../module';
import { loginScope } from '../scope';
import { ResourceReporter } from '../services/effects';
import { ui } from '../ui';
import { GameViewStrategy } from '../views/GameViewStrategy';
import { LayerManager } from '../views/LayerManager';
import { FightScene } from '../views/scene';
import { FIRST_LOADS, LOAD_ORDER, UNAWAITED_LOADS } from './bootOrder';
import { LoginController } from './LoginController';
import { LoginProxy } from './LoginProxy';
import { lazyLoader, type Stages } from './lazyLoader';
import { unpackTables } from './packed';

const LOGIN_CTRL = 10000;
const FREE_RESOURCES_INTERVAL_MS = 24_000;
const GC_INTERVAL_MS = 600_000;
/** Interval of the checks whether an update can be offered, and delay of deferred loading after the first frame. */
const SETTLED_MS = 500;
/** Time in the background after which a returning page checks for an update. */
const AWAY_MS = 600_000;
/** Interval between checks for an update while the player is in the game. */
const UPDATE_CHECK_MS = 300_000;
/** Delay of a second check, because a phone often has no network yet when it wakes up. */
const SECOND_CHECK_DELAY_MS = 5000;
/** The controller that offers payments. */
const RECHARGE_CTRL = 10005;

/** Timeout of calls to the channel's SDK: one that never answers must not block the login. */
const SDK_TIMEOUT_MS = 8000;

/** Width and percentage of the loading bar after each step. */
const BAR = {
  manifest: [381, 60],
  theme: [445, 70],
  preload: [508, 80],
  tables: [572, 90],
  login: [604, 95],
  loads: [610, 99],
} as const;

/** Starts the game once, and runs each login from the server's reply to the open scene. */
export class GameMain implements Game {
  /** Whether the next login must also read the tables and create the controllers. */
  needLoad = true;
  /** Whether the theme and the tables have loaded. */
  FinishInit = false;

  /** Loading of the theme and tables; null before it starts and after it failed. */
  #boot: Promise<void> | null = null;
  /** Loading of the city's pictures, which runs in parallel with the login. */
  #pictures: Promise<void> | undefined;
  /** Increases with each login and each lost connection. A login that finds another number is outdated, and stops. */
  #loginNumber = 0;
  /** Number of modules whose data this login has requested. */
  #requestedModules = 0;
  /** Whether the last login is complete and still connected. */
  #isLoggedIn = false;
  #recharge: BaseCtrl | undefined;
  readonly #updateDue = new Countdown('ms');

  /** `screens` are available from the start; `stages` load later, mostly while the player is in the city. */
  constructor(
    private modules: ModuleManifest[],
    screens: ModuleManifest[] = [],
    stages: Stages = {},
  ) {
    GameData.gameCfg = LoginUtil.gameCfg;
    LoginUtil.game = this;
    App.init();
    for (const module of [...modules, ...screens]) registerModule(module);
    lazyLoader.setStages(stages, more => this.#join(more));
    App.UserData.define(modelsOf(modules));
    App.EventMgr.on(GameEvent.LOGIN_COMPLETE, this.loginComplete, this);
    App.EventMgr.on(GameEvent.DATA_LOAD_COMPLETE, this.prepareScene, this);
    App.ViewMgr.setViewStrategy(new GameViewStrategy());
    App.CtrlMgr.register(LOGIN_CTRL, new LoginController());
    App.EventMgr.on(LoginEvent.DO_SOCKET_CLOSE, this.#endLogin, this);
    App.EventMgr.on(LoginEvent.RESTART_SOCKET_CLOSE, this.#endLogin, this);
    App.ResourceUtils.addConfig('default.res.json', `${GameData.gameCfg.resURL}resource/`);
    this.#buildScene();
    this.#followHost();
    this.#provideToChannels();
    this.relogin();
  }

  // ---- startup ---------------------------------------------------------------------------------------------------

  #buildScene(): void {
    App.StageUtils.startFullscreenAdaptation(720, 1280, () => {
      App.ViewMgr.refit();
      // On a rotated phone, the camera cutout may be on another side.
      if (App.SceneMgr.getCurrScene()) platform.adapterDeal();
      App.EventMgr.event(GameEvent.GAME_RESIZE);
    });
    LayerManager.init();
    App.SceneMgr.register(1, new FightScene());
    clock.onTick(() => App.TimerManager.onEnterFrame());
    App.TimerManager.doTimer(FREE_RESOURCES_INTERVAL_MS, 0, this.#freeResources, this);
    App.TimerManager.doTimer(GC_INTERVAL_MS, 0, () => platform.triggerGC(), this);
  }

  /** Pauses the music while the game is in the background, and checks for an update after a long pause. */
  #followHost(): void {
    const sincePause = new Countdown('ms');
    host.onPause(() => {
      sincePause.set(0);
      App.SoundManager.pause();
      App.EventMgr.event(GameEvent.GAME_PAUSE);
    });
    host.onResume(() => {
      App.SoundManager.resume();
      // The start screen has no music.
      if (!App.SceneMgr.getCurrScene()) App.SoundManager.stopBgMusic();
      App.EventMgr.event(GameEvent.GAME_RESUME);
      if (sincePause.passed <= AWAY_MS) return;
      const { count } = stage.taps;
      const nobodyPlays = () => stage.taps.count === count;
      for (const ms of [0, SECOND_CHECK_DELAY_MS]) setTimeout(reloadIfOutdated, ms, nobodyPlays);
    });
  }

  #provideToChannels(): void {
    inGame.toast = (text, markup) => ui.toast(text, markup);
    inGame.closeLoading = () => GameUtils.closeLoading();
    inGame.isOpen = view => App.ViewMgr.isOpen(view);
  }

  #freeResources(): void {
    App.ResourceUtils.destroyRes();
    App.MCUtils.destroyRes();
    App.SkeletonUtils.destroyRes();
    for (const module of this.modules) module.sweep?.();
  }

  /** Loads the theme and tables. `recordData()` and `dataPlacement()` report numbered steps for statistics. */
  async #load(): Promise<void> {
    const theme = awaitedLater(resources.loadUrl(`${GameData.gameCfg.resURL}resource/default.thm.json`, 'json'));
    LoginUtil.recordData(110);
    await App.ResourceUtils.loadConfig();
    this.#progress('manifest');
    LoginUtil.recordData(120);
    LoginUtil.dataPlacement(25000);
    skins.add(await theme);
    this.#progress('theme');
    LoginUtil.recordData(130);
    const tables: ArrayBuffer = await resources.load('config_bz');
    resources.release('config_bz');
    this.#progress('preload');
    this.#pictures ??= loadPictures('preload', new ResourceReporter(this.#preloaded, this));
    await unpackTables(tables);
    App.SoundManager.loadClick();
    this.FinishInit = true;
  }

  #preloaded(loaded: number, total: number): void {
    console.log(`游戏资源加载(${loaded}/${total})`);
  }

  #progress(step: keyof typeof BAR): void {
    const [width, percent] = BAR[step];
    LoginUtil.setGameProcess(width, percent, 1, 1);
  }

  // ---- each login ------------------------------------------------------------------------------------------------

  /** Logs in over the socket once the tables have loaded. If they failed to load, it requests them again. */
  relogin(): void {
    this.#boot ??= this.#load();
    this.#boot.then(
      () => {
        // The channel may have logged the player out while the game was loading.
        if (!LoginUtil.LoginUI?.isEntering) return;
        this.#progress('tables');
        LoginProxy.inst().roleloginReq();
      },
      error => {
        console.error('boot:', error);
        this.#boot = null;
        LoginUtil.showError(LoginUtil.tr(2), () => this.relogin(), false);
      },
    );
  }

  /** Ends everything that belongs to the login whose connection was lost. */
  #endLogin(): void {
    this.#loginNumber++;
    this.#isLoggedIn = false;
    loginScope.clear();
  }

  async loginComplete(): Promise<void> {
    const login = ++this.#loginNumber;
    const isCurrent = () => login === this.#loginNumber && App.Socket.isConnecting;
    this.#progress('login');
    console.log('登录游戏...');
    LoginUtil.recordData(150);
    try {
      await this.loading(isCurrent);
    } catch (error) {
      // `LoginController` handles lost connections: it reconnects, or tells the player.
      if (!isCurrent()) return;
      console.error('loading error:', error);
      this.#allowTouches();
      App.TimerManager.setDoTimerPause(false);
      await platform.fireEvent(FireEventType.LOGINERROR);
    }
  }

  /** Loads the data of a login and opens the scene. `isCurrent` returns whether this login still counts. */
  private async loading(isCurrent: () => boolean): Promise<void> {
    if (this.needLoad) startModules(this.modules);
    this.needLoad = false;
    const silent = LoginUtil.accountData.reconnect;
    // Timers and late replies of the earlier login may have opened views behind the start screen.
    if (!silent) App.ViewMgr.closeAll();
    App.UserData.reset(silent);
    GameData.readyNotify = false;
    App.MsgCenter.emptiesQueue = true;
    App.TimerManager.setDoTimerPause(true);
    // The top layer catches all taps until the open screens have data again.
    if (silent && this.tipsLayer) this.tipsLayer.touchThrough = false;

    await this.#notifyChannel(FireEventType.AUTHSTATE);
    if (!isCurrent()) return;
    for (const [, load] of loginRequestsOf(this.modules, FIRST_LOADS)) await load();
    this.#progress('loads');
    if (this.isNewRole) {
      await this.#notifyChannel(FireEventType.UPDATEROLE, FireEventType.CREATEROLE);
      await this.#notifyChannel(FireEventType.ADJUSTEVENT, settings.roleCreatedToken);
    }
    if (!isCurrent()) return;
    console.log('96');
    console.log('加载数据...');
    LoginUtil.recordData(160);
    // Returning players get the whole game at once. New players and reconnects do not wait for activities and modes.
    const seesAll = !silent && !this.isNewRole;
    // Without the pictures of the activities' entrances, only their red dots would be visible in the city.
    const entrancePictures = seesAll && loadPictures('preloadHome');
    if (seesAll) await withTimeout(lazyLoader.loadStage('more'), SDK_TIMEOUT_MS);
    if (!isCurrent()) return;
    this.#requestedModules = 0;
    await this.#loadModules();
    if (!isCurrent()) return;
    App.EventMgr.event(LoginEvent.LOGIN_END);
    await this.#notifyChannel(FireEventType.GOREALNAME);
    if (!isCurrent()) return;
    await Promise.all([this.#pictures, ...this.modules.map(module => module.prepare?.())]);
    await withTimeout(Promise.all([entrancePictures, platform.platformPreload()]), SDK_TIMEOUT_MS);
    console.log('platformPreload complete...');
    if (!isCurrent()) return;
    this.#allowTouches();
    LoginUtil.recordData(170);
    if (!silent) App.EventMgr.event(GameEvent.DATA_LOAD_COMPLETE);
    // After a reconnect the server may run a newer version, so the check for an update is due at once.
    this.#updateDue.set(silent ? 0 : UPDATE_CHECK_MS);
    loginScope.every(SETTLED_MS, this.#offerUpdate, this);
    GameData.readyNotify = true;
    this.#isLoggedIn = true;
    void this.#loadLateModules();
    App.MsgCenter.emptiesQueue = false;
    App.TimerManager.setDoTimerPause(false);
    LoginUtil.recordData(180);
    await this.#notifyChannel(FireEventType.UPDATEROLE, FireEventType.ENTERGAME);
    console.log('UI_Tips', !this.tipsLayer?.touchThrough);
  }

  /** Offers an update once the player has nothing open and is not paying. */
  #offerUpdate(): void {
    const isIdle = () => GameUtils.isNothingOpen() && !ui.paying();
    if (this.#updateDue.left() || !isIdle()) return;
    this.#updateDue.set(UPDATE_CHECK_MS);
    void offerUpdate(() => {
      // If the player has opened something during the check, another one follows later.
      if (!isIdle()) this.#updateDue.set(0);
      return isIdle();
    });
  }

  #allowTouches(): void {
    if (this.tipsLayer) this.tipsLayer.touchThrough = true;
  }

  /** Adds deferred modules. Their data loads now if the player is logged in, otherwise with the login. */
  async #join(more: ModuleManifest[]): Promise<void> {
    this.modules = [...this.modules, ...more];
    startModules(more);
    App.UserData.extend(modelsOf(this.modules));
    if (this.#isLoggedIn) await this.#loadLateModules();
  }

  /** Loads the data of modules that arrived after the login. The next login repeats requests that failed. */
  #loadLateModules(): Promise<void> {
    return this.#loadModules().catch(error => console.warn(String(error)));
  }

  /** Loads the data of all modules that this login has not requested yet. */
  async #loadModules(): Promise<void> {
    const modules = this.modules.slice(this.#requestedModules);
    this.#requestedModules = this.modules.length;
    const awaited: Promise<void>[] = [];
    for (const [number, load] of loginRequestsOf(modules, LOAD_ORDER, FIRST_LOADS)) {
      const loading = load();
      if (UNAWAITED_LOADS.includes(number)) loading.catch(error => console.warn(String(error)));
      else awaited.push(loading);
    }
    await Promise.all(awaited);
  }

  #notifyChannel(...event: Parameters<typeof platform.fireEvent>): Promise<void> {
    return withTimeout(platform.fireEvent(...event), SDK_TIMEOUT_MS);
  }

  prepareScene(): void {
    LoginUtil.removeLoginUI();
    this.#offerRecharge();
    LoginUtil.dataPlacement(90500);
    App.ViewMgr.adapterFix = true;
    App.SceneMgr.runScene(1);
    // A message that opened during the login would be hidden under the city, and block later ones.
    if (LoginUtil.LoginError) stage.addChild(LoginUtil.LoginError);
    // The city's own pictures load first. The first frame can be slow, so the delay starts after it.
    App.TimerManager.doFrame(1, 1, () => App.TimerManager.doTimer(SETTLED_MS, 1, this.#loadDeferred, this), this);
  }

  /** Loads deferred screens. Other pictures wait for the stage `hour`, which the tutorial needs soon. */
  async #loadDeferred(): Promise<void> {
    void lazyLoader.loadAll();
    await lazyLoader.loadStage('hour');
    void LoginUtil.LoginMain?.loadInBackground();
  }

  /** Adds or removes the recharge controller, as the channel decides for each role. */
  #offerRecharge(): void {
    this.#recharge ??= App.CtrlMgr.getCtrl(RECHARGE_CTRL);
    if (!platform.checkFuncON(Feature.payment)) App.CtrlMgr.unregister(RECHARGE_CTRL);
    else if (this.#recharge) App.CtrlMgr.register(RECHARGE_CTRL, this.#recharge);
  }

  // ---- interface of the start script -------------------------------------------------------------------------------

  restartLogin(channelRelogin = false): void {
    GameUtils.restartLogin(channelRelogin);
  }

  get isNewRole(): boolean {
    return Boolean(App.UserData.find('avatar')?.avatarInfo?.cr);
  }

  reserveTop(pixels: number): void {
    App.StageUtils.FIX_TOP = pixels;
  }

  get tipsLayer(): Group | undefined {
    return LayerManager.getLayer(LayerManager.UI_Tips);
  }
}

/** Marks a promise that is awaited later, so that an early failure causes no "unhandled rejection". */
function awaitedLater<T>(promise: Promise<T>): Promise<T> {
  promise.catch(() => {});
  return promise;
}

/** Loads a group of pictures. A missing one is only logged, and the displays that need it request it again. */
const loadPictures = (group: string, reporter?: ResourceReporter): Promise<void> =>
  App.ResourceUtils.loadGroup(group, reporter).catch(error => console.warn(String(error)));
