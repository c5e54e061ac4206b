import { event } from '../../core/EventMgr';

export const SymbolEvent = {
  /** A resonance was activated. */
  SYMBOL_ACTIVE: event('SYMBOL_ACTIVE'),
  SYMBOL_UPGRADE: event('SYMBOL_UPGRADE'),
  SYMBOL_UP_STAR: event('SYMBOL_UP_STAR'),
  SYMBOL_MERGE_FRAGMENT: event('SYMBOL_MERGE_FRAGMENT'),
  /** Talismans were turned back into fragments. */
  SYMBOL_REBORN: event('SYMBOL_REBORN'),
  SYMBOL_DECOMPOSE: event('SYMBOL_DECOMPOSE'),
  SYMBOL_DECOMPOSE_FRAGMENT: event('SYMBOL_DECOMPOSE_FRAGMENT'),
  /** The player has chosen another quality in the window for dismantling. */
  SYMBOL_SELECT_DECOMPOSE_QUALITY: event<number>('SYMBOL_SELECT_QUALITY'),
} as const;

/** Modes of the view with a talisman's details. */
export const SymbolConst = { PREVIEW: 0, DETAILS: 1, BAG: 2 } as const;
