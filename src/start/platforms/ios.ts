import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { host } from '../../engine';
import { FireEventType } from '../FireEventType';
import { inGame } from '../inGame';
import { LoginUtil } from '../LoginUtil';
import { MD5 } from '../MD5';
import { page } from '../page';
import type { AccountReply } from '../types';
import { Feature } from './features';
import { cents, form, isFromServer, toStrings } from './kit';
import type { Actions, Switches } from './PlatformAdapter';
import { roleReport, ShellPlatform } from './ShellPlatform';
import { channels } from './settings';

export class IosPlatform extends ShellPlatform {
  protected override readonly messages = { login: 'doSdkLogin', uncover: 'doHideLoad' };
  protected override readonly uncoverMs = 1000;
  protected override switches: Switches = { off: [Feature.loadingBar] };

  override init(): boolean {
    super.init();
    host.onShell('sdkLogin', text => this.takeLogin(text));
    // `LoginMain` calls this after the account server has refused a player.
    page.sdkLogin ??= () => void this.openLogin();
    this.openLogin();
    return true;
  }

  override pay({ r: order }: AccountReply, details: Record<string, unknown>): void {
    const { aid, roleName, serid, serName, money, orderName, cid } = details;
    const { role_level, has_gold } = inGame.role() ?? {};
    const record = {
      uid: page.loginData?.uid,
      role_id: aid,
      role_name: roleName,
      server_id: serid,
      server_name: serName,
      pay_money: cents(money),
      game_no: order,
      order_name: orderName,
      order_desc: orderName,
      count: 1,
      ext: order,
      roleLevel: role_level,
      roleHasgold: has_gold,
      productId: cid,
    };
    this.sendOrder('doPay', toStrings(record));
  }

  override updateRole(kind: string): void {
    const role = inGame.role();
    if (!role) return;
    this.limitRole(isFromServer(LoginUtil.gameCfg.sid));
    this.tellShell('doUploadRole', roleReport(kind, role));
  }

  /** Hides payments from roles of the special server. */
  protected limitRole(isSpecial: boolean): void {
    if (this.checkFuncON(Feature.payment) !== isSpecial) return;
    this.setFeature(Feature.payment, !isSpecial);
    inGame.rechargeChanged();
  }
}

/** Channel with an account page for players. On it, roles of the server `sid` cannot use gift codes. */
const ACCOUNT_CHANNEL = '3';

/** Encrypts a value for the deposit page: AES-256 in CBC mode, as Base64. */
function encryptField(value: unknown): string {
  const { key, start } = channels.deposit;
  const encrypted = cbc(utf8ToBytes(key), utf8ToBytes(start)).encrypt(utf8ToBytes(String(value)));
  return btoa(String.fromCharCode(...encrypted));
}

/** Adapter for the traditional-Chinese edition, whose players pay on a page of the publisher. */
export class FtIosPlatform extends IosPlatform {
  protected override switches: Switches = {
    on: [
      Feature.unlimitedRoles,
      Feature.orderOverlay,
      ...(LoginUtil.gameCfg.channel === ACCOUNT_CHANNEL ? [Feature.accountButton] : []),
    ],
    off: [
      Feature.loadingBar,
      Feature.feedbackForm,
      Feature.agreement,
      Feature.privilegesLink,
      Feature.unused51,
      Feature.ageRating,
    ],
  };
  /** Currency of the last purchase, for its report. */
  currency = '';

  protected override get actions(): Actions {
    return {
      ...super.actions,
      [FireEventType.FEEK_BACK]: () => void this.tellShell('doFeekBack', channels.deposit.servicePage),
      [FireEventType.ACCMANAGER]: () => void this.tellShell('accManager'),
      [FireEventType.ADJUSTEVENT]: this.adjust,
    };
  }

  override init(): boolean {
    host.onShell('payCallback', () => inGame.closeLoading());
    return super.init();
  }

  override pay(_: AccountReply, { aid, roleName, serid, serName, cid, scur }: Record<string, unknown>): void {
    const query = form({
      source_channel: 'ios_in_app',
      role_id: encryptField(aid),
      role_name: roleName,
      server_id: encryptField(serid),
      server_name: serName,
      plan_id: encryptField(cid),
      sign: MD5.hex_md5([aid, serid, cid].map(value => encodeURIComponent(String(value))).join('')),
    });
    // Despite its name, `doFeekBack` opens any page.
    this.sendOrder('doFeekBack', `${channels.deposit.page}?${query}`);
    this.currency = String(scur ?? '');
    inGame.closeLoading();
  }

  protected override limitRole(isSpecial: boolean): void {
    this.setFeature(Feature.giftCodes, !(isSpecial && LoginUtil.gameCfg.channel === ACCOUNT_CHANNEL));
  }

  adjust(token: string, value?: number): void {
    this.tellShell('logEvent', { type: token, revenue: value ?? '', currency: this.currency });
  }

  override copyToClipboard(text: string): Promise<boolean> {
    return Promise.resolve(this.tellShell('doCopy', text));
  }
}
