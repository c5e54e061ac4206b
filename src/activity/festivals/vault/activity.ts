import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';

/** Collects gold when the player recharges and spends, and pays it out for enough activity points. */
export const coffers = new Activity({
  id: ActivityIds.coffers,
  field: 'coffers',
  ctrl: 10123,
  event: event('VAULT_GET_GOLD'),
  data: {
    /**
     * Activity points that are needed to claim, and the capacity of the vault. For each `k` that the player recharges
     * or spends, `v` gold is added.
     */
    vo: { activity: 0, vault: 0, recharge: { k: 0, v: 0 } as KV, consumption: { k: 0, v: 0 } as KV },
    /** Amount of gold in the vault. */
    gn: 0,
    /** 0 while the vault fills, another value while it pays out. */
    pr: 0,
    cd: timeLeft(),
    /** Activity points of the player. */
    act: 0,
    /** Gold that can be claimed now, and the gold that was in the vault when it opened. */
    cg: 0,
    ag: 0,
  },
  red: ({ pr, act, vo, cg }) => Boolean(pr) && act >= vo.activity && cg > 0,
  requests: { vaultGetGoldReq: { type: 2259, body: () => ({}) } },
});
