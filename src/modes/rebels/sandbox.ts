import { generalAt } from '../../../resource/config/_grown';
import { heroes, heroNamed } from '../../../resource/config/heroes';
import type { Answers, Player } from '../../../sandbox/answers';
import type { Hero as Fighter } from '../../../sandbox/fight/fighter';
import { contest, now, phases, secondsUntil, simulate } from '../../../sandbox/life';
import { grant, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { HOME, type Person, people } from '../../../sandbox/world';
import type { LineUp } from '../../battle/lineUp';
import { enemyPower, opponents, readLineUp, strikeAt, toEnemyUnits } from '../../battle/sandbox';
import { mailPlacePrize, standings } from '../shared/sandbox';
import { leaders } from './leaders';
import type { Leader, LeaderAttack } from './mode';
import { npc_base, strengthOf, worldboss_init, worldboss_rank, worldboss_reward, worldboss_strategy } from './tables';

/** How often other players attack. Together they beat the leader shortly before the end. */
const STRIKE_MS = 5000;
/** Typical damage of an attack, and the leader's health. */
const DAMAGE = 60_000;
const HEALTH = 30_000_000;
const MAX_RECORDS = 40;
const LINE_UP = 53;
const REBELS = 64;
const BANDS = Object.values(worldboss_rank).map(({ rank, award: items }) => {
  const [startrk = 0, endrk = 0] = rank.split('-').map(Number);
  return { startrk, endrk, items };
});
const OVER = { state: 1671 };
const LEADERS = Object.values(worldboss_strategy);
const ROWS = Object.values(worldboss_reward);

const setting = (name: string): string => worldboss_init[name]!.value;

/** Ranking by damage. Other players get points only by attacks, not over time. */
const ranking = contest('rebels', { topPoints: 0, gainPerMinute: 0 });
const STATES = { soon: 0, running: 1, over: 2 };
const opening = secondsUntil(setting('openTime'));
const invasion = phases('rebels', { soon: opening, running: 1800, over: 600 }, (player, phase) => {
  if (phase === 'running') begin(player);
  if (phase === 'over') reward(player);
  player.push(6057, state(player));
});

interface Rebels {
  b: Leader;
  /** Whether the free tokens were claimed. */
  gt: number;
  /** The player's last line-ups by the leader's type. */
  ba: Record<number, LineUp>;
  /** Attacks of all players. */
  sr: LeaderAttack[];
  /** Whether the prizes for places were mailed. */
  paid?: boolean;
}

function rebelsOf(player: Player): Rebels {
  if (!player.state['rebels']) {
    player.state['rebels'] = { b: leader(1), gt: 0, ba: {}, sr: [] };
    strikeUnseen(player);
  }
  return player.state['rebels'];
}

/** Adds attacks of others from before the player joined, or from a time that the console has skipped. */
function strikeUnseen(player: Player): void {
  for (const [index, { id }] of people.entries()) ranking.add(player, Math.round(1_600_000 / (1 + index / 6)), id);
}

/** Returns the row with the level and the prizes of a leader. */
const rowOf = (id: number) => ROWS[(id - 1) % ROWS.length]!;

const leader = (id: number): Leader => {
  const { id: ty } = LEADERS[(id - 1) % LEADERS.length]!;
  return { id, ty, lv: rowOf(id).lv, hp: HEALTH, thp: HEALTH };
};

/** Starts an invasion with another leader and an empty ranking. */
function begin(player: Player): void {
  const { b, ba } = rebelsOf(player);
  ranking.reset(player);
  player.state['rebels'] = { b: leader(b.id + 1), gt: 0, ba, sr: [] };
}

/** Returns the generals who deal more damage to a leader. */
const bonusHeroes = ({ ty }: Leader): number[] =>
  heroes
    .filter(({ star }, index) => star === 5 && index % 4 === ty)
    .map(({ id }) => id)
    .slice(0, 6);

const state = (player: Player) => {
  const { b, gt, ba } = rebelsOf(player);
  // After the leader has fallen, the invasion is over.
  const st = b.hp ? STATES[invasion.phase(player)] : 2;
  return { st, cd: Math.round(invasion.left(player) / 1000), b, gt, ba, gh: bonusHeroes(b), yg: 1 };
};

const COMPANIONS = ['华雄', '张任', '潘凤', '李儒', '文丑'].map(name => heroNamed(name).id);

function squad({ id, ty }: Leader): Fighter[] {
  const level = strengthOf(rowOf(id).id);
  const team = [Object.values(npc_base)[ty - 1]!.id, ...COMPANIONS].map((npc, index) => ({
    id: npc,
    p: index + 1,
    ...generalAt(level, index + 1),
  }));
  const { rage, gift } = leaders[ty - 1]!;
  return team.map((one, index) => (index ? one : { ...one, skill: rage.id, gift }));
}

type Striker = Pick<Person, 'id' | 'name' | 'server'>;

/** Records an attack. The last one ends the invasion for all players. */
function strike(player: Player, { id, name: n, server: sa }: Striker, damage: number): { d: number; last: boolean } {
  const { b, sr } = rebelsOf(player);
  const d = Math.min(b.hp, Math.round(damage));
  b.hp -= d;
  ranking.add(player, d, id);
  sr.unshift({ ti: now(), ty: Number(!b.hp), n, sa, bt: b.ty, d });
  sr.splice(MAX_RECORDS);
  if (!b.hp) reward(player);
  return { d, last: !b.hp };
}

/** Mails the prizes, either after the last attack or when the time is over. */
function reward(player: Player): void {
  const record = rebelsOf(player);
  if (!record.sr.length) strikeUnseen(player);
  if (!record.paid) mailPlacePrize(player, REBELS, standings(player, ranking).me.r, BANDS);
  record.paid = true;
}

simulate('rebels', STRIKE_MS, (player, random) => {
  if (invasion.phase(player) !== 'running' || !rebelsOf(player).b.hp) return;
  const index = Math.floor(random() ** 2 * people.length);
  strike(player, people[index]!, DAMAGE * (1 + random()) * (1.5 - index / people.length));
  player.push(6058, state(player));
});

opponents[LINE_UP] = player => {
  const { b } = rebelsOf(player);
  const team = squad(b);
  return { na: toEnemyUnits(team), sc: enemyPower(team), n: LEADERS[b.ty - 1]!.name };
};

export const answers: Answers = {
  6051: (_, player) => state(player),
  6052: (_, player) => state(player),
  6053: ({ page, size }, player) => {
    const { as: all, me } = standings(player, ranking);
    return { as: all.slice((page - 1) * size, page * size), me, allPage: Math.ceil(all.length / size) };
  },
  6054: (_, player) => {
    const { sr } = rebelsOf(player);
    return { sr, pr: sr.filter(({ n }) => n === player.record.n) };
  },
  6055: (_, player) => {
    const record = rebelsOf(player);
    if (record.gt || invasion.phase(player) !== 'running') return NOT_ENOUGH;
    record.gt = 1;
    const ob = grant(player, pairs(`${setting('challengeItem')}:${setting('freeChallenge')}`));
    return { gt: 1, ob };
  },
  6056: ({ hids }, player) => {
    const { b, ba } = rebelsOf(player);
    if (invasion.phase(player) !== 'running' || !b.hp) return OVER;
    if (!take(player, pairs(`${setting('challengeItem')}:${setting('itemNum')}`))) return NOT_ENOUGH;
    ba[b.ty] = readLineUp(hids);
    const damageBonus = Number(setting('attackTimes'));
    const { fr, dealt } = strikeAt(
      player,
      hids,
      { team: squad(b), life: b.thp, left: b.hp, bonusHeroes: bonusHeroes(b), damageBonus },
      { type: 24, name: LEADERS[b.ty - 1]!.name },
    );
    const bd = ranking.pointsOf(player);
    const { id, n: name } = player.record;
    const { last } = strike(player, { id, name, server: HOME.server }, dealt);
    const prizes = rowOf(b.id);
    const ob = grant(player, pairs([prizes.challengeaward, last && prizes.finallaward].filter(Boolean).join(';')));
    // `bd` and `ad` are the player's total damage before and after the fight.
    return { ...state(player), fr, ob, bd, ad: ranking.pointsOf(player) };
  },
};
