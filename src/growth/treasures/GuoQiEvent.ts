import { event } from '../../core/EventMgr';
import { GuoQiEvent as Asked } from '../../ui';

export const GuoQiEvent = {
  ...Asked,
  /** Whether the window's tabs are to be seen: a treasure that is being cultivated covers them. */
  GUOQI_BTNS: event<boolean>('GUOQI_BTNS'),
  /** A slot was filled (0) or emptied (1). */
  GUOQI_SHOW: event<{ type: 0 | 1; slot: number }>('GUOQI_SHOW'),
  /** What the treasures in the slots add. */
  GUOQI_ATTR: event('GUOQI_ATTR'),
  /** A draw, and what draws are left. */
  GUOQI_ZMGX: event('GUOQI_ZMGX'),
  /** A resonance woke. */
  GUOQI_JH: event('GUOQI_JH'),
  GuoQi_time: event('GuoQi_time'),
  /** Treasures or fragments were taken apart. */
  GuoQi_FJ: event('GuoQi_FJ'),
  /** New counts of fragments; new treasures. */
  GuoQi_UPDATESP: event('GuoQi_UPDATESP'),
  GuoQi_UPDATEGQ: event('GuoQi_UPDATEGQ'),
  GuoQi_UPSTAR: event('GuoQi_UPSTAR'),
  GuoQi_UP: event('GuoQi_UP'),
  /** Another treasure took a slot. */
  GuoQi_CHANGE: event<number>('GuoQi_CHANGE'),
  GUOQI_RED: event('GUOQI_RED'),
  GUOQI_OPENVIEW: event<number>('GUOQI_OPENVIEW'),
} as const;
