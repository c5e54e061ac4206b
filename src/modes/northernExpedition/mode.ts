import type { FightReport } from '../../battle/report';
import { ask } from '../../common';
import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import { itemsByNumber, type KV } from '../../core/kv';
import { defineModule } from '../../core/module';
import { ui } from '../../core/ui';
import { EXPEDITION_HALL } from '../../core/views/screens';
import { campTrial } from '../factionTrial/mode';
import { Mode } from '../shared/define';

/** Type of this expedition's line-ups on the server. */
const EXPEDITION = 50;

export const STAGES = 10;
/** Number of the chest for players who have not requested weaker enemies. Other chests have their stage's number. */
export const HARD_CHEST = 0;

/** Remaining health, from 0 to 1. */
type Health = Record<string, number>;

/** Defender of a stage, and the remaining health of his line-up by place. */
interface Defence {
  aid: number;
  phm?: Health;
}

/** Remaining health after a fight: that of the player's generals, and of the defenders by place. */
interface FightReply {
  fr?: FightReport;
  am: Health;
  phm: Health;
}

/** Ten stages in which wounds last. */
export const wuheng = new Mode({
  system: 25,
  field: 'wuheng',
  data: {
    /** Remaining health of the player's generals, and the defenders of the stages. */
    am: {} as Health,
    dm: {} as Record<string, Defence>,
    /** Stages whose chest was claimed. */
    hw: [] as number[],
    /** Highest stage cleared, and whether the player has requested weaker enemies. */
    ms: 0,
    rd: 0,
    /** Bonuses after several defeats, as shares of life, attack, defence and critical hits. */
    st: [] as number[],
  },
  load: 3050,
  requests: {
    challenge: {
      type: 3051,
      body: (hids: string, stage: number) => ({ hids, stage }),
      record: (reply: FightReply, _, stage: number) => recordAfter(reply, stage),
      fight: true,
      // The reply may also contain changes of the faction trial.
      then: (reply: FightReply) => campTrial.applyRecord(reply),
    },
    lower: { type: 3052, body: (stage: number) => ({ stage }), toast: 5211 },
    reward: {
      type: 3053,
      body: (stage: number) => ({ stage }),
      record: ({ st }: { st: number }): object => ({ hw: [...wuheng.data.hw, st] }),
      lock: 'eachTap',
    },
    /** Returns in `p` whether the player has yet to learn about the bonuses after several defeats. */
    protection: { type: 3055, body: () => ({}), lock: 'reads', silent: true },
  },
  // A push without `st` ends the bonuses after several defeats.
  pushes: { 3054: { record: march => ({ ...march, st: march.st ?? [] }) } },
  view: 41710,
  // Lit for a claimable chest, and until the first fight of the day.
  red: ({ ms, dm }) => chests().some(([stage]) => canClaim(stage)) || (!ms && !dm[1]?.phm),
  jumps: { 4401: [] },
  fight: { type: 6, closes: [EXPEDITION_HALL] },
});

function recordAfter({ fr, am, phm }: FightReply, stage: number): object {
  const { dm } = wuheng.data;
  // With `null`, the highest stage cleared stays as it is.
  return { am, dm: { ...dm, [stage]: { ...dm[stage], phm } }, ms: fr?.w ? stage : null };
}

/** Returns the rewards of the stages. Each can be claimed once a day. */
export const chests = (): [stage: number, rewards: KV[]][] => itemsByNumber(setting('expedition_init', 'dailyReward'));

export const canClaim = (stage: number): boolean => {
  const { hw, ms, rd } = wuheng.data;
  return !hw.includes(stage) && (stage === HARD_CHEST ? ms === STAGES && !rd : ms >= stage);
};

/** Attacks the next stage. Both sides start with the health that the last fight has left them. */
export function attack(): void {
  const { am: data, dm, ms, rd } = wuheng.data;
  const stage = ms + 1;
  // All generals have fallen, so the text says how to continue today or tomorrow.
  if (App.UserData.hero.hs.every(({ id }) => data[id] === 0)) ui.toast(App.tr(rd ? 5219 : 5218));
  // The line-up needs the health of the player's generals as `data`, and that of the defenders as `data1`.
  const { aid = 0, phm: data1 = {} } = dm[stage] ?? {};
  const send = (hids: string) => void wuheng.proxy.challenge(hids, stage);
  // A new day starts the expedition again, with other enemies.
  const isAvailable = () => wuheng.data.ms === ms && wuheng.data.dm[stage]?.aid === aid;
  wuheng.fight({ target: aid, save: EXPEDITION }, send, { lineUpOptions: { data, data1 }, isAvailable });
}

/** Shows the bonuses that the player's generals have after several defeats. */
export function showProtection(): void {
  const shares = [0, 1, 2, 3].map(index => `${Number(((wuheng.data.st[index] ?? 0) * 100).toFixed(1))}%`);
  ask(App.tr(5208, ...shares), undefined, { title: App.tr(5203), single: true });
}

export default defineModule({ dailyReminders: { 17: () => !wuheng.data.ms } });
