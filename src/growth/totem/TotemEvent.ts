import { event } from '../../core/EventMgr';

export const TotemEvent = {
  SELECT_TOTEM: event<number>('SELECT_TOTEM'),
  TOTEM_UPDATE_DATA: event('TOTEM_UPDATE_DATA'),
  ACTIVE_TOTEM: event('ACTIVE_TOTEM'),
  ADVANCE_TOTEM: event('ADVANCE_TOTEM'),
} as const;

/** Light effect of each active totem. */
export const TotemEffectData: Record<number, string> = {
  1: 'jgs_mc_qltt',
  2: 'jgs_mc_zhuque',
  3: 'jgs_mc_baihu',
  4: 'jgs_mc_xwtt',
};
