import { event } from '../../../core/EventMgr';

export const ArtifactEvent = {
  ARTIFACT_STRENGTHEN_FIN: event('ARTIFACT_STRENGTHEN_FIN'),
  ARTIFACT_DECOMPOSE_FIN: event('ARTIFACT_DECOMPOSE_FIN'),
} as const;

/** Modes of the details popup. */
export const ArtifactConst = { PREVIEW: 0, DETAILS: 1, BAG: 2, SHARE: 4 } as const;
