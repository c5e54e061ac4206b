import { App } from '../core/App';
import { toastComingSoon } from '../core/boot/lazyLoader';
import { contributions } from '../core/contributions';
import type { EventName } from '../core/EventMgr';

/** A friend as lists of friends show him. */
export interface Friend {
  id: number;
  /** Name, level, combat power, legion. */
  n: string;
  lv: number;
  s: number;
  ln?: string;
  /** Portrait, frame and title. */
  h: number | string;
  hb?: number;
  tl?: number;
  /** Milliseconds since the friend was online; 0 or less while he is. */
  lo: number;
}

/** The view to return to from another player's card. */
export interface CameFrom {
  main: number;
  sub?: number;
  param?: unknown[];
}

/**
 * Where the player has met another one: the chat channel (`cid`) and the message (`xxid`), the server (`tsid`), the
 * ranking (`rid`), or the type of another list (`ct`).
 */
export type MeetingPlace = Partial<Record<'cid' | 'tsid' | 'xxid' | 'rid' | 'ct', number>>;

declare module '../core/contributions' {
  interface Contributions {
    /** The player's friends. `list` returns `undefined` until they have loaded. */
    friends?: { load: () => unknown; list: () => Friend[] | undefined; on: EventName[] };
    /** Shows a player or a legion by id. */
    playerCard?: (id: number, from?: CameFrom, metAt?: MeetingPlace) => unknown;
    legionCard?: (id: number) => unknown;
  }
}

export const friends = () => contributions.all('friends')[0];

/** Shows the card of another player. There is none for the player himself. */
export function showPlayer(id: number, from?: CameFrom, metAt?: MeetingPlace): void {
  if (id !== App.UserData.avatar.id) (contributions.all('playerCard')[0] ?? toastComingSoon)(id, from, metAt);
}

export const showLegion = (id: number): unknown => (contributions.all('legionCard')[0] ?? toastComingSoon)(id);
