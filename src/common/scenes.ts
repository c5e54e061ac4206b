import { contributions, safely } from '../core/contributions';

/** A place that takes turns with the city, and comes to the front in its stead. */
export interface Scene {
  /** Without `open` it comes only if it stands already: a battle is about to begin over it. */
  enter?: (open: boolean) => void;
  /** Another scene comes. An event that the player has no part in is not asked to leave. */
  exit?: (next: number) => void;
  /** It stays open behind others: asked for once more it comes to the front, past all windows. */
  stays?: boolean;
  /** For events: whether the player takes part, wherever he looks just now. */
  inside?: () => boolean;
  /** Changes places with the city by itself, where there is more to it than opening and closing. */
  flip?: () => void;
  /** The view of the event's own chat. */
  chat?: number;
}

declare module '../core/contributions' {
  interface Contributions {
    /** Scenes by their views. */
    scenes?: Record<number, Scene>;
  }
}

export const scenes = (): [view: number, scene: Scene][] =>
  contributions
    .all('scenes')
    .flatMap(rows => Object.entries(rows).map(([view, scene]): [number, Scene] => [+view, scene]));

export const takesPart = ([view, { inside }]: [number, Scene]): boolean =>
  safely(`scene ${view}`, () => inside?.() ?? false, false);
