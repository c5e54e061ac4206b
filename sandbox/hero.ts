import { equip_base } from '../resource/config/equip';
import type { Answers } from './answers';
import { counted, grant, owned, pairs, take } from './player';

export const answers: Answers = {
  2500: (_, player) => ({ hs: owned(player, 'uh'), c: 0, nbk: {} }),
  2600: (_, player) => ({ es: counted(player, 'ue') }),
  2630: (_, player) => ({ ss: owned(player, 'us') }),
  2603: ({ eid, num }, player) => {
    if (!(num > 0) || !take(player, [{ k: eid, v: num }])) return { state: 1102 };
    return {
      ob: grant(
        player,
        pairs(equip_base[eid]!.price).map(({ k, v }) => ({ k, v: v * num })),
      ),
    };
  },
};
