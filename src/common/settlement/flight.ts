import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { LayerManager } from '../../core/views/LayerManager';
import { TOP_BAR } from '../../core/views/screens';
import { ItemConfig } from '../../ui';

const { gold, coin, exp } = ItemConfig.resourceIds;

const CLIP_MS = 200;
export const FLIGHT_MS = 2 * CLIP_MS;
/** Distance between the coins and the gold in the top bar. */
const COIN_TO_GOLD = 160;
const EXP_X = 150;
const TOP = 50;
/** Distance from the left edge of the gold counter to the gold. */
const COUNTER_TO_GOLD = 75;

/** Clips of gained resources that fly to the top bar. Each consists of two parts. */
const CLIPS = [
  { item: gold, clips: ['gold_fly1', 'gold_fly2'], x: (goldX: number) => goldX },
  { item: coin, clips: ['coin_fly1', 'coin_fly2'], x: (goldX: number) => goldX - COIN_TO_GOLD },
  { item: exp, clips: ['exp_fly1', 'exp_fly2'], x: () => EXP_X },
];

/** Returns the count of the last reward with this item; 0 if there is none. */
export const lastCountOf = (rewards: readonly KV[], item: number): number =>
  rewards.findLast(({ k }) => k === item)?.v ?? 0;

/** Returns the position of the gold counter in the top bar. */
export function goldCounter(): number | undefined {
  const counter = App.ViewMgr.getOpenView(TOP_BAR)?.getDamMoney;
  return counter && counter.localToStage(0, 0).x + COUNTER_TO_GOLD;
}

export function flyGains(rewards: readonly KV[], goldX: number): void {
  const layer = LayerManager.getLayer(LayerManager.UI_Tips);
  const won = CLIPS.filter(({ item }) => lastCountOf(rewards, item));
  if (!layer || !won.length) return;
  const y = TOP + App.StageUtils.FIX_TOP;
  const play = (part: number) => {
    for (const { clips, x } of won) void App.MCUtils.addUIEffect(layer, clips[part]!, x(goldX), y, 1);
  };
  play(0);
  App.TimerManager.doTimer(CLIP_MS, 1, () => play(1), layer);
}
