/** Contributions of other modules to the home screen, which works without them and never imports them. */

import { contributions, safely } from '../core/contributions';
import type { EventName } from '../core/EventMgr';
import type { ChatMessage } from '../social/chat/types';

/** The chat, as far as the bottom bar shows and opens it. */
export interface ChatLine {
  /** Events after which another message may be the latest. */
  on: EventName[];
  latest: () => ChatMessage | undefined;
  /** Returns the name of the sender as the bar shows it. */
  speaker: (message: ChatMessage) => string;
  /** Opens the chat at a channel. The private channel opens the conversation with the last sender. */
  open: (channel: number) => unknown;
}

/** The player's progress towards the gifts for time online. */
export interface OnlineGifts {
  claimed: number[];
  /** Seconds online today. */
  seconds: number;
  /** Seconds until the next gift. */
  next: number;
}

declare module '../core/contributions' {
  interface Contributions {
    chatLine?: ChatLine;
    onlineGifts?: () => OnlineGifts;
    /** Whether the card beside the icon of the first recharge is shown. */
    firstChargeCard?: () => boolean;
  }
}

export const chatLine = (): ChatLine | undefined => contributions.all('chatLine')[0];

export const onlineGifts = (): OnlineGifts | undefined =>
  safely('online gifts', () => contributions.all('onlineGifts')[0]?.(), undefined);

export const showsFirstChargeCard = (): boolean =>
  safely('first charge', () => contributions.all('firstChargeCard')[0]?.() ?? false, false);
