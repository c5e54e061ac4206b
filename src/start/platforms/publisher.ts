import { FireEventType } from '../FireEventType';
import { inGame, type RoleInfo } from '../inGame';
import { LoginUtil } from '../LoginUtil';
import { MD5 } from '../MD5';
import { page } from '../page';
import { buildOf } from '../settings';
import type { AccountReply } from '../types';
import { Feature } from './features';
import { call, cents, hasOperation, sendOrder, toStrings, valueAt } from './kit';
import { type Actions, PlatformAdapter, type Switches } from './PlatformAdapter';
import { channels } from './settings';

declare module '../settings' {
  interface Build {
    /** Key that signs payments, in place of the publisher's general one. */
    payKey?: string;
    /** Whether the SDK takes payments without a signature. */
    paysUnsigned?: boolean;
    /** Whether payments are not reported to the SDK's statistics. */
    collectsNothing?: boolean;
  }
}

/** Base for one publisher's web pages, which have an SDK of their own. */
abstract class PublisherPlatform extends PlatformAdapter {
  protected readonly build = buildOf(LoginUtil.gameCfg.gameId);

  protected override get actions(): Actions {
    return { [FireEventType.UPDATEROLE]: (kind: string) => this.updateRole(kind) };
  }

  override platformPreload(): Promise<void> {
    return this.preloadGame();
  }

  /** Reports the role to the SDK, without waiting for it. */
  updateRole(kind: string): void {
    const role = inGame.role();
    if (role) void call(page.LumaroSdk, 'updateRole', this.report(kind, role));
  }

  protected abstract report(kind: string, role: RoleInfo): object;

  /** Sends a payment to the SDK and resolves with its reply. If the SDK does not take it, the promise stays pending. */
  protected purchase(operation: string, ...order: unknown[]): Promise<unknown> {
    return new Promise(resolve =>
      sendOrder(() => {
        const isAccepted = hasOperation(page.LumaroSdk, operation);
        if (isAccepted) resolve(call(page.LumaroSdk, operation, ...order));
        return isAccepted;
      }),
    );
  }
}

/** Channel of this edition whose start screen has a button for the customer service. */
const SERVICE_CHANNEL = '8';

/** Adapter for the traditional-Chinese edition. */
export class FtH5Platform extends PublisherPlatform {
  protected override switches: Switches = { on: [Feature.channelPages] };
  protected override readonly serviceSign = LoginUtil.gameCfg.channel === SERVICE_CHANNEL ? 'btn_kefu.png' : '';

  protected override get actions(): Actions {
    return {
      ...super.actions,
      [FireEventType.CONVERSATION]: this.conversation,
      [FireEventType.FB_JUMP]: this.fbPage,
    };
  }

  override pay({ r: order }: AccountReply, details: Record<string, unknown>): void {
    const { aid, roleName, roleLevel, serid, serName, exMoney, cid, ts, orderName } = details;
    const { gameId } = LoginUtil.gameCfg;
    const record = toStrings({
      uid: LoginUtil.sdkData?.uid,
      uname: LoginUtil.sdkData?.uname,
      game_code: gameId,
      role_id: aid,
      role_name: roleName,
      role_level: roleLevel,
      server_id: serid,
      server_name: serName,
      order_id: order,
      amount: cents(exMoney),
      product_id: cid,
      extra: gameId,
      timestamp: Number(ts) / 1000,
      product_desc: orderName,
      game_no: order,
      order_money: cents(exMoney),
    });
    const bought = this.build.paysUnsigned
      ? this.purchase('purchase', record)
      : this.purchase('purchaseAsync', record, this.hex_md5(record));
    void bought.then(answer => console.log('purchase:', valueAt(answer, 'code')));
  }

  /** Signs who pays and when. The price is not included, because the server checks it. */
  hex_md5({ game_code, role_id, server_id, timestamp }: Record<string, string>): string {
    const signed = [game_code, role_id, server_id, timestamp, this.build.payKey ?? channels.publisher.payKey];
    return MD5.hex_md5(signed.map(value => encodeURIComponent(value!)).join(''));
  }

  protected override report(type: string, role: RoleInfo): object {
    const { gameId, channelCode } = LoginUtil.gameCfg;
    const { role_id, role_name, server_id, role_level } = role;
    const build = { game_code: gameId, channel_code: channelCode, uname: LoginUtil.sdkData?.uname };
    return { ...build, role_id, role_name, server_id, level: role_level, type };
  }

  conversation(): void {
    const { uid, uname } = LoginUtil.sdkData ?? {};
    const { role_id, role_name } = inGame.role() ?? {};
    const player = { game_code: LoginUtil.gameCfg.gameId, uname, uid: String(uid ?? ''), role_id, role_name };
    void call(page.LumaroSdk, 'showCustomerServiceView', player);
  }

  fbPage(): void {
    void call(page.LumaroSdk, 'fbPage', channels.publisher.fanPage);
  }
}

/** Adapter for the publisher's other pages. */
export class LumaroH5 extends PublisherPlatform {
  override pay({ r: order }: AccountReply, details: Record<string, unknown>): void {
    const { serid, serName, aid, roleName, roleLevel, exMoney, cid, orderName } = details;
    const isFirstPayment = inGame.recharged() < 1;
    const order_money = cents(exMoney);
    const role = { server_id: serid, server_name: serName, role_id: aid, role_name: roleName, role_level: roleLevel };
    const product = { product_id: String(cid), product_desc: orderName, extra: String(LoginUtil.gameCfg.gameId) };
    void this.purchase('purchase', { ...role, game_no: order, order_money, ...product }).then(answer => {
      const code = valueAt(answer, 'code');
      console.log('purchase:', code);
      if (code !== 0 || this.build.collectsNothing) return;
      // The SDK expects this misspelling.
      const report = isFirstPayment ? { order_money: '', type: 'firstCharhe' } : { order_money, type: 'purchase' };
      void call(page.LumaroSdk, 'collect', report);
    });
  }

  protected override report(type: string, role: RoleInfo): object {
    const { role_id, role_name, server_id, server_name, role_level, vip_level, has_gold, create_time } = role;
    return {
      uname: LoginUtil.sdkData?.uname,
      role_id,
      role_name,
      server_id,
      server_name,
      level: role_level,
      vip_level,
      role_money: has_gold,
      guild_name: '',
      type,
      timestamp: create_time,
    };
  }
}
