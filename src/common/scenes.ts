import { contributions, safely } from '../core/contributions';

/** A screen that replaces the city, such as a map. */
export interface Scene {
  /** Shows the scene. If `open` is false, only if it is already open, because a battle is about to begin over it. */
  enter?: (open: boolean) => void;
  /** Called when another scene is shown. Not called for an event in which the player doesn't take part. */
  exit?: (next: number) => void;
  /** Whether the scene stays open behind others. Requesting it again closes all windows above it. */
  stays?: boolean;
  /** For events: whether the player takes part, whatever screen he is looking at. */
  inside?: () => boolean;
  /** Switches between the scene and the city, if that needs more than opening and closing. */
  flip?: () => void;
  /** View id of the event's own chat. */
  chat?: number;
}

declare module '../core/contributions' {
  interface Contributions {
    /** Scenes by view id. */
    scenes?: Record<number, Scene>;
  }
}

/** Text for a player who must leave an event before he can enter another scene. */
export const LEAVE_EVENT_FIRST = 1343;

export const scenes = (): [view: number, scene: Scene][] =>
  contributions
    .all('scenes')
    .flatMap(rows => Object.entries(rows).map(([view, scene]): [number, Scene] => [+view, scene]));

export const takesPart = ([view, { inside }]: [number, Scene]): boolean =>
  safely(`scene ${view}`, () => inside?.() ?? false, false);
