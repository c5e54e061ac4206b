import { FireEventType } from '../FireEventType';
import { inGame, type RoleInfo } from '../inGame';
import { LoginUtil } from '../LoginUtil';
import { page } from '../page';
import { buildOf } from '../settings';
import { Feature } from './features';
import { type ChatMessage, KitPlatform } from './KitPlatform';
import { ask, type Callback, call, form, valueAt, waitForReply } from './kit';
import type { Actions, Switches } from './PlatformAdapter';
import { channels } from './settings';

/** Differences of a group of builds from the others that use this SDK. */
interface Group extends Switches {
  /** Whether to ask the SDK which features its portal offers. */
  asksForFeatures?: true;
  hidesService?: true;
  /** Results of payments that are not shown to the player. */
  hiddenResults?: 'failed' | 'all';
}

/** Groups of builds, by the names in `VITE_BUILDS`. */
export const GROUPS = {
  verified: {
    on: [Feature.wideLayout],
    off: [Feature.followClose, Feature.followContact, Feature.followCopy],
    asksForFeatures: true,
    hidesService: true,
  },
  wide: { on: [Feature.wideLayout] },
  wideWithoutService: { on: [Feature.wideLayout], hidesService: true },
  withoutService: { hidesService: true },
  withoutAccount: { off: [Feature.serviceAccount] },
  withoutQQ: { off: [Feature.serviceQQ] },
  withoutAgreement: { off: [Feature.agreement] },
  shop: { off: [Feature.oneTapStart], hiddenResults: 'failed' },
  checked: { on: [Feature.textCheck] },
  quiet: { hiddenResults: 'all' },
} satisfies Record<string, Group>;

declare module '../settings' {
  interface Build {
    /** Group of the build, on web portals. */
    group?: keyof typeof GROUPS;
    /** Code of the build in the portal's shop. */
    packageCode?: string;
    /** Value that chat requests send on the channel with monitored chat. */
    monitorFlag?: string;
  }
}

/** Channel whose chat is monitored. */
const MONITORED_CHANNEL = '13';

/** Adapter for web portals. */
export class H5Platform extends KitPlatform {
  readonly #build = buildOf(LoginUtil.gameCfg.gameId);
  readonly #group: Group = GROUPS[this.#build.group!] ?? {};

  protected override switches = this.#group;
  protected override readonly serviceSign = this.#group.hidesService ? '' : 'btn_kefu.png';

  protected override get actions(): Actions {
    return {
      ...super.actions,
      [FireEventType.SUBSCRIBE]: this.subscribe,
      [FireEventType.REALNAME]: this.realname,
      [FireEventType.BINDPHONE]: this.bindphone,
      [FireEventType.SHARE]: (_role, done, target) => this.share(done, target),
      [FireEventType.OTHER_PLACE_LOGDIN]: this.logout,
      [FireEventType.CHATMONITOR]: (message: ChatMessage) => this.chatMonitor(message),
      [FireEventType.ORRIN_SHOP]: this.orrinShop,
      [FireEventType.CONTENT_CHECK]: this.contentCheck,
    };
  }

  override init(): boolean {
    super.init();
    if (this.#group.asksForFeatures) this.realBinding();
    return true;
  }

  override platformPreload(): Promise<void> {
    return this.preloadGame();
  }

  override getMonitorFlag(): string {
    return LoginUtil.gameCfg.channel === MONITORED_CHANNEL ? (this.#build.monitorFlag ?? '') : '';
  }

  // ---- features of the portal --------------------------------------------------------------------------------------

  /** Asks the SDK which features its portal offers. All of them are off until it confirms them. */
  realBinding(): void {
    this.shareEnbled();
    this.subscribeEnbled();
    this.realnameEnbled();
  }

  /** Enables features if `field` of the SDK's reply has the expected value. Until then they are off. */
  async #enableIfOffered(
    operation: string,
    parameters: object,
    [field, expected]: [string, unknown],
    ids: number[],
  ): Promise<void> {
    for (const id of ids) this.disableFunc(id);
    const answer = await ask(page.KestraSdk, operation, { apiType: 'enabled', ...parameters });
    if (valueAt(answer, field) !== expected) return;
    for (const id of ids) this.enableFunc(id);
    if (ids.includes(Feature.verificationReward)) this.disableFunc(Feature.verifiesWithoutDialogs);
  }

  shareEnbled(): void {
    void this.#enableIfOffered('shareSdk', { shareParam: '' }, ['cpStatus', 1], [Feature.shareReward]);
  }

  subscribeEnbled(): void {
    void this.#enableIfOffered('subscribe', {}, ['cpStatus', 1], [Feature.followReward]);
  }

  realnameEnbled(): void {
    void this.#enableIfOffered(
      'realname',
      {},
      ['ret', 'SUCCESS'],
      [Feature.verificationReward, Feature.realNameDialog],
    );
    void this.#enableIfOffered('bindphone', {}, ['ret', 'SUCCESS'], [Feature.verificationReward, Feature.phoneDialog]);
  }

