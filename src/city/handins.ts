import type { EventName } from '../core/EventMgr';
import { handIns, safely } from '../core/handin';
import type { ChatMessage } from '../social/chat/types';

/** What later modules tell the home screen: it runs without them, and never reaches into them. */

/** A place that takes turns with the city, and comes to the front in its stead. */
export interface Scene {
  /** Without `open` it comes only if it stands already: a battle is about to begin over it. */
  enter?: (open: boolean) => void;
  /** Another scene comes. An event that the player has no part in is not asked to leave. */
  exit?: (next: number) => void;
  /** For events: whether the player takes part, wherever he looks just now. */
  inside?: () => boolean;
  /** Changes places with the city by itself, where there is more to it than opening and closing. */
  flip?: () => void;
  /** The view of the event's own chat. */
  chat?: number;
}

export interface ChatLine {
  /** After these another message may be the latest. */
  on: EventName[];
  latest: () => ChatMessage | undefined;
  /** Who says it, as the bar names him. */
  speaker: (message: ChatMessage) => string;
  /** Opens a channel; the private one with whoever spoke last. */
  open: (channel: number) => unknown;
}

/** How far the player is with the gifts for his time online. */
export interface OnlineGifts {
  claimed: number[];
  /** Seconds online today, and until the next gift. */
  seconds: number;
  next: number;
}

declare module '../core/handin' {
  interface HandIns {
    /** Scenes by their views. */
    scenes?: Record<number, Scene>;
    chatLine?: ChatLine;
    onlineGifts?: () => OnlineGifts;
    /** Whether the card stands beside the icon of the first charge. */
    firstChargeCard?: () => boolean;
  }
}

export const scenes = (): [view: number, scene: Scene][] =>
  handIns.rows('scenes').flatMap(rows => Object.entries(rows).map(([view, scene]): [number, Scene] => [+view, scene]));

export const takesPart = ([view, { inside }]: [number, Scene]): boolean =>
  safely(`scene ${view}`, () => inside?.() ?? false, false);

export const chatLine = (): ChatLine | undefined => handIns.rows('chatLine')[0];

export const onlineGifts = (): OnlineGifts | undefined =>
  safely('online gifts', () => handIns.rows('onlineGifts')[0]?.(), undefined);

export const showsFirstChargeCard = (): boolean =>
  safely('first charge', () => handIns.rows('firstChargeCard')[0]?.() ?? false, false);
