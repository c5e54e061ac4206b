import { Dispatcher, EngineEvent } from '../engine/dispatcher';

declare const payload: unique symbol;

/** Name of an event on the game's event bus, with the type of its payload. */
export type EventName<T = any> = string & { readonly [payload]: T };

/** Declares an event. Modules keep theirs in one table: `DAOJU_GX: event<ItemChange>('DAOJU_GX')`. */
export const event = <T = undefined>(text: string) => text as EventName<T>;

type PayloadArguments<T> = undefined extends T ? [data?: T] : [data: T];

export class GameEvent<T = any> extends EngineEvent<T> {
  declare data: T;

  /** The game server has accepted the login. The data of the modules loads next. */
  static readonly LOGIN_COMPLETE = event('LOGIN_COMPLETE');
  /** All data has loaded, so the city opens next. Not fired after a silent reconnect. */
  static readonly DATA_LOAD_COMPLETE = event('DATA_LOAD_COMPLETE');
  /** The idle battlefield has opened. */
  static readonly SCENE_ENTER = event('SCENE_ENTER');
  static readonly GAME_PAUSE = event('GAME_PAUSE');
  static readonly GAME_RESUME = event('GAME_RESUME');
  static readonly GAME_RESIZE = event('GAME_RESIZE');
  /** The layers for views are on the stage; the bars and the city open next. */
  static readonly SCENE_RISES = event('SCENE_RISES');
  /** The bars and the city are open. */
  static readonly SCENE_READY = event('SCENE_READY');
  /** Deferred modules have loaded, so red dots and entrances may have changed. */
  static readonly MODULES_LOADED = event('MODULES_LOADED');
}

export type GameEventHandler<T> = (event: GameEvent<T>) => void;

/** The event bus of all modules. Names are global: events with the same text are the same event. */
export class EventMgr extends Dispatcher {
  event<T>(name: EventName<T>, ...[data]: PayloadArguments<T>): void {
    if (this.hasListener(name)) this.dispatch(new GameEvent(name, data));
  }

  override on<T>(name: EventName<T>, handler: GameEventHandler<T>, owner?: unknown): this {
    return super.on(name, handler, owner);
  }

  override once<T>(name: EventName<T>, handler: GameEventHandler<T>, owner?: unknown): this {
    return super.once(name, handler, owner);
  }

  remove(name: EventName, handler: GameEventHandler<any>, owner?: unknown): void {
    this.off(name, handler, owner);
  }
}

/** Animations of the figures on the idle battlefield. */
export const Action = {
  Stand: 'stand',
  Move: 'move',
  Attack: 'attack',
  Attacked: 'attacked',
  Die: 'die',
  Act: 'act',
} as const;
