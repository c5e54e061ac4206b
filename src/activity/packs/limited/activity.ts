import { ActivityIds } from '../../../common/activity/ActivityConst';
import { UnlockedPacks } from '../UnlockedPacks';

export interface LimitedPack {
  taskId: number;
  name: string;
  /** Description and content of the pack. */
  desc: string;
  reward: string;
  pid: string;
  orgPrice: number | string;
}

/** Packs for a limited time, one per page. Packs that the player has not seen open a popup. */
export const specialLimit = new UnlockedPacks({
  id: ActivityIds.SpecialLimit,
  field: 'SpecialLimit',
  ctrl: 10090,
  data: { vo: {} as Record<string, LimitedPack> },
  packs: ({ vo }) => Object.values(vo),
  report: (kind, id): unknown => specialLimit.proxy.SpecialLimitTC(kind, id),
  popupForAllUnseen: true,
  requests: {
    SpecialLimitTC: { type: 2205, lock: 'reports', body: (ty: number, gid: number) => ({ ty, gid }), silent: true },
    SpecialLimitLook: { type: 2204, lock: 'reports', body: (gids: number) => ({ gids: String(gids) }), silent: true },
  },
});
