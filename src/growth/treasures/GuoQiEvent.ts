import { event } from '../../core/EventMgr';
import { GuoQiEvent as SharedEvents } from '../../ui';

export const GuoQiEvent = {
  ...SharedEvents,
  /** The window must show (true) or hide its tabs. They are hidden behind the view of a single treasure. */
  GUOQI_BTNS: event<boolean>('GUOQI_BTNS'),
  /** A slot was filled (0) or emptied (1). */
  GUOQI_SHOW: event<{ type: 0 | 1; slot: number }>('GUOQI_SHOW'),
  /** The attributes from the treasures in the slots have changed. */
  GUOQI_ATTR: event('GUOQI_ATTR'),
  /** The player has drawn, so the number of remaining draws has changed. */
  GUOQI_ZMGX: event('GUOQI_ZMGX'),
  /** A resonance was activated. */
  GUOQI_JH: event('GUOQI_JH'),
  /** The server has sent the numbers of remaining draws. */
  GuoQi_time: event('GuoQi_time'),
  /** Treasures or fragments were dismantled, or may have been, because the reply was lost. */
  GuoQi_FJ: event('GuoQi_FJ'),
  /** The number of fragments has changed. */
  GuoQi_UPDATESP: event('GuoQi_UPDATESP'),
  /** The player has new treasures. */
  GuoQi_UPDATEGQ: event('GuoQi_UPDATEGQ'),
  GuoQi_UPSTAR: event('GuoQi_UPSTAR'),
  /** A treasure has reached a new level. */
  GuoQi_UP: event('GuoQi_UP'),
  /** A treasure was put into a slot. The data is its id. */
  GuoQi_CHANGE: event<number>('GuoQi_CHANGE'),
  /** The player's treasures, fragments, slots, draws or resonances have changed, and so may their red dots. */
  GUOQI_RED: event('GUOQI_RED'),
  GUOQI_OPENVIEW: event<number>('GUOQI_OPENVIEW'),
} as const;
