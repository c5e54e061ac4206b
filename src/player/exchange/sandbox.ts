import type { Answers, Player } from '../../../sandbox/answers';
import { after, now } from '../../../sandbox/life';
import { grant, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { vip_base } from '../../account/vip/tables';
import { activityOf } from '../../activity/sandbox';
import { HOUR_MS } from '../../engine/time';
import { avatar_exchange } from '../tables';

const COINS = 2;
const RESET_INTERVAL_MS = 4 * HOUR_MS;

/** Returns how often the player has used each exchange, and when the counts are reset. Resets them if it is time. */
function exchanges(player: Player): { gift: Record<number, number>; resetAt: number } {
  const { resetAt = 0 } = player.state['exchanges'] ?? {};
  if (resetAt <= now()) {
    player.state['exchanges'] = { gift: {}, resetAt: now() + RESET_INTERVAL_MS };
    after(player, 'merchants', RESET_INTERVAL_MS, () => player.push(2012, toReply(player)));
  }
  return player.state['exchanges'];
}

const toReply = (player: Player) => {
  const { gift, resetAt } = exchanges(player);
  return { gift, cd: Math.ceil((resetAt - now()) / 1000) };
};

const MERCHANT_ACTIVITY = 10_044;

/** Returns how many more exchanges the running activity allows. */
function moreTimes(player: Player, row: number): number {
  const merchantActivity = activityOf(player, MERCHANT_ACTIVITY);
  return merchantActivity?.actState === 1
    ? (pairs(merchantActivity['vo'].param).find(({ k }) => k === row)?.v ?? 0)
    : 0;
}

export const answers: Answers = {
  2011: ({ target }, player) => {
    const state = exchanges(player);
    const row = avatar_exchange[target];
    const used = state.gift[target] ?? 0;
    if (!row || used >= row.time + moreTimes(player, target)) return NOT_ENOUGH;
    const price = pairs(row.price).filter(({ k }) => k > 0);
    if (!take(player, price)) return NOT_ENOUGH;
    state.gift = { ...state.gift, [target]: used + 1 };
    const { exchange = 0 } = vip_base[player.state['vip']?.vip] ?? {};
    const amount = Math.floor(((row.item + row.addition * player.record.l) * (100 * (1 + exchange))) / 100);
    grant(player, [{ k: COINS, v: amount }]);
    return { gift: state.gift, ob: { k: COINS, v: amount } };
  },
  2013: (_, player) => toReply(player),
};
