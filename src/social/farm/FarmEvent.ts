import { event } from '../../core/EventMgr';
import type { FarmBody } from './types';

const farmEvent = (name: string) => event<FarmBody>(name);

/** Events after replies and pushes. Those with TRANSPORT, ROB or BEAT_BACK concern convoys, the others the fields. */
export const FarmEvent = {
  /** Opens the farm, for modules that must not import it. */
  OPEN_FARM_VIEW: event('OPEN_FARM_VIEW'),
  FARM_LOOK_FARM_REPORT: farmEvent('FARM_LOOK_FARM_REPORT'),
  FARM_PLANT: farmEvent('FARM_PLANT'),
  FARM_REFRESH_SEED: farmEvent('FARM_REFRESH_SEED'),
  FARM_INVITE_FRIEND: farmEvent('FARM_INVITE_FRIEND'),
  FARM_LOOK_FARM_LIST: farmEvent('FARM_LOOK_FARM_LIST'),
  FARM_ENTER_TRANSPORT_GRAIN: farmEvent('FARM_ENTER_TRANSPORT_GRAIN'),
  FARM_TRANSPORT_CHANGE: farmEvent('FARM_TRANSPORT_CHANGE'),
  FARM_TRANSPORT_ROB: farmEvent('FARM_TRANSPORT_ROB'),
  FARM_TRANSPORT_EMPLOY: farmEvent('FARM_TRANSPORT_EMPLOY'),
  FARM_LOOK_TRANSPORT_REPORT: farmEvent('FARM_LOOK_TRANSPORT_REPORT'),
  FARM_LOOK_ROB_REPORT: farmEvent('FARM_LOOK_ROB_REPORT'),
  FARM_PUSH: event('FARM_PUSH'),
  FARM_HELP: farmEvent('FARM_HELP'),
  FARM_GO_TO_HELP: farmEvent('FARM_GO_TO_HELP'),
  FARM_START_TRANSPORT: farmEvent('FARM_START_TRANSPORT'),
  FARM_TRANSPORT_PUSH: event('FARM_TRANSPORT_PUSH'),
  FARM_BEAT_BACK: farmEvent('FARM_BEAT_BACK'),
  FARM_FERTILIZE: farmEvent('FARM_FERTILIZE'),
  FARM_MANAGE: farmEvent('FARM_MANAGE'),
};
