import type { Answers, Commands, Player, SandboxModule } from '../../../sandbox/answers';
import { sharedBonuses, updateSharedAttributes } from '../../../sandbox/hero/roster';
import { everyDay, now, until } from '../../../sandbox/life';
import { grant, isNew, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { enemiesOf, fightOf } from '../../battle/sandbox';
import { sum } from '../../core/kv';
import { HOUR_MS } from '../../engine/time';
import { shuffled } from '../shared/sandbox';
import { levelOf, officer_level, officer_mission, officer_npc, officer_promote, officer_salary } from './tables';

export const startingItems = '30325:60';

const PLACES = [1, 2, 3, 4, 5];
const ENEMIES_STAY_MS = 2 * HOUR_MS;
/** Points for each daily task. */
const POINTS_PER_TASK = 40;
/** Source under which all generals receive the bonuses of ranks. */
const SOURCE = 21;

interface Officer {
  lv: number;
  /** Level of the salary that was claimed today, and promotions whose reward was claimed. */
  dr: number;
  ur: number[];
  /** Whether the reward for today's fights was claimed, and their number. */
  rr: number;
  r: number;
  /** Points towards the next level. */
  ae: number;
  /** Enemies by place, and when others replace them. */
  npcs: Record<string, number>;
  next: number;
}

/** How many enemies that the player can beat are available for the draw, and how many slightly stronger ones. */
const [WEAKER, STRONGER] = [12, 3];

function drawEnemies(record: Officer, player: Player): void {
  const { l } = player.record;
  const all = Object.keys(officer_npc).map(Number);
  const last = Math.max(WEAKER + STRONGER, all.filter(npc => levelOf(npc) <= l + STRONGER).length);
  const near = all.slice(0, last).slice(-WEAKER - STRONGER);
  const drawn = shuffled(player, near);
  record.npcs = Object.fromEntries(PLACES.map((place, index) => [place, drawn[index]!]));
  record.next = now() + ENEMIES_STAY_MS;
}

/** Returns the record. A returning player is two levels below a new rank. */
function recordOf(player: Player): Officer {
  if (!player.state['officer']) {
    const start = isNew(player) ? { lv: 1, ur: [], ae: 0 } : { lv: 17, ur: [7], ae: 900 };
    player.state['officer'] = { ...start, dr: 0, rr: 0, r: 0, npcs: {}, next: 0 } satisfies Officer;
    drawEnemies(player.state['officer'], player);
  }
  return player.state['officer'];
}

const fullRecord = (player: Player) => {
  const { next, ...record } = recordOf(player);
  return { ...record, cd: until(next) };
};

sharedBonuses[SOURCE] = player =>
  sum(...Array.from({ length: recordOf(player).lv - 1 }, (_, index) => pairs(officer_level[index + 1]!.attribute)));

const missionOf = ({ record: { l } }: Player) =>
  Object.values(officer_mission).find(({ playerlv }) => l <= Number(playerlv.split('-')[1]))!;

everyDay(player => {
  Object.assign(recordOf(player), { dr: 0, rr: 0, r: 0 });
  player.push(6566, fullRecord(player));
});

export const answers: Answers = {
  6561: (_, player) => fullRecord(player),
  6562: (_, player) => {
    const record = recordOf(player);
    const { limit, expend } = officer_level[record.lv]!;
    if (limit < 0 || record.ae < limit || !take(player, pairs(expend))) return NOT_ENOUGH;
    record.ae -= limit;
    record.lv++;
    updateSharedAttributes(player);
    return { lv: record.lv, ae: record.ae };
  },
  6563: (_, player) => {
    const record = recordOf(player);
    const tier = Object.values(officer_salary).findLast(({ level }) => record.lv >= level)!;
    if (record.dr) return NOT_ENOUGH;
    record.dr = tier.level;
    return { dr: record.dr, ob: grant(player, pairs(tier.salary)) };
  },
  6564: ({ target }, player) => {
    const record = recordOf(player);
    const row = Object.values(officer_promote).find(({ level }) => level === target);
    if (!row || record.lv < target || record.ur.includes(target)) return NOT_ENOUGH;
    record.ur = [...record.ur, target];
    return { ur: record.ur, ob: grant(player, pairs(row.reward)) };
  },
  6565: (_, player) => {
    const record = recordOf(player);
    const { num, reward } = missionOf(player);
    if (record.rr || record.r < num) return NOT_ENOUGH;
    record.rr = 1;
    return { rr: 1, ob: grant(player, pairs(reward)) };
  },
  6567: ({ pos, hids }, player) => {
    const record = recordOf(player);
    const npc = officer_npc[record.npcs[pos] ?? 0];
    if (!npc) return NOT_ENOUGH;
    const fr = fightOf(player, hids, enemiesOf(npc.setpoint), { type: 30, name: npc.name });
    record.r++;
    if (fr.w) delete record.npcs[pos];
    return { npcs: record.npcs, r: record.r, fr, ob: fr.w ? grant(player, pairs(npc.reward)) : [] };
  },
  6568: (_, player) => {
    if (now() >= recordOf(player).next) drawEnemies(recordOf(player), player);
    return fullRecord(player);
  },
};

/** Each claimed reward of a daily task gives points. */
export const afterReply: SandboxModule['afterReply'] = {
  4051: player => {
    recordOf(player).ae += POINTS_PER_TASK;
    player.push(6566, { ae: recordOf(player).ae });
  },
};

export const commands: Commands = {
  officer: {
    help: "LEVEL [POINTS]   set the player's rank in the army",
    run(player, lv = '1', ae = '900') {
      Object.assign(recordOf(player), { lv: Number(lv), ae: Number(ae) });
      player.push(6566, fullRecord(player));
      updateSharedAttributes(player);
    },
  },
};

export const viewArgs = { 52103: "'1'" };
