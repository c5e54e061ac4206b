import { showpieces } from '../../../../sandbox/fight/showpieces';
import { grant, isNew, pairs } from '../../../../sandbox/player';
import { host } from '../../sandbox';

const ALL = -1;
const LAST = 3;
/** There is nothing to claim. */
const NOT_DONE = 1106;

/** To recruit, to raise, to fight. */
const WAYS = [900, 700, 102];
const vo = { show: pairs('20204:1;30302:5;30203:2;1:1000'), task: { 1: 1, 2: 1, 3: 1 }, linked: WAYS };
const OWN = pairs('30302:10;1:500');

export const answers = host(10_017, player => ({ t: isNew(player) ? [] : [1, 2, 3], gift: [], tf: 0, vo }), {
  2133({ t, tf, gift }, { target }, player) {
    if (target === ALL) return t.length < LAST || tf ? { state: NOT_DONE } : { tf: 1, ob: grant(player, vo.show) };
    if (!t.includes(target) || gift.includes(target)) return { state: NOT_DONE };
    return { gift: [...gift, target], ob: grant(player, OWN) };
  },
  2144: () => ({ fr: showpieces.rows() }),
});
