import { rankByCount } from '../../../../sandbox/board';
import { find, freeEquips, updateHeroes } from '../../../../sandbox/hero/roster';
import { grant, isNew, itemCounts, pairs, take } from '../../../../sandbox/player';
import { INVALID_REQUEST, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { activityOf, giveOnce, mailRankRewards, serveActivity } from '../../sandbox';
import { activity_base, forging_change, forging_init } from './tables';

const ID = 10_123;
/** Number of the ranking. */
const BOARD = 44;
/** Forgings needed for the first place. */
const TOP_FORGINGS = 60;

/** Rewards by number of forgings. */
const rewards = Object.fromEntries(
  forging_init.frequency.value.split('|').map(entry => {
    const [count, reward = ''] = entry.split(',');
    return [count, pairs(reward)];
  }),
);

rankByCount(BOARD, 'p', TOP_FORGINGS, player => activityOf(player, ID)?.['ft'] ?? 0);
mailRankRewards(ID, activity_base, forging_init.rank.value, BOARD);

/** `ft` is how many times the player has forged, and `tr` contains the claimed rewards. */
export const answers = serveActivity(ID, player => ({ ft: isNew(player) ? 0 : 2, tr: [] }), {
  6135({ ft }, { eid, hid }, player) {
    const recipe = forging_change[eid];
    const hero = hid ? find(player, hid) : undefined;
    const [slot] = Object.entries(hero?.pe ?? {}).find(([, id]) => id === eid) ?? [];
    if (!recipe || (hid ? !slot : !((freeEquips(player).get(eid) ?? 0) > 0))) return INVALID_REQUEST;
    if (!take(player, [{ k: eid, v: 1 }, ...pairs(recipe.price)])) return NOT_ENOUGH;
    const ob = grant(player, [{ k: recipe.transformationid, v: 1 }]);
    if (hero && slot) {
      hero.pe = { ...hero.pe, [slot]: recipe.transformationid };
      updateHeroes(player, hero);
    }
    return { ft: ft + 1, es: itemCounts(player, 'ue'), hid, pe: hero?.pe, ob };
  },
  6136: (activity, { time }, player) =>
    giveOnce(activity, 'tr', Number(time), Number(time) <= activity['ft'] && rewards[time]!, player),
});
