import { guards } from '../../../resource/config/dragon';
import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { everyDay } from '../../../sandbox/life';
import { grant, type Pairs, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { Drops, withDrops } from '../../activity/festivals/doubleDrop/sandbox';
import { enemiesOf, fightOf, healthAfter } from '../../battle/sandbox';
import { sum } from '../../core/kv';
import { mailUnclaimed } from '../../social/mail/sandbox';
import { atOpening } from '../shared/sandbox';
import { expedition_init } from './tables';

type Health = Record<number, number>;

const SYSTEM = 25;
const STAGES = 10;
/** How many levels the first enemies are below the player, and how many each stage adds. */
const [FIRST_LEVELS_BELOW, LEVELS_PER_STAGE] = [14, 1.4];
/** Share of their health that enemies keep when the player requests weaker ones. */
const WEAKENED_HEALTH = 0.6;
/** After this many defeats the player's generals gain these shares of life, attack, defence and critical hits. */
const DEFEATS = 2;
const PROTECTION = [0.2, 0.2, 0.1, 0.05];

interface March {
  /** Remaining health of the player's generals, and the defenders of the stages with theirs. */
  am: Health;
  dm: Record<number, { aid: number; phm?: Health }>;
  /** Stages whose chest was claimed, and the highest stage cleared. */
  hw: number[];
  ms: number;
  /** Whether the player has requested weaker enemies, and the bonuses after several defeats. */
  rd: number;
  st?: number[];
  defeats: number;
  /** Whether the player has yet to learn about these bonuses. */
  news: boolean;
}

const newMarch = ({ record: { l } }: Player): March => {
  const stages = Array.from({ length: STAGES }, (_, index) => index + 1);
  const dm = Object.fromEntries(
    stages.map(stage => [
      stage,
      { aid: guards(Math.max(5, l - FIRST_LEVELS_BELOW + stage * LEVELS_PER_STAGE), stage * 5) },
    ]),
  );
  return { am: {}, dm, hw: [], ms: 0, rd: 0, defeats: 0, news: false };
};

function marchOf(player: Player): March {
  player.state['wuheng'] ??= newMarch(player);
  return player.state['wuheng'];
}

const publicRecord = (player: Player) => {
  const { defeats, news, ...march } = marchOf(player);
  return march;
};

function restart(player: Player): void {
  player.state['wuheng'] = newMarch(player);
  player.push(3054, publicRecord(player));
}

atOpening(SYSTEM, restart);

const chests: Record<number, string> = {
  0: expedition_init['hardReward']!.value,
  ...Object.fromEntries(
    expedition_init['dailyReward']!.value.split('|').map(entry => entry.split(',') as [string, string]),
  ),
};

/** Returns the stages whose chests can be claimed. 0 is the chest for clearing all stages without weaker enemies. */
const openChests = ({ hw, ms, rd }: March): number[] =>
  Object.keys(chests)
    .map(Number)
    .filter(stage => !hw.includes(stage) && (stage ? ms >= stage : ms === STAGES && !rd));

const rewardOf = (player: Player, stage: number): Pairs => withDrops(player, Drops.NORTH, pairs(chests[stage]!));

/** Each day starts at the first stage. Chests that were not claimed arrive by mail. */
everyDay(player => {
  const rewards = openChests(marchOf(player)).map(stage => rewardOf(player, stage));
  mailUnclaimed(player, '北伐', sum(...rewards));
  restart(player);
});

export const answers: Answers = {
  3050: (_, player) => publicRecord(player),
  3051: ({ hids, stage }, player) => {
    const march = marchOf(player);
    const defence = march.dm[stage];
    if (!defence || stage !== march.ms + 1) return NOT_ENOUGH;
    const left = defence.phm ?? {};
    const others = enemiesOf(defence.aid)
      .map(one => ({ ...one, health: left[one.p] ?? 1 }))
      .filter(({ health }) => health > 0);
    const fr = fightOf(player, hids, others, { type: 6, health: march.am, might: march.st ? 1 + PROTECTION[0]! : 1 });
    const after = healthAfter(fr, hids);
    Object.assign(march.am, after.own);
    // `after` lacks the enemies who fell in earlier fights, so their health stays 0.
    defence.phm = { ...Object.fromEntries(Object.keys(left).map(place => [place, 0])), ...after.others };
    if (fr.w) march.ms = stage;
    else if (++march.defeats === DEFEATS) {
      Object.assign(march, { st: PROTECTION, news: true });
      queueMicrotask(() => player.push(3054, publicRecord(player)));
    }
    return {
      am: march.am,
      phm: defence.phm,
      fr,
      ob: fr.w ? grant(player, pairs(`9:${10 * stage};2:${8000 * stage};21:${2 * stage}`)) : [],
    };
  },
  3052: ({ stage }, player) => {
    const march = marchOf(player);
    if (march.rd || stage !== march.ms + 1) return NOT_ENOUGH;
    Object.assign(march, { rd: 1, am: {} });
    for (const [at, defence] of Object.entries(march.dm)) {
      if (Number(at) < stage) continue;
      const places = enemiesOf(defence.aid).map(({ p }) => p);
      defence.phm = Object.fromEntries(
        places.map(place => [place, Math.min(WEAKENED_HEALTH, defence.phm?.[place] ?? 1)]),
      );
    }
    queueMicrotask(() => player.push(3054, publicRecord(player)));
    return { am: march.am, rd: 1 };
  },
  3053: ({ stage }, player) => {
    const march = marchOf(player);
    if (!openChests(march).includes(stage)) return NOT_ENOUGH;
    march.hw.push(stage);
    return { st: stage, ob: grant(player, rewardOf(player, stage)) };
  },
  3055: (_, player) => {
    const march = marchOf(player);
    const p = march.news;
    march.news = false;
    return { p };
  },
};

export const commands: Commands = {
  north: {
    help: 'CLEARED   set how many stages of the northern expedition are cleared',
    run(player, ms = '0') {
      Object.assign(marchOf(player), newMarch(player), { ms: Number(ms) });
      player.push(3054, publicRecord(player));
    },
  },
};
