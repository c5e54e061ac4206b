import { event } from '../../core/EventMgr';

export const BoundaryConst = {
  BOUNDARY_UPDATE: event('BOUNDARY_UPDATE'),
  BOUNDARY_ACTIVATE: event('BOUNDARY_ACTIVATE'),
  /** Its screen came or went: the top bar shows what it takes. */
  BOUNDARY_ENTER: event('BOUNDARY_ENTER'),
  BOUNDARY_CLOSE: event('BOUNDARY_CLOSE'),
} as const;
