import { event } from '../../core/EventMgr';

export const BoundaryConst = {
  BOUNDARY_UPDATE: event('BOUNDARY_UPDATE'),
  BOUNDARY_ACTIVATE: event('BOUNDARY_ACTIVATE'),
} as const;
