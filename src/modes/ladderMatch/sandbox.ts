import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { after, contest, everyDay, now, phases, rivals, simulate, until } from '../../../sandbox/life';
import { grant, isNew, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { sellTry } from '../../../sandbox/tries';
import { HOME, type Person, personOf } from '../../../sandbox/world';
import { lineUpText, SaveArrayType } from '../../battle/lineUp';
import { lineUps, opponents, toEnemyUnits } from '../../battle/sandbox';
import { DAY_S, HOUR_MS, HOUR_S } from '../../engine/time';
import { mailTierPrize } from '../../social/mail/sandbox';
import { duels, hasReached, mailPlacePrize } from '../shared/sandbox';
import type { Champion, Contender } from './mode';
import { match_base, match_init, match_rank } from './tables';

const SYSTEM = 52;
/** Length of the search for an opponent, and of the time to fight him. After it, the player's saved line-up fights. */
const SEARCH_SECONDS = 3;
const FIGHT_SECONDS = 90;
/** How often other players attack: rarely enough that a night changes the player's place little. */
const ATTACK_INTERVAL_MS = HOUR_MS;
/** How many players above and below the player's place are shown, and may attack. */
const AROUND = 5;
/** Points required for each tier. */
const TIER_POINTS = [0, 300, 700, 1100, 1500, 1800];
const REFUSED = { state: 1402 };

const setting = (name: string): string => match_init[name]!.value;

const ranking = contest('match', { topPoints: 2000, gainPerMinute: 0.4, ownPoints: 1300 });
const fights = duels('match', ranking, { type: 22, defence: SaveArrayType.MATCH });

/** Values of `st`. `stopped`: no fights while the results are settled. `over`: until the next season begins. */
const STATES = { running: 1, stopped: 2, over: 0 };
const season = phases('match', { running: 7 * DAY_S, stopped: 600, over: HOUR_S }, (player, phase) => {
  if (phase === 'over') endSeason(player);
  if (phase === 'running') ranking.reset(player);
  player.push(5848, state(player));
});

/** Stores the three best players for the next season, and mails the prizes for the player's tier and place. */
function endSeason(player: Player): void {
  ladderOf(player).best = champions(player);
  if (!hasReached(player, SYSTEM)) return;
  mailTier(player, tierOf(player), 'season');
  mailPlacePrize(player, SYSTEM, ranking.me(player).r, match_rank);
}

/** Mails a reward of a tier. The reward for reaching a tier is in the row of the tier below it. */
function mailTier(player: Player, tier: number, column: 'season' | 'reward', row = tier): void {
  mailTierPrize(player, '天梯', match_base[tier]!.name, pairs(match_base[row]![column]));
}

interface Ladder {
  /** Challenges today: free tries used, tries bought, and bought tries used. */
  af: number;
  ab: number;
  ac: number;
  /** Number of new reports. */
  rr: number;
  /** Opponent who was found and not fought yet, and until when that is possible. */
  opponent?: Person;
  fightUntil?: number;
  /** Highest tier whose reward was mailed. */
  tier: number;
  best: Champion[];
}

function ladderOf(player: Player): Ladder {
  player.state['match'] ??= {
    af: Number(!isNew(player)),
    ab: 0,
    ac: 0,
    rr: 0,
    tier: tierOf(player),
    best: champions(player),
  };
  return player.state['match'];
}

const tierOf = (player: Player): number => TIER_POINTS.findLastIndex(points => points <= ranking.pointsOf(player)) + 1;

const contenders = (player: Player): Contender[] =>
  ranking.places(player).map(({ i, n, r, p: ms, tl, as: { as }, sn: sa }) => {
    const { power = player.record.s, sid = HOME.sid } = personOf(i) ?? {};
    return { i, n, r, ms, tl, as, sa, sid, p: power };
  });

const champions = (player: Player): Champion[] => contenders(player).slice(0, 3);

function state(player: Player) {
  const { af, ab, ac, rr, best, opponent, fightUntil = 0 } = ladderOf(player);
  const all = contenders(player);
  const own = all.findIndex(({ i }) => i === player.record.id);
  const left = Math.round(season.left(player) / 1000);
  const st = STATES[season.phase(player)];
  return {
    st,
    af,
    ab,
    ac,
    rr,
    ...(st === 1 ? { cd: 0, scd: left } : { cd: left, scd: 0 }),
    fcd: opponent ? until(fightUntil, 1000) : 0,
    dan: tierOf(player),
    mr: own + 1,
    tt: best,
    mm: all.slice(Math.max(0, own - AROUND), own + AROUND),
  };
}

/** Mails the rewards for all tiers that the player has reached for the first time. */
function rewardNewTiers(player: Player): void {
  const record = ladderOf(player);
  const tier = tierOf(player);
  for (; record.tier < tier; record.tier++) mailTier(player, record.tier + 1, 'reward', record.tier);
}

/** Returns the changes after a fight. */
function resultOf(player: Player, fight: ReturnType<typeof fights.challenge>) {
  rewardNewTiers(player);
  const ob = grant(player, pairs(fight.fr.w ? '24:20;2:30000' : '24:5'));
  return { ...state(player), ...fight, ob };
}

opponents[SaveArrayType.MATCH] = player => {
  const { opponent } = ladderOf(player);
  return opponent && { na: toEnemyUnits(opponent.lineUp), sc: opponent.power, n: opponent.name };
};

function fightOpponent(player: Player, hids: string) {
  const record = ladderOf(player);
  const { opponent } = record;
  delete record.opponent;
  return opponent && resultOf(player, fights.challenge(player, opponent, hids));
}

/** Fights with the saved defence, because the player has let the time pass. */
function lateFight(player: Player): void {
  const { [SaveArrayType.MATCH]: defence, 1: first } = lineUps(player);
  const fight = fightOpponent(player, lineUpText(defence ?? first!));
  if (fight) player.push(5847, fight);
}

simulate('match', ATTACK_INTERVAL_MS, (player, random) => {
  if (season.phase(player) !== 'running' || !hasReached(player, SYSTEM)) return;
  const record = ladderOf(player);
  const near = rivals(player, AROUND);
  fights.attackedBy(player, near[Math.floor(random() * near.length)]!);
  record.rr++;
  rewardNewTiers(player);
  player.push(5849, state(player));
});

everyDay(player => {
  Object.assign(ladderOf(player), { af: 0, ab: 0, ac: 0 });
  player.push(5849, state(player));
});

export const answers: Answers = {
  5841: (_, player) => state(player),
  5842: (_, player) => state(player),
  5843: (_, player) => {
    const record = ladderOf(player);
    if (!sellTry(player, setting('price'), record.ab, Number(setting('purchase')))) return NOT_ENOUGH;
    record.ab++;
    return state(player);
  },
  5844: (_, player) => {
    const record = ladderOf(player);
    const left = Number(setting('freeTime')) - record.af + record.ab - record.ac;
    if (left <= 0 || record.opponent || season.phase(player) !== 'running') return NOT_ENOUGH;
    if (record.af < Number(setting('freeTime'))) record.af++;
    else record.ac++;
    const near = rivals(player, AROUND * 2);
    const opponent = near[(record.af * 3 + record.ac) % near.length]!;
    Object.assign(record, { opponent, fightUntil: now() + FIGHT_SECONDS * 1000 });
    after(player, 'match', FIGHT_SECONDS * 1000, () => lateFight(player));
    const { name: n, server: sa, power: p, head: h, frame: hb, lineUp } = opponent;
    const op = { n, sa, p, ms: ranking.pointsOf(player, opponent.id), h, hb };
    return { ...state(player), op, hs: toEnemyUnits(lineUp), mcd: SEARCH_SECONDS };
  },
  5845: (_, player) => {
    ladderOf(player).rr = 0;
    return { rl: fights.records(player), rr: 0 };
  },
  5846: ({ hids }, player) => fightOpponent(player, hids) ?? REFUSED,
  5850: ({ currPage, size }, player) => {
    const all = contenders(player).map(({ sa: sn, ...one }) => {
      const lineUp = personOf(one.i)?.lineUp;
      return { ...one, sn, zr: lineUp ? toEnemyUnits(lineUp) : {} };
    });
    return { as: all.slice((currPage - 1) * size, currPage * size) };
  },
};

export const viewArgs = {
  47406: `{ op: { n: '七进七出', sa: '虎牢关', p: 1578000, ms: 1240, h: 1005, hb: 2002 }, mcd: 3, fcd: 90, hs: { 1: { tid: 10001, lv: 70, sr: 5 } } }`,
};

export const commands: Commands = {
  ladder: {
    help: "POINTS   set the player's points on the ladder",
    run(player, points = '1000') {
      ranking.add(player, Number(points) - ranking.pointsOf(player));
      player.push(5849, state(player));
    },
  },
};
