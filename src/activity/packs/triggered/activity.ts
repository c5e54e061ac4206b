import { ActivityIds } from '../../../common/activity/ActivityConst';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { UnlockedPacks } from '../UnlockedPacks';

export interface TriggeredPack {
  taskId: number;
  /** Kind of trigger, such as 1 for a chapter of the campaign, and its value. */
  type: number;
  trigger: number;
  pic: string;
  pid: string;
  orgPrice: number | string;
  reward: KV[];
}

export const CHAPTER = 1;

/** Packs that are unlocked by the player's progress. */
export const triggerGift = new UnlockedPacks({
  id: ActivityIds.TriggerGift,
  field: 'triggerGift',
  ctrl: 10039,
  operations: { open: (pack = 0, toast = true) => triggerGift.open(toast, pack) },
  jumps: { 3500: [0] },
  event: event('TRIGGERGIFT_UPDATE_DISPLAY'),
  data: { tl: [] as TriggeredPack[] },
  packs: ({ tl }) => tl,
  report: (kind, id): unknown => triggerGift.proxy.triggerTipsReq(kind, id),
  requests: {
    triggerTipsReq: { type: 2181, lock: 'reports', body: (ty: number, gid: number) => ({ ty, gid }) },
    triggerRedReq: { type: 2152, lock: 'reports', body: (ids: number[]) => ({ gids: ids.join() }), silent: true },
  },
});
