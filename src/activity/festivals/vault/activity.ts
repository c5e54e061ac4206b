import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';

/** Gold is put by for what the player recharges and spends, and handed out to who is active enough. */
export const coffers = new Activity({
  id: ActivityIds.coffers,
  field: 'coffers',
  ctrl: 10123,
  event: event('VAULT_GET_GOLD'),
  data: {
    /** The activity points that open it, its room, and what recharging and spending put into it. */
    vo: { activity: 0, vault: 0, recharge: { k: 0, v: 0 } as KV, consumption: { k: 0, v: 0 } as KV },
    /** Gold in it. */
    gn: 0,
    /** 0 while it fills; then it pays. */
    pr: 0,
    cd: timeLeft(),
    /** The player's activity points. */
    act: 0,
    /** What he can take now, and all that there was. */
    cg: 0,
    ag: 0,
  },
  red: ({ pr, act, vo, cg }) => Boolean(pr) && act >= vo.activity && cg > 0,
  requests: { vaultGetGoldReq: { type: 2259, body: () => ({}) } },
});
