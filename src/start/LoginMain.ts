import { Group, resources, UIEvent } from '../engine';
import { Backdrop } from './Backdrop';
import { FireEventType } from './FireEventType';
import { accountServer } from './HTTP1';
import { LoginUI } from './LoginUI';
import { LoginUtil } from './LoginUtil';
import { MergeVersionManager } from './MergeVersionManager';
import { page } from './page';
import { platform, usePlatform } from './platform';
import { DebugPlatform } from './platforms/DebugPlatform';
import type { PlatformAdapter } from './platforms/PlatformAdapter';
import type { AccountData, AccountReply } from './types';

/** Adapters by platform code; every other code gets the one for browsers. */
const ADAPTERS: Record<string, new () => PlatformAdapter> = {};

/** The login error box and all texts need these for the whole run. */
const KEPT = ['start_box_sheet', 'text', 'latin'];

const POLL_MS = 10;

/** The first seconds: boot configuration, channel login, account login, server choice. */
export class LoginMain extends Group {
  readonly backdrop = new Backdrop();

  constructor() {
    super();
    this.percentWidth = 100;
    this.percentHeight = 100;
    this.addChild(this.backdrop);
    LoginUtil.LoginMain = this;
    LoginUtil.gameCfg = page._gameCfg_!;
    LoginUtil.gameCfg.uuid ||= LoginUtil.generateUUID();
    Object.assign(accountServer, LoginUtil.gameCfg);
    LoginUtil.recordData(30);
    LoginUtil.dataPlacement(20000);
    this.initPlatform();
    this.once(UIEvent.ADDED, this.onAddToStage, this);
    this.once(UIEvent.REMOVED, this.onRemoveFromStage, this);
  }

  initPlatform(): void {
    if (page.platform) {
      usePlatform(page.platform as PlatformAdapter);
      return;
    }
    const code = LoginUtil.gameCfg.platform;
    console.log('platform:', code);
    usePlatform(new (ADAPTERS[code] ?? DebugPlatform)());
    platform.init();
  }

  onAddToStage(): void {
    resources.version = new MergeVersionManager(LoginUtil.gameCfg.version);
    LoginUtil.startFullscreenAdaptation(720, 1280);
    void this.start();
  }

  onRemoveFromStage(): void {
    LoginUtil.LoginMain = null;
  }

  async start(): Promise<void> {
    await this.#orRetry(async () => {
      resources.maxLoads = platform.getMaxReqLoad();
      LoginUtil.recordData(40);
      const root = `${LoginUtil.gameCfg.resURL}resource/`;
      await resources.addManifest(`${root}start.res.json`, root);
      void platform.fireEvent(FireEventType.ANDROID_BGIMG);
      await this.#login();
    });
  }

  /** Goes back to the account login; asked for, the channel logs in anew first. */
  async restart(channelRelogin = false): Promise<void> {
    if (channelRelogin) page.sdkLogin?.();
    this.backdrop.show();
    await this.#orRetry(() => this.#login());
  }

  async #login(): Promise<void> {
    await Promise.all([this.sdkPromise(), this.resPromise()]);
    LoginUtil.LoginTips = resources.get('login_json').login_local;
    this.accountReq();
  }

  /** A step that failed must not leave a dead page. */
  async #orRetry(act: () => Promise<void>): Promise<void> {
    try {
      await act();
    } catch (error) {
      console.error('start:', error);
      LoginUtil.showError(RETRY_TEXT, () => void this.start());
    }
  }

  /** Waits for the channel's login result. */
  sdkPromise(): Promise<void> {
    platform.showLoading('验证平台');
    return new Promise(resolve => {
      const poll = setInterval(() => {
        if (!page.loginData) return;
        clearInterval(poll);
        LoginUtil.sdkData = page.loginData;
        resolve();
      }, POLL_MS);
    });
  }

  async resPromise(): Promise<void> {
    await resources.loadGroup('start');
    this.backdrop.show();
    console.log('login resource load finished...');
  }

  accountReq(): void {
    platform.showLoading(LoginUtil.tr(7));
    const { uid, timestamp, acc, pwd, tokenid, uname = '' } = LoginUtil.sdkData;
    const { gameId, channel, version, uuid, noticeId, accURL, loginURI } = LoginUtil.gameCfg;
    LoginUtil.dataPlacement(50000);
    console.log('login:', uid);
    const ts = String(Date.now());
    const record = {
      uid,
      timestamp,
      gameId,
      channel,
      cid: channel,
      version,
      acc,
      pwd,
      tokenid,
      idfa: uuid,
      noticeId,
      ts,
      uname,
    };
    LoginUtil.httpEncryptRequest(accURL + loginURI, record, this.accountRes, this);
  }

  accountRes(reply: AccountReply): void {
    LoginUtil.recordData(70);
    if (reply.s !== 0 || !reply.r) {
      console.log('server list get error!');
      LoginUtil.showError(
        typeof reply.r === 'string' && reply.r ? reply.r : LoginUtil.tr(2),
        () => void this.restart(true),
      );
      return;
    }
    LoginUtil.dataPlacement(60000);
    LoginUtil.recordData(80);
    const account: AccountData = reply.r;
    const { channel } = LoginUtil.gameCfg;
    LoginUtil.accountData = Object.assign(account, {
      channel,
      token: account.key,
      reconnect: false,
      reconnectNum: 0,
      reconnectMax: 3,
    });
    console.log('server list get return', account.gsl?.length ?? 0);
    if (account.gsl?.length || account.newServer) this.createLoginUI();
    else {
      LoginUtil.showError(account.serverNullTip || LoginUtil.tr(2), () => {
        LoginUtil.removeLoginUI();
        this.accountReq();
      });
    }
  }

  createLoginUI(): void {
    if (!LoginUtil.accountData) {
      console.log('The account server data is empty. The login server page failed to be created!');
      return;
    }
    page.removeLoading?.();
    if (!LoginUtil.LoginUI) {
      LoginUtil.LoginUI = new LoginUI();
      this.stage?.addChild(LoginUtil.LoginUI);
    }
    LoginUtil.LoginUI.open();
  }

  /** The game stands: what only the start screens show can go. */
  destroyLoginRes(): void {
    this.backdrop.hide();
    for (const name of resources.group('start')) {
      if (!KEPT.includes(name) && resources.release(name)) console.log('delete login res', name);
    }
  }
}

/** Shown where not even the texts could be loaded. */
const RETRY_TEXT = "<font size='26' color='#66615C'>连接游戏服务器失败！\n点击任意位置重试</font>";
