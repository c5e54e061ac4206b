import { App } from './App';
import { BaseClass } from './base';
import { CommEvent } from './CommEvent';
import type { EventName } from './EventMgr';
import { LoginEvent } from './LoginEvent';
import { screen } from './screen';
import type { Frame, Reply } from './wire/frame';

type Handler = (reply: Reply) => void;
type Store = (body: any, reply: Reply) => void;

export interface RequestRules<A extends unknown[] = unknown[]> {
  /**
   * One at a time: a second tap sends nothing until the first is answered, refused or lost. With 'same' others go meanwhile:
   * for rewards in a list, which a player takes one after the other.
   */
  lock?: boolean | 'same';
  /** Takes the reply's body in. */
  store?: (body: any, ...args: A) => void;
  /** Fired after storing, with the body or one field of it. */
  event?: EventName | readonly [EventName, field: string];
  /** A refusal is not shown. */
  silent?: boolean;
  /** Texts of the states that mean something of their own here. */
  refusals?: Record<number, number>;
  /** The body's field with the items gained, shown as rising lines. */
  gains?: string;
}

/** Base of each module's protocol: its requests as a table, and its pushes from the load until the connection goes. */
export class BaseProxy extends BaseClass {
  /** Pushes of the server by number; the state of theirs is not tested. */
  protected pushes: Record<number, Store> = {};
  #listening: [number, Handler][] = [];

  constructor() {
    super();
    App.EventMgr.on(LoginEvent.DO_SOCKET_CLOSE, this.unRegisterPushMsg, this);
    App.EventMgr.on(LoginEvent.RESTART_SOCKET_CLOSE, this.unRegisterPushMsg, this);
  }

  registerPushMsg(): void {
    this.unRegisterPushMsg();
    for (const [type, store] of Object.entries(this.pushes)) {
      const handler = (reply: Reply) => store.call(this, reply.body, reply);
      this.#listening.push([Number(type), handler]);
      this.receiveServerMsg(Number(type), handler, this);
    }
  }

  unRegisterPushMsg(): void {
    for (const [type, handler] of this.#listening) this.removeServerMsg(type, handler, this);
    this.#listening = [];
  }

  receiveServerMsg(type: number, handler: Handler, target: unknown): void {
    App.MsgCenter.addListener(type, handler, target);
  }

  receiveServerMsgOnce(type: number, handler: Handler, target: unknown, lost?: () => void): void {
    App.MsgCenter.addListenerOnce(type, handler, target, lost);
  }

  removeServerMsg(type: number, handler: Handler, target: unknown): void {
    App.MsgCenter.removeListener(type, handler, target);
  }

  sendSocketMsg(request: Frame): void {
    App.Socket.send(request);
  }

  /**
   * Sends a request. Its reply is handled in its turn among the other messages, and the promise settles with what that gave,
   * or with nothing when no reply will come.
   */
  protected ask<T>(protoType: number, body: object | undefined, handle: (reply: Reply) => T): Promise<T | undefined> {
    return new Promise((resolve, reject) => {
      const answered = (reply: Reply) => {
        try {
          resolve(handle.call(this, reply));
        } catch (error) {
          reject(error);
        }
      };
      this.receiveServerMsgOnce(protoType, answered, this, () => resolve(undefined));
      this.sendSocketMsg({ protoType, ver: 1, body });
    });
  }

  /**
   * A module's first request of a login. It stores the module's data and then serves its pushes. Most fail on a refusal;
   * with `anyState` the body counts whatever the state.
   */
  protected loads(
    protoType: number,
    store: Store,
    { body, anyState = false }: { body?: object; anyState?: boolean } = {},
  ) {
    return async (): Promise<void> => {
      const loaded = await this.ask(protoType, body, reply => {
        if (reply.head.state !== 200 && !anyState) {
          App.EventMgr.event(CommEvent.SHOW_TIPS, reply);
          throw new Error(`load ${protoType}: state ${reply.head.state}`);
        }
        store.call(this, reply.body ?? {}, reply);
        this.registerPushMsg();
        return true;
      });
      if (!loaded) throw new Error(`load ${protoType}: no reply`);
    };
  }

  /** A request as a function of its arguments; it settles with the body, or with nothing when refused or lost. */
  protected request<A extends unknown[]>(protoType: number, body: (...args: A) => object, rules: RequestRules<A> = {}) {
    const waiting = new Set<string>();
    return async (...args: A): Promise<any> => {
      const which = rules.lock === 'same' ? JSON.stringify(args) : '';
      if (rules.lock && waiting.has(which)) return undefined;
      waiting.add(which);
      try {
        return await this.ask(protoType, body(...args), reply => {
          // Who hears of the answer may ask again.
          waiting.delete(which);
          return this.#take(reply, rules, args);
        });
      } catch (error) {
        console.error(`处理消息[${protoType}]遇到异常:`, error instanceof Error ? error.stack : error);
        return undefined;
      } finally {
        waiting.delete(which);
      }
    };
  }

  #take<A extends unknown[]>(reply: Reply, rules: RequestRules<A>, args: A): any {
    if (reply.head.state !== 200) {
      const text = rules.refusals?.[reply.head.state!];
      if (text) screen.toast(App.tr(text));
      else if (!rules.silent) App.EventMgr.event(CommEvent.SHOW_TIPS, reply);
      return undefined;
    }
    const body = reply.body ?? {};
    rules.store?.call(this, body, ...args);
    if (rules.gains) screen.gains(body[rules.gains]);
    if (rules.event) {
      const [name, field] = Array.isArray(rules.event) ? rules.event : [rules.event];
      App.EventMgr.event(name, field ? body[field] : body);
    }
    return body;
  }
}
