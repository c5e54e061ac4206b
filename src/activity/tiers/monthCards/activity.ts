import { RechargeEvent } from '../../../account/recharge/RechargeEvent';
import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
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
  /** What has to be recharged for it, and what it is said to be worth. */
  recharge: number;
  value: number;
  /** How long it then runs, and what it brings on each of its days. */
  day: number;
  reward: KV[];
}

export interface CardState {
  /** What was recharged towards it. */
  money: number;
  time: Countdown;
  /** Whether today's reward was taken. */
  rew: number;
}

type Told = Record<string, Omit<CardState, 'time'> & { time: number }>;

const stated = (states: Told): Record<string, CardState> =>
  Object.fromEntries(
    Object.entries(states).map(([id, state]) => [id, { ...state, time: new Countdown('ms', state.time) }]),
  );

/** Cards for which nobody pays: who recharges enough has one, and takes its reward day by day. */
export const monthCard = new Activity({
  id: ActivityIds.MonthCard,
  field: 'monthCard',
  ctrl: 10054,
  jumps: { 2300: [] },
  event: event('UPDATE_MONTH_CARD'),
  data: {
    vo: {} as Record<string, Card>,
    mcd: mergedFrom({} as Record<string, CardState>, {
      mcd: (_, states) => stated(states),
      mc: (old, states) => patchMap(old, stated(states)),
    }),
  },
  red: ({ mcd }) => Object.values(mcd).some(card => runs(card) && !card.rew),
  claim: { name: 'monthCardGetDayRewardReq', type: 2120, field: 'taskId' },
  pushes: [2124],
  model: Base =>
    class extends Base {
      override notify(type?: number): void {
        super.notify(type);
        App.EventMgr.event(RechargeEvent.CHANGE_UPDATE);
      }
    },
});

export const runs = (card?: CardState): boolean => (card?.time.left() ?? 0) > 0;

/** The card that ends first if all of them run; otherwise the one for which the least is missing. */
function info() {
  const cards = Object.entries(monthCard.data.vo).map(([id, card]) => ({ ...card, state: monthCard.data.mcd[id] }));
  const missing = cards.filter(({ state }) => !runs(state));
  const toPay = ({ recharge, state }: (typeof cards)[number]) => Math.max(0, recharge - (state?.money ?? 0));
  const secondsLeft = ({ state }: (typeof cards)[number]) => Math.floor(state!.time.left() / 1000);
  const [card] = missing.length ? missing.sort(by(toPay)) : cards.sort(by(secondsLeft));
  if (!card) return undefined;
  const { name, recharge, day } = card;
  return missing.length
    ? { type: 0, fz: recharge - toPay(card), fm: recharge, name }
    : { type: 1, fz: secondsLeft(card), fm: day, name };
}

export default defineModule({ monthCards: [{ runs: card => runs(monthCard.data.mcd[card]), info }] });
