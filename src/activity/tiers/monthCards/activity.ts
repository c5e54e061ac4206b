import { RechargeEvent } from '../../../account/recharge/RechargeEvent';
import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, rewardClaim } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { Countdown } from '../../../core/countdown';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { patchMap } from '../../../core/merge';
import { defineModule } from '../../../core/module';
import { by } from '../../../ui';

export interface Card {
  taskId: number;
  name: string;
  /** Amount that must be recharged for the card, and its advertised value. */
  recharge: number;
  value: number;
  /** Duration in days, and the reward for each day. */
  day: number;
  reward: KV[];
}

export interface CardState {
  /** Amount recharged towards the card. */
  money: number;
  time: Countdown;
  /** Whether today's reward has been claimed. */
  rew: number;
}

type ServerStates = Record<string, Omit<CardState, 'time'> & { time: number }>;

const withCountdowns = (states: ServerStates): Record<string, CardState> =>
  Object.fromEntries(
    Object.entries(states).map(([id, state]) => [id, { ...state, time: new Countdown('ms', state.time) }]),
  );

/** Cards that are activated by recharging enough. Each gives a daily reward. */
export const monthCard = new Activity({
  id: ActivityIds.MonthCard,
  field: 'monthCard',
  ctrl: 10054,
  jumps: { 2300: [] },
  event: event('UPDATE_MONTH_CARD'),
  data: {
    vo: {} as Record<string, Card>,
    /** States of the cards by id. */
    mcd: mergedFrom({} as Record<string, CardState>, {
      mcd: (_, states) => withCountdowns(states),
      mc: (old, states) => patchMap(old, withCountdowns(states)),
    }),
  },
  red: ({ mcd }) => Object.values(mcd).some(card => isActive(card) && !card.rew),
  requests: { monthCardGetDayRewardReq: rewardClaim(2120, 'taskId') },
  pushes: [2124],
  model: Base =>
    class extends Base {
      override notify(type?: number): void {
        super.notify(type);
        App.EventMgr.event(RechargeEvent.CHANGE_UPDATE);
      }
    },
});

export const isActive = (card?: CardState): boolean => (card?.time.left() ?? 0) > 0;

/**
 * Returns the card that needs the least recharging, or the one that ends first if all of them run. With type 0, `fz` is
 * the recharged and `fm` the required amount. With type 1, `fz` are the remaining seconds and `fm` the duration in days.
 */
function info() {
  const cards = Object.entries(monthCard.data.vo).map(([id, card]) => ({ ...card, state: monthCard.data.mcd[id] }));
  const missing = cards.filter(({ state }) => !isActive(state));
  const toPay = ({ recharge, state }: (typeof cards)[number]) => Math.max(0, recharge - (state?.money ?? 0));
  const secondsLeft = ({ state }: (typeof cards)[number]) => Math.floor(state!.time.left() / 1000);
  const [card] = missing.length ? missing.sort(by(toPay)) : cards.sort(by(secondsLeft));
  if (!card) return undefined;
  const { name, recharge, day } = card;
  return missing.length
    ? { type: 0, fz: recharge - toPay(card), fm: recharge, name }
    : { type: 1, fz: secondsLeft(card), fm: day, name };
}

export default defineModule({ monthCards: [{ isActive: card => isActive(monthCard.data.mcd[card]), info }] });
