import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { boards, rankByProgress } from '../../../sandbox/board';
import { everyDay } from '../../../sandbox/life';
import { grant, type Pairs, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { sellTry } from '../../../sandbox/tries';
import { enemiesOf, fightOf, powerOf, toEnemyUnits, viewableLineUps } from '../../battle/sandbox';
import { road_base, road_init, road_task } from './tables';

const PAGE = 5;
const setting = (name: string): string => road_init[name]!.value;
export const TRIES = Number(setting('freeTimes'));

interface Progress {
  /** Next stage to fight. */
  id: number;
  /** Tries bought and used today. */
  bft: number;
  cn: number;
  /** Tasks whose reward was claimed. */
  re: number[];
  /** Not used by the client. */
  ft: number;
}

function progressOf(player: Player): Progress {
  const isExperienced = player.record.l > 20;
  player.state['road'] ??= { id: isExperienced ? 18 : 1, bft: 0, cn: 0, re: isExperienced ? [1, 2, 3] : [], ft: 0 };
  return player.state['road'];
}

everyDay(player => {
  Object.assign(progressOf(player), { bft: 0, cn: 0 });
  player.push(5552, { bft: 0, cn: 0 });
});

boards[4] = player => rankByProgress(player, place => Math.max(1, 80 - 2 * place), progressOf(player).id - 1, 'c');

/** Returns the reward of sweeping the last cleared stage. */
export const sweepReward = (player: Player): Pairs => pairs(road_base[progressOf(player).id - 1]?.reward ?? '');

/** Uses a try, or buys one first. */
function useTry(player: Player): boolean {
  const record = progressOf(player);
  if (record.cn >= Number(setting('freeTimes')) + record.bft) {
    if (!sellTry(player, setting('price'), record.bft, Number(setting('purchase')))) return false;
    record.bft++;
  }
  record.cn++;
  return true;
}

/** Returns a stage as the client shows it, with its guards and their combat power. */
const stationOf = ({ id, npc }: { id: number; npc: number }) => ({
  id,
  hs: toEnemyUnits(enemiesOf(npc)),
  sc: powerOf(npc),
});

// Type 1 of a `LookRequest`: the key is the number of the stage.
viewableLineUps[1] = (_, stage) => enemiesOf(road_base[Number(stage)]?.npc ?? 0);

export const answers: Answers = {
  5551: (_, player) => progressOf(player),
  5553: ({ id, hids }, player) => {
    const record = progressOf(player);
    const stage = road_base[id];
    if (!stage || id > record.id || (id < record.id && !useTry(player))) return NOT_ENOUGH;
    const fr = fightOf(player, hids, enemiesOf(stage.npc), { type: 5 });
    const first = Boolean(fr.w) && id === record.id;
    if (first) record.id++;
    const fo = first ? grant(player, pairs(stage.firstreward)) : [];
    return { ...record, fr, fo, ob: fr.w ? grant(player, pairs(stage.reward)) : [] };
  },
  5554: ({ id }, player) => {
    const stage = road_base[id];
    if (!stage || id >= progressOf(player).id || !useTry(player)) return NOT_ENOUGH;
    const { bft, cn } = progressOf(player);
    return { bft, cn, ob: grant(player, pairs(stage.reward)) };
  },
  5555: ({ id }, player) => {
    const record = progressOf(player);
    const task = road_task[id];
    if (!task || record.re.includes(id) || task.target >= record.id) return NOT_ENOUGH;
    record.re = [...record.re, id];
    return { re: record.re, ob: grant(player, pairs(task.reward)) };
  },
  5556: ({ id }) => ({
    ms: Array.from({ length: PAGE }, (_, index) => road_base[id + index])
      .filter(stage => stage !== undefined)
      .map(stationOf),
  }),
  5557: (_, player) => {
    const record = progressOf(player);
    if (!sellTry(player, setting('price'), record.bft, Number(setting('purchase')))) return NOT_ENOUGH;
    return { bft: ++record.bft };
  },
};

export const viewArgs = { 42002: JSON.stringify(stationOf(road_base[3]!)) };

export const commands: Commands = {
  road: {
    help: "STAGE USED BOUGHT   set the player's stage on the difficult road, and the used and bought attempts",
    run(player, id = '1', cn = '0', bft = '0') {
      Object.assign(progressOf(player), { id: Number(id), cn: Number(cn), bft: Number(bft), re: [] });
      player.push(5552, progressOf(player));
    },
  },
};
