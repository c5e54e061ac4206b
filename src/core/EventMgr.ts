import { Dispatcher, EngineEvent, type Handler } from '../engine/dispatcher';

/** An event of the game's own bus. */
export class GameEvent<T = any> extends EngineEvent<T> {
  static readonly LOGIN_COMPLETE = 'LOGIN_COMPLETE';
  static readonly DATA_LOAD_COMPLETE = 'DATA_LOAD_COMPLETE';
  static readonly SCENE_ENTER = 'SCENE_ENTER';
  static readonly GAME_PAUSE = 'GAME_PAUSE';
  static readonly GAME_RESUME = 'GAME_RESUME';
  static readonly GAME_RESIZE = 'GAME_RESIZE';
  /** The scene stands, with the bars and the city open. */
  static readonly SCENE_READY = 'SCENE_READY';
}

/** The bus that all modules share. Names are plain texts: whoever uses the same text hears the others too. */
export class EventMgr extends Dispatcher {
  event(name: string, data?: unknown): void {
    if (this.hears(name)) this.dispatch(new GameEvent(name, data));
  }

  remove(name: string, handler: Handler, owner?: unknown): void {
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
