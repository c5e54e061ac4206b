import { Dispatcher, EngineEvent } from '../engine/dispatcher';

declare const carried: unique symbol;

/** The name of an event on the game's bus, and what it carries. */
export type EventName<T = any> = string & { readonly [carried]: T };

/** Names an event. Modules keep theirs in one table: `DAOJU_GX: event<ItemChange>('DAOJU_GX')`. */
export const event = <T = undefined>(text: string) => text as EventName<T>;

type Carried<T> = undefined extends T ? [data?: T] : [data: T];

/** An event of the game's own bus. */
export class GameEvent<T = any> extends EngineEvent<T> {
  declare data: T;

  static readonly LOGIN_COMPLETE = event('LOGIN_COMPLETE');
  static readonly DATA_LOAD_COMPLETE = event('DATA_LOAD_COMPLETE');
  /** The idle field opened. */
  static readonly SCENE_ENTER = event('SCENE_ENTER');
  static readonly GAME_PAUSE = event('GAME_PAUSE');
  static readonly GAME_RESUME = event('GAME_RESUME');
  static readonly GAME_RESIZE = event('GAME_RESIZE');
  /** The scene comes up; bars and city open next. */
  static readonly SCENE_RISES = event('SCENE_RISES');
  /** The scene stands, with the bars and the city open. */
  static readonly SCENE_READY = event('SCENE_READY');
  /** The screens that followed the city are here: dots and ways in may have changed. */
  static readonly MORE_HERE = event('MORE_HERE');
}

export type Heard<T> = (event: GameEvent<T>) => void;

/** The bus that all modules share. Names are plain texts: whoever uses the same text hears the others too. */
export class EventMgr extends Dispatcher {
  event<T>(name: EventName<T>, ...[data]: Carried<T>): void {
    if (this.hears(name)) this.dispatch(new GameEvent(name, data));
  }

  override on<T>(name: EventName<T>, handler: Heard<T>, owner?: unknown): this {
    return super.on(name, handler, owner);
  }

  override once<T>(name: EventName<T>, handler: Heard<T>, owner?: unknown): this {
    return super.once(name, handler, owner);
  }

  remove(name: EventName, handler: Heard<any>, owner?: unknown): void {
    this.off(name, handler, owner);
  }
}

/** What the idle field's figures do. */
export const Action = {
  Stand: 'stand',
  Move: 'move',
  Attack: 'attack',
  Attacked: 'attacked',
  Die: 'die',
  Act: 'act',
} as const;
