import { worthOf } from '../../../../resource/config/_worth';
import type { Player, SandboxModule } from '../../../../sandbox/answers';
import { grant, isNew, type Pairs, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sum } from '../../../core/kv';
import { sweepBrings as campaignSweep } from '../../../idle/sandbox';
import { FIGHT_REWARD, TRIES as FIGHTS } from '../../../modes/arena/sandbox';
import { TRIES as DUNGEON_TRIES, sweepRewards } from '../../../modes/dailyDungeon/sandbox';
import { sweepReward as roadSweep, TRIES as SWEEPS } from '../../../modes/difficultRoad/sandbox';
import { hasReached } from '../../../modes/shared/sandbox';
import { runsFor, serveActivity } from '../../sandbox';

const DAYS = 7;
const COST = { k: 1, v: 10 };
/** Value of one piece of each item, from which the client calculates the value of missed rewards. */
const PRICES = Object.fromEntries(
  [2, 4, 5, 11, 14, 21, 23, 30_201, 30_202, 30_102, 30_205, 30_207].map(id => [id, worthOf(id)]),
);

/** Numbers of systems that must be open for some of the tries. */
const [ARENA, ROAD] = [14, 23];
/** Commission tokens. They cannot be recovered, because players can hold only a limited number. */
const TOKENS = 9;
const repeat = (times: number, goods: Pairs): Pairs[] => Array(times).fill(goods);

/** Free tries of a day by kind, with the message types that use them. */
const FREE_TRIES: Record<number, { messages: number[]; tries: (player: Player) => Pairs[] }> = {
  1: {
    messages: [5201],
    tries: player =>
      repeat(
        1,
        campaignSweep(player).filter(({ k }) => k !== TOKENS),
      ),
  },
  2: { messages: [2801, 2802], tries: player => sweepRewards(player).flatMap(goods => repeat(DUNGEON_TRIES, goods)) },
  3: { messages: [4002], tries: player => (hasReached(player, ARENA) ? repeat(FIGHTS, FIGHT_REWARD) : []) },
  4: { messages: [5554], tries: player => (hasReached(player, ROAD) ? repeat(SWEEPS, roadSweep(player)) : []) },
};

/** Returns how many tries of each kind the player has used today. */
const usedBy = ({ state }: Player): Record<string, number> => (state['used chances'] ??= {});

export const afterReply: SandboxModule['afterReply'] = Object.fromEntries(
  Object.entries(FREE_TRIES).flatMap(([kind, { messages }]) =>
    messages.map(message => [
      message,
      (player: Player) => {
        usedBy(player)[kind] = (usedBy(player)[kind] ?? 0) + 1;
      },
    ]),
  ),
);

/** Returns the unused tries by kind: their rewards and their number. */
function missed(player: Player, used = usedBy(player)): Record<string, { p: Pairs; n: number }> {
  const offers = Object.entries(FREE_TRIES).flatMap(([kind, { tries }]) => {
    const all = tries(player).filter(goods => goods.length);
    const left = all.slice(used[kind] ?? 0);
    return left.length ? [[kind, { p: sum(...left), n: left.length }] as const] : [];
  });
  return Object.fromEntries(offers);
}

export const answers = serveActivity(
  10_093,
  player => {
    // Returning players have missed two days.
    const st = isNew(player) ? {} : { 1: missed(player, {}), 2: missed(player, {}) };
    // Current day, number of days, and missed rewards by day and kind.
    return { nd: 1 + Object.keys(st).length, ad: DAYS, st, vo: { cost: COST, price: PRICES }, ...runsFor(DAYS) };
  },
  {
    2284({ st }, { day, ty }, player) {
      const lost = st[day]?.[ty];
      if (!lost?.n) return CONDITION_NOT_MET;
      // Rewards of kinds 2 and 4 are recovered for gold, those of kinds 1 and 3 for free.
      if (ty % 2 === 0 && !take(player, [{ k: COST.k, v: COST.v * lost.n }])) return NOT_ENOUGH;
      return { st: { ...st, [day]: { ...st[day], [ty]: { ...lost, n: 0 } } }, ob: grant(player, lost.p) };
    },
  },
  ({ nd, st }, player) => {
    const lost = missed(player);
    player.state['used chances'] = {};
    return { nd: nd + 1, st: nd <= DAYS ? { ...st, [nd]: lost } : st };
  },
);
