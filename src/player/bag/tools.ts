import { event } from '../../core/EventMgr';
import { handIns } from '../../core/handin';

/** A treasure tool of the player's own. */
export interface Tool {
  uid: number;
  tid: number;
  slv: number;
  plv: number;
}

declare module '../../core/handin' {
  interface HandIns {
    /** The treasure tools that the player has, worn ones too. */
    tools?: () => readonly Tool[];
  }
}

/** Some of them were taken apart. */
export const HERO_TOOL_RESOLVE = event('HERO_TOOL_RESOLVE');

export const toolsHeld = (): Tool[] => handIns.rows('tools').flatMap(tools => [...tools()]);
