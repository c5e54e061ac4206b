import { App } from '../core/App';
import { contributions } from '../core/contributions';
import type { EventName } from '../core/EventMgr';
import { toastComingSoon } from '../core/gates';

/** A friend, as lists of friends show him. */
export interface Friend {
  id: number;
  /** Name, level, power, legion. */
  n: string;
  lv: number;
  s: number;
  ln?: string;
  /** Head, frame and title. */
  h: number | string;
  hb?: number;
  tl?: number;
  /** Milliseconds since he was last there; 0 or less while he is. */
  lo: number;
}

/** Where a player comes back to from another one's card. */
export interface CameFrom {
  main: number;
  sub?: number;
  param?: unknown[];
}

/** Where another player was met: on which server, in which list. */
export type Met = Partial<Record<'cid' | 'tsid' | 'xxid' | 'rid' | 'ct', number>>;

declare module '../core/contributions' {
  interface Contributions {
    friends?: { load: () => unknown; list: () => Friend[]; on: EventName[] };
    /** Shows a player, or a legion, by number. */
    playerCard?: (id: number, from?: CameFrom, met?: Met) => unknown;
    legionCard?: (id: number) => unknown;
  }
}

export const friends = () => contributions.all('friends')[0];

/** Nobody needs a card of himself. */
export function showPlayer(id: number, from?: CameFrom, met?: Met): void {
  if (id !== App.UserData.avatar.id) (contributions.all('playerCard')[0] ?? toastComingSoon)(id, from, met);
}

export const showLegion = (id: number): unknown => (contributions.all('legionCard')[0] ?? toastComingSoon)(id);
