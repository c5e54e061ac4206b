import type { Player } from '../../../../sandbox/answers';
import { grant } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { DAY_MS } from '../../../engine/time';
import { activityOf, onPayment, runsForever, serveActivity, unclaimedRewards } from '../../sandbox';
import { activity_base } from './tables';

const ID = 10_011;

const CARDS: [name: string, recharge: number, gold: number][] = [
  ['月卡', 30, 100],
  ['至尊月卡', 98, 300],
];
const DAYS = 30;
const GOLD_PER_YUAN = 10;
const vo = Object.fromEntries(
  CARDS.map(([name, recharge, gold], index) => {
    const taskId = 101 + index;
    const value = (gold * DAYS) / GOLD_PER_YUAN;
    return [taskId, { taskId, name, recharge, value, day: DAYS, reward: [{ k: 1, v: gold }] }];
  }),
);

interface State {
  /** Yuan paid towards the card. */
  money: number;
  /** Milliseconds that the card remains active. */
  time: number;
  /** Whether today's reward has been claimed. */
  rew: number;
}
type States = Record<string, State>;

/** Whether a card of the player is active. */
export const hasCard = (player: Player, id: number): boolean => activityOf(player, ID)?.['mcd'][id]?.time > 0;

const changed = (states: States, change: (state: State, id: string) => State): States =>
  Object.fromEntries(Object.keys(vo).map(id => [id, change(states[id] ?? { money: 0, time: 0, rew: 0 }, id)]));

/** Payments count towards all cards that are not active. */
onPayment(ID, ({ mcd }, price) => ({
  mcd: changed(mcd, (state, id) => {
    if (state.time > 0) return state;
    const money = state.money + price;
    return money < vo[id]!.recharge ? { ...state, money } : { money: 0, time: DAYS * DAY_MS, rew: 0 };
  }),
}));

const unclaimed = (states: States) =>
  Object.entries(states).flatMap(([id, { time, rew }]) => (time > 0 && !rew ? vo[id]!.reward : []));
unclaimedRewards(ID, activity_base, ({ mcd }) => unclaimed(mcd), { daily: true });

export const answers = serveActivity(
  ID,
  () => ({ vo, mcd: {}, ...runsForever() }),
  {
    2120({ mcd }, { taskId }, player) {
      const state: State | undefined = mcd[taskId];
      if (!state || state.time <= 0 || state.rew) return CONDITION_NOT_MET;
      return { mcd: { ...mcd, [taskId]: { ...state, rew: 1 } }, ob: grant(player, vo[taskId]!.reward) };
    },
  },
  ({ mcd }) => ({ mcd: changed(mcd, state => ({ ...state, time: Math.max(0, state.time - DAY_MS), rew: 0 })) }),
);
