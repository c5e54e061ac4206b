import { contributions, safely } from '../core/contributions';
import type { EventName } from '../core/EventMgr';
import type { ChatMessage } from '../social/chat/types';

/** What later modules tell the home screen: it runs without them, and never reaches into them. */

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

declare module '../core/contributions' {
  interface Contributions {
    chatLine?: ChatLine;
    onlineGifts?: () => OnlineGifts;
    /** Whether the card stands beside the icon of the first charge. */
    firstChargeCard?: () => boolean;
  }
}

export const chatLine = (): ChatLine | undefined => contributions.all('chatLine')[0];

export const onlineGifts = (): OnlineGifts | undefined =>
  safely('online gifts', () => contributions.all('onlineGifts')[0]?.(), undefined);

export const showsFirstChargeCard = (): boolean =>
  safely('first charge', () => contributions.all('firstChargeCard')[0]?.() ?? false, false);
