import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { boards, placeOn, rankByProgress } from '../../../sandbox/board';
import { everyDay, now, untilMidnight } from '../../../sandbox/life';
import { grant, type Pairs, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { sellTry } from '../../../sandbox/tries';
import { Drops, withDrops } from '../../activity/festivals/doubleDrop/sandbox';
import { Privilege, privilegeDays } from '../../activity/sandbox';
import type { LineUp } from '../../battle/lineUp';
import { enemiesOf, fightOf, readLineUp } from '../../battle/sandbox';
import { HOUR_MS } from '../../engine/time';
import { extraReward, mailPlacePrize } from '../shared/sandbox';
import { practice_base, practice_init, practice_reward, practice_type } from './tables';

const TRIES = 5;
const [SYSTEM, BOARD] = [36, 6];

interface Trial {
  /** Tries left, and tries bought today. */
  ct: number;
  bft: number;
  /** By faction: the next level, the highest one ever cleared, and the line-up of the last attack. */
  location: Record<number, number>;
  pass: Record<number, number>;
  aas: Record<number, LineUp>;
}

function recordOf(player: Player): Trial {
  // An experienced player starts at higher levels.
  const reached = player.record.l > 20 ? { 1: 4, 2: 9, 4: 6 } : {};
  const pass = Object.fromEntries(Object.entries(reached).map(([type, level]) => [type, level - 1]));
  player.state['factionTrial'] ??= { ct: TRIES, bft: 0, location: reached, pass, aas: {} };
  return player.state['factionTrial'];
}

/** Returns how long each faction is open: until midnight, or not at all today. */
function openTimes(): Record<number, number> {
  const left = untilMidnight();
  const today = String(new Date(now()).getDay() || 7);
  return Object.fromEntries(
    Object.values(practice_type).map(({ id, open }) => [id, open.split(',').includes(today) ? left : 0]),
  );
}

const days = (player: Player): number => privilegeDays(player, Privilege.TRIALS);
const fullRecord = (player: Player) => ({ ...recordOf(player), days: days(player), time: openTimes() });
export const pushTrials = (player: Player): void => player.push(5623, fullRecord(player));

/** Day on which the best places receive their prizes. */
const MONDAY = 1;

everyDay(player => {
  Object.assign(recordOf(player), { ct: TRIES, bft: 0 });
  pushTrials(player);
  if (new Date(now()).getDay() === MONDAY) mailPlacePrize(player, SYSTEM, placeOn(player, BOARD), practice_reward);
});

/** In this ranking, the level column shows the players' power. */
boards[BOARD] = player => {
  const best = Math.max(0, ...Object.values(recordOf(player).pass));
  const { as, me } = rankByProgress(player, place => Math.max(1, 31 - place), best, 'c');
  const withPower = (row: any) => ({ ...row, l: row.p });
  return { as: as.map(withPower), me: withPower(me) };
};

const levelOf = (ty: number, st: number) =>
  Object.values(practice_base).find(({ type, storey }) => type === ty && storey === st);

type Level = (typeof practice_base)[number];

function rewardOf(player: Player, level: Level, isFirst = false): Pairs {
  const random = level.show.split(';').map(item => ({ k: Number(item), v: 1 }));
  const guaranteed = pairs(isFirst ? level.firstreward : level.reward);
  return [...withDrops(player, Drops.FACTIONS, guaranteed), ...extraReward(player, random)];
}

export const answers: Answers = {
  5621: (_, player) => fullRecord(player),
  5622: ({ num }, player) => {
    const record = recordOf(player);
    const { price, purchase, prEffect } = practice_init as Record<string, { value: string }>;
    const limit = Number(purchase!.value) + (days(player) ? Number(prEffect!.value.split(',')[1]) : 0);
    if (!sellTry(player, price!.value, record.bft, limit, num)) return NOT_ENOUGH;
    record.bft += num;
    record.ct += num;
    return { ct: record.ct, bft: record.bft };
  },
  5624: ({ hids, ty, st }, player) => {
    const record = recordOf(player);
    const level = levelOf(ty, st);
    if (!record.ct || !level || st !== (record.location[ty] ?? 1) || !openTimes()[ty]) return NOT_ENOUGH;
    const fr = fightOf(player, hids, enemiesOf(level.npc), { type: 13 });
    record.ct--;
    record.aas[ty] = readLineUp(hids);
    const { ct, aas } = record;
    if (!fr.w) return { ct, aas, ty, fr, ob: [] };
    const ob = grant(player, rewardOf(player, level, st > (record.pass[ty] ?? 0)));
    record.pass[ty] = Math.max(record.pass[ty] ?? 0, st);
    record.location[ty] = st + 1;
    return { ct, aas, ty, fr, ob, location: { [ty]: st + 1 }, pass: { [ty]: record.pass[ty] } };
  },
  5625: ({ ty, st }, player) => {
    const record = recordOf(player);
    const level = levelOf(ty, st);
    if (!record.ct || !level || st >= (record.location[ty] ?? 1)) return NOT_ENOUGH;
    return { ct: --record.ct, ob: grant(player, rewardOf(player, level)) };
  },
};

/** The list of levels opens with faction 4, which is open every day. */
export const viewArgs = { 43201: '4' };

export const commands: Commands = {
  trial: {
    help: 'TRIES BOUGHT [PRIVILEGE DAYS]   set the attempts of the faction trial',
    run(player, ct = '5', bft = '0', days = '0') {
      const counts = { ct: Number(ct), bft: Number(bft), days: Number(days) };
      Object.assign(recordOf(player), counts);
      player.push(5623, counts);
    },
  },
  factions: {
    help: 'all|none   open or close all factions',
    run(player, which = 'all') {
      const left = which === 'all' ? HOUR_MS : 0;
      player.push(5623, { time: Object.fromEntries([1, 2, 3, 4].map(id => [id, left])) });
    },
  },
};