  // ---- payment and reports -----------------------------------------------------------------------------------------

  protected override payRecord(order: unknown, details: Record<string, unknown>): object {
    const { hasGold, vipLevel } = details;
    return { ...super.payRecord(order, details), has_gold: hasGold, vip_level: vipLevel };
  }

  protected override showPaymentResult(outcome: unknown): void {
    const paid = outcome === 'SUCCESS';
    const { hiddenResults } = this.#group;
    if (hiddenResults === 'all' || (hiddenResults && !paid)) return;
    if (paid) inGame.toast(LoginUtil.tr(27));
    else inGame.toast(LoginUtil.tr(29), true);
  }

  /** Sends the report without waiting, because this SDK does not reply to reports. */
  protected override report(operation: string, role: RoleInfo): Promise<unknown> {
    const reported = call(page.KestraSdk, operation, role);
    if (operation !== 'roleUpLevel') this.orrinShopIcon();
    return reported;
  }

  // ---- the portal's shop -------------------------------------------------------------------------------------------

  /** Asks at each login whether the city shows the entrance to the portal's shop. */
  orrinShopIcon(): void {
    const { packageCode } = this.#build;
    const role = inGame.role();
    if (!packageCode || !role) return;
    const { role_id, role_name, server_id, server_name, role_level, power } = role;
    const uid = LoginUtil.accountData.uid.split('kestra_').at(-1);
    const body = form({ uid, role_id, role_name, server_id, server_name, role_level, power });
    const path = `/package/query/package_code/${encodeURIComponent(packageCode)}/interfaceId/show_shop`;
    LoginUtil.httpNormalRequest(channels.packageService + path, body, reply => {
      this.setFeature(Feature.portalShop, valueAt(reply, 'isOpen') === true);
      inGame.rechargeChanged();
    });
  }

  orrinShop(): void {
    const role = inGame.role();
    if (!role) return;
    const { role_id, role_name, role_level, server_id, server_name, has_gold, vip_level, power, create_time } = role;
    const server = { server_id, server_name, server_open_time: LoginUtil.accountData.lastServer?.st };
    const rest = { has_gold, vip_level, role_power: power, create_time };
    void call(page.KestraSdk, 'openShop', { role_id, role_name, role_level, ...server, ...rest });
  }

  // ---- following, verifying, sharing -------------------------------------------------------------------------------

  async subscribe(done: Callback, target?: unknown): Promise<void> {
    const follows = await ask(page.KestraSdk, 'subscribe', { apiType: 'isSubscribe' });
    if (valueAt(follows, 'cpStatus') === 1) console.log('已经关注!');
    else await waitForReply(page.KestraSdk, 'subscribe', [{ apiType: 'askShow' }], this.#followed);
    done.call(target, true);
  }

  /** Whether the player has followed. The dialog calls back when it opens, and again after the player has followed. */
  #followed(answer: unknown): boolean {
    const status = valueAt(answer, 'cpStatus');
    if (status === 1) console.log('打开关注弹窗成功!');
    else if (status === 2) console.log('完成关注!');
    else console.error('打开关注弹窗失败!');
    return status === 2;
  }

  async realname(done: Callback, target?: unknown): Promise<void> {
    const verified = (answer: unknown) => valueAt(answer, 'ret') === 'SUCCESS';
    // A player who is not verified yet may need a long time for the SDK's dialog.
    if (!verified(await ask(page.KestraSdk, 'realname', { apiType: 'askShow' })))
      await waitForReply(page.KestraSdk, 'realname', [{ apiType: 'setCallback' }], verified);
    done.call(target);
  }

  async bindphone(done: Callback, target?: unknown): Promise<void> {
    const answer = await ask(page.KestraSdk, 'bindphone', { apiType: 'askShow' });
    if (valueAt(answer, 'ret') === 'SUCCESS') done.call(target);
  }

  share(done: Callback, target?: unknown): void {
    void ask(page.KestraSdk, 'setShareCallback').then(answer => {
      const shared = valueAt(answer, 'msg') === 'success';
      console.log(shared ? '分享成功' : '分享失败');
      if (shared) done.call(target);
    });
    void ask(page.KestraSdk, 'shareSdk', { apiType: 'setShare', shareParam: '' }).then(answer => {
      if (valueAt(answer, 'cpStatus') === 1) console.log('成功发起分享请求');
    });
  }

  logout(): void {
    void call(page.KestraSdk, 'logout');
  }

  contentCheck(send: Callback, target: unknown, text: string): Promise<void> {
    return this.sendCheckedText(ask(page.KestraSdk, 'checkWord', { cnt: text }), send, target);
  }
}
