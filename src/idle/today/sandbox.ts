import type { Answers, Player } from '../../../sandbox/answers';
import { grant, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { open_preview } from './tables';

/** Returns the ids of claimed gifts. At first, these are the gifts of systems that opened over ten levels ago. */
const claimedGifts = (player: Player): number[] =>
  (player.state['previews'] ??= Object.values(open_preview)
    .filter(({ openlv }) => openlv + 10 < player.record.l)
    .map(({ id }) => id));

export const answers: Answers = {
  /** Saves whether the panel with today's tasks is open. */
  2014: ({ pc }, { record }) => {
    record.pc = pc;
    return { pc };
  },
  /** Systems whose opening gifts were claimed. */
  5761: (_, player) => ({ ap: claimedGifts(player) }),
  5762: ({ pid }, player) => {
    const row = open_preview[pid];
    if (!row || row.openlv > player.record.l || claimedGifts(player).includes(pid)) return NOT_ENOUGH;
    player.state['previews'] = [...claimedGifts(player), pid];
    return { ap: player.state['previews'], ob: grant(player, pairs(row.award)) };
  },
};
