import { withTimeout } from '../../engine';
import { FireEventType } from '../FireEventType';
import { inGame, type RoleInfo } from '../inGame';
import { page } from '../page';
import { flag } from '../read';
import type { AccountReply } from '../types';
import { Feature } from './features';
import { ask, type Callback, call, cents, hasOperation, isFromServer, sendOrder, valueAt } from './kit';
import { type Actions, PlatformAdapter } from './PlatformAdapter';

/** The SDK's operation for each report about a role. It accepts no other reports. */
const REPORTS: Record<string, string> = {
  [FireEventType.CREATEROLE]: 'createRole',
  [FireEventType.ENTERGAME]: 'enterGame',
  [FireEventType.LEVELUP]: 'roleUpLevel',
};

/** The SDK's type of conversation by our chat channel. */
const CONVERSATION_TYPES: Record<number, number> = { 1: 4, 2: 3, 3: 5, 4: 5, 5: 1, 6: 2, 7: 4, 8: 4 };

/** How long a text check may take. After that, the player sees an error and can send the text again. */
const CHECK_MS = 8000;

/** A chat message to send, and the player's private conversations. */
export interface ChatMessage {
  type: number;
  content: string;
  chatmodel: { selectPrivateAid?: number; pcs: { aid: number; act?: { n: string } }[] };
}

/** Base of the channels whose page or runtime has the SDK `KestraSdk`. */
export abstract class KitPlatform extends PlatformAdapter {
  /** Whether the channel decides for each role if it may pay. The login waits for its reply. */
  protected readonly decidesWhoPays: boolean = false;
  /** Whether the channel also reports if the player follows its account. */
  protected readonly reportsFollowers: boolean = false;
  /** Id of a server whose roles may not pay, whatever the channel replies. */
  protected sid: unknown;

  protected override get actions(): Actions {
    return { [FireEventType.UPDATEROLE]: (kind: string) => this.updateRole(kind) };
  }

  // ---- payment -----------------------------------------------------------------------------------------------------

  /** The game server delivers the items, so the SDK's reply does not matter. */
  override pay({ r: order }: AccountReply, details: Record<string, unknown>): void {
    void sendOrder(() => {
      const isAccepted = hasOperation(page.KestraSdk, 'pay');
      if (isAccepted)
        void ask(page.KestraSdk, 'pay', this.payRecord(order, details)).then(answer => this.#onPaymentResult(answer));
      return isAccepted;
    });
  }

  #onPaymentResult(answer: unknown): void {
    const outcome = valueAt(answer, 'ret');
    console.log(outcome === 'SUCCESS' ? '支付完成' : '支付取消或失败');
    this.showPaymentResult(outcome, valueAt(answer, 'msg'));
  }

  protected payRecord(order: unknown, details: Record<string, unknown>): object {
    const { money, orderName, roleName, roleLevel, aid, serName, serid } = details;
    return {
      game_no: order,
      order_money: cents(money),
      order_name: orderName,
      role_name: roleName,
      role_level: roleLevel,
      role_id: aid,
      server_name: serName,
      server_id: serid,
      ext: String(order),
    };
  }

  protected showPaymentResult(_outcome: unknown, _words: unknown): void {}

  // ---- reports about the role --------------------------------------------------------------------------------------

  async updateRole(kind: string): Promise<void> {
    const operation = Object.hasOwn(REPORTS, kind) ? REPORTS[kind]! : undefined;
    const role = inGame.role();
    if (!operation || !role) return;
    const reported = this.report(operation, role).then(answer => {
      console.log('角色上报，返回支付情况');
      // A late reply may be about a role that is no longer in the game.
      if (this.decidesWhoPays && role.role_id === inGame.role()?.role_id)
        this.applyPermission(kind, valueAt(answer, 'data', 'msg'));
    });
    if (this.decidesWhoPays && kind !== FireEventType.LEVELUP) await reported;
  }

  protected report(operation: string, role: RoleInfo): Promise<unknown> {
    return ask(page.KestraSdk, operation, role);
  }

  /** Whether the role was created on the server `sid`, which has special rules. */
  protected get isSpecial(): boolean {
    return isFromServer(this.sid);
  }

  /**
   * Applies the channel's reply: whether the role may pay (`sp`), and whether the player follows it (`follow`).
   * A login can only disable payments, a new level can enable them again.
   */
  protected applyPermission(kind: string, permission: unknown): void {
    const isLevelUp = kind === FireEventType.LEVELUP;
    const allowed = flag(valueAt(permission, 'sp'));
    if (this.isSpecial || (permission && !allowed)) this.disableFunc(Feature.payment);
    else if (isLevelUp && permission) this.enableFunc(Feature.payment);
    if (this.reportsFollowers && !isLevelUp && permission && !flag(valueAt(permission, 'follow')))
      this.enableFunc(Feature.followReward);
    if (isLevelUp || !this.checkFuncON(Feature.payment)) inGame.rechargeChanged();
  }

  // ---- chat --------------------------------------------------------------------------------------------------------

  chatMonitor({ type, content, chatmodel }: ChatMessage): void {
    const role = inGame.role();
    if (!role || !hasOperation(page.KestraSdk, 'chatMonitor')) return;
    const { server_id, server_name, role_name, role_id } = role;
    const talk = chatmodel.pcs.find(({ aid }) => aid === chatmodel.selectPrivateAid);
    const to_role_name = talk?.act?.n ?? '';
    const participants = { server_id, server_name, role_name, role_id, to_role_name };
    void call(page.KestraSdk, 'chatMonitor', { type: CONVERSATION_TYPES[type], ...participants, msg: content });
  }

  /** Sends the text that a check returns. If the check fails or takes too long, nothing is sent. */
  protected async sendCheckedText(check: Promise<unknown>, send: Callback, target: unknown): Promise<void> {
    const text = await withTimeout(check, CHECK_MS);
    if (typeof text === 'string') send.call(target, text);
    else inGame.toast('请求异常');
  }
}
