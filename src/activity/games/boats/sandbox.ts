import type { Answers, Player } from '../../../../sandbox/answers';
import { boards, rankByProgress } from '../../../../sandbox/board';
import { after, now, seededRandom } from '../../../../sandbox/life';
import { grant, type Pairs, pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NO_TRIES_LEFT } from '../../../../sandbox/refusals';
import { mailRankRewards, serveActivity } from '../../sandbox';
import type { River } from './activity';
import { activity_base, dragonboat_control, dragonboat_distance, dragonboat_init, dragonboat_rank } from './tables';

const [BOARD, TRIES] = [20, 3];
const ZONGZI = Number(dragonboat_init['item']!.value);
const MAX_HEALTH = Number(dragonboat_init['blood']!.value);
/** How many seconds the shield and the blessing last, and how much health the repair restores. */
const [SHIELD_SECONDS = 0, BLESSING_SECONDS = 0, REPAIRED_HEALTH = 0] =
  dragonboat_init['skillData']!.value.split(',').map(Number);
const [SHIELD, FIRE, BLESSING, REPAIR] = [1, 2, 3, 4];
/** Type of the items in the river, and the damage by each type of obstacle. */
const PICKUP = 4;
const DAMAGE: Record<number, number> = { 1: 10, 2: 15, 3: 12 };
/** Distance of the finish in metres. */
const FINISH = 1200;
/**
 * Distances in metres: how far ahead the river is generated, the free section at the start, and the range of the fire
 * skill.
 */
const [GENERATED_AHEAD, FREE_START, FIRE_RANGE] = [130, 30, 45];
const STEP_MS = 400;
const COUNTDOWN_MS = 3000;
/** A race ends if the client is silent for this long, in ms. */
const SILENCE_MS = 10_000;
const COOLDOWN_MS = 6000;

interface Race {
  /** Distance in metres, speed in metres per second, and health. */
  mt: number;
  sp: number;
  hp: number;
  /** Collected items, and how many of them count twice. */
  on: number;
  doubled: number;
  /** How many more times each skill can be used. */
  use: Record<number, number>;
  map: River;
  /** Distance up to which the river has been generated. */
  generatedTo: number;
  /** Times of the last update, and of the last message from the client. */
  updatedAt: number;
  heardAt: number;
  /** When each skill ends, and when the next one can be used. */
  skillEnds: Record<number, number>;
  readyAt: number;
}

const raceOf = (player: Player): Race | undefined => player.state['boatRace'];

const speedAt = (mt: number): number =>
  Object.values(dragonboat_control).findLast(({ mileage }) => mileage <= mt)!.speed;

/** Generates and returns the next section of the river. Each row leaves a free lane, and the rows get closer. */
function generateRiver(race: Race, random: () => number): River {
  const section: River = {};
  const lanes = [0, 1, 2, 3, 4];
  while (race.generatedTo < race.mt + GENERATED_AHEAD) {
    race.generatedTo += Math.round(14 + random() * 6 - Math.min(4, race.generatedTo / 250));
    const count = 1 + Math.floor(random() * (race.generatedTo < 200 ? 2 : 3));
    const order = lanes.map(lane => ({ lane, at: random() })).sort((a, b) => a.at - b.at);
    const row = order.slice(0, count).map(({ lane }) => [lane, 1 + Math.floor(random() * 3)]);
    if (random() < 0.6) row.push([order[4]!.lane, PICKUP]);
    section[race.generatedTo] = Object.fromEntries(row);
  }
  Object.assign(race.map, section);
  return section;
}

function startRace(player: Player): Race {
  const time = now();
  const race: Race = {
    mt: 0,
    sp: speedAt(0),
    hp: MAX_HEALTH,
    on: 0,
    doubled: 0,
    use: { 1: 2, 2: 2, 3: 2, 4: 2 },
    map: {},
    generatedTo: FREE_START,
    updatedAt: time + COUNTDOWN_MS,
    heardAt: time,
    skillEnds: {},
    readyAt: 0,
  };
  player.state['boatRace'] = race;
  generateRiver(race, seededRandom(player));
  after(player, 'boat race', COUNTDOWN_MS, () => advanceRace(player, race));
  return race;
}

const raceRecord = ({ mt, sp, hp, on, use, map, readyAt }: Race) => ({
  mt,
  hp,
  on,
  use,
  map,
  sp,
  scd: Math.max(0, readyAt - now()),
});

/** Advances the race, and pushes the new distance. */
function advanceRace(player: Player, race: Race): void {
  if (raceOf(player) !== race) return;
  const time = now();
  race.mt = Math.min(FINISH, race.mt + (race.sp * Math.max(0, time - race.updatedAt)) / 1000);
  race.updatedAt = time;
  race.sp = speedAt(race.mt);
  const isOver = race.mt >= FINISH || time - race.heardAt > SILENCE_MS;
  const { mt, on, sp } = race;
  player.push(2213, {
    mt,
    on,
    sp,
    addMap: generateRiver(race, seededRandom(player)),
    ...(isOver && { fin: finish(player, race) }),
  });
  if (!isOver) after(player, 'boat race', STEP_MS, () => advanceRace(player, race));
}

const bestOf = (player: Player): number => player.state['boatBest'] ?? 0;

/** Ends a race, and returns its result with the rewards. */
function finish(player: Player, { mt, on, doubled }: Race) {
  delete player.state['boatRace'];
  const metres = Math.floor(mt);
  const row = Object.values(dragonboat_distance).findLast(({ mileage }) => Number(mileage.split('-')[0]) <= metres)!;
  const prizes: Pairs = on + doubled ? [{ k: ZONGZI, v: on + doubled }, ...pairs(row.reward)] : pairs(row.reward);
  const sums = new Map<number, number>();
  for (const { k, v } of prizes) sums.set(k, (sums.get(k) ?? 0) + v);
  const max = metres > bestOf(player);
  if (max) player.state['boatBest'] = metres;
  return {
    mt: metres,
    max,
    zz: on,
    zzup: doubled,
    ob: grant(
      player,
      [...sums].map(([k, v]) => ({ k, v })),
    ),
  };
}

/** Returns the effect of a hit. */
function applyHit(race: Race, type: number): { ety: number; v: number } | undefined {
  const isActive = (skill: number) => (race.skillEnds[skill] ?? 0) > now();
  if (type === PICKUP) {
    race.on++;
    if (isActive(BLESSING)) race.doubled++;
    return { ety: 1, v: isActive(BLESSING) ? 2 : 1 };
  }
  if (isActive(SHIELD)) return undefined;
  race.hp = Math.max(0, race.hp - DAMAGE[type]!);
  return { ety: 2, v: DAMAGE[type]! };
}

function removeThing(race: Race, distance: number, lane: number): number {
  const type = race.map[distance]?.[lane] ?? 0;
  if (type) delete race.map[distance]![lane];
  return type;
}

/** Returns the longest distance of the simulated player at a place of the ranking. */
const distanceOfOther = (place: number): number => Math.max(60, FINISH - 13 * place);

boards[BOARD] = player => rankByProgress(player, distanceOfOther, bestOf(player), 'kl');

const PRIZES = Object.values(dragonboat_rank).map(({ rank, reward }) => `${rank},${reward}`);
mailRankRewards(10_059, activity_base, PRIZES.join('|'), BOARD);

export const answers: Answers = {
  ...serveActivity(
    10_059,
    player => {
      // Each start of the activity resets the record.
      delete player.state['boatBest'];
      return {
        cn: TRIES,
        /** Not used by the client. */
        mm: 0,
        /** Getter, so that a returning client gets the current state of the race. */
        get game() {
          const race = raceOf(player);
          return race && raceRecord(race);
        },
      };
    },
    {
      2209({ actState, cn }, _, player) {
        if (actState !== 1 || cn <= 0) return NO_TRIES_LEFT;
        return { cn: cn - 1, news: { game: raceRecord(startRace(player)) } };
      },
    },
    // Every day, the player gets new tries.
    () => ({ cn: TRIES }),
  ),
  2210(_, player) {
    const race = raceOf(player);
    if (race) race.heardAt = now();
    return null;
  },
  2211({ pos }, player) {
    const race = raceOf(player);
    // The race has ended before this message arrived.
    if (!race) return {};
    const hits = String(pos)
      .split(';')
      .map(pair => pair.split(':').map(Number) as [number, number]);
    const cvo = hits.flatMap(([distance, lane]) => {
      const type = removeThing(race, distance, lane);
      return (type && applyHit(race, type)) || [];
    });
    return { hp: race.hp, on: race.on, cvo, ...(race.hp <= 0 && { end: finish(player, race) }) };
  },
  2212({ ty }, player) {
    const race = raceOf(player);
    if (!race) return CONDITION_NOT_MET;
    if (race.readyAt > now() || !race.use[ty]) return CONDITION_NOT_MET;
    race.use[ty]!--;
    race.readyAt = now() + COOLDOWN_MS;
    race.skillEnds[ty] = now() + 1000 * (ty === SHIELD ? SHIELD_SECONDS : BLESSING_SECONDS);
    if (ty === REPAIR) race.hp = Math.min(MAX_HEALTH, race.hp + REPAIRED_HEALTH);
    const inRange = Object.keys(race.map)
      .map(Number)
      .filter(distance => ty === FIRE && distance > race.mt && distance < race.mt + FIRE_RANGE);
    const rm = inRange.flatMap(distance =>
      Object.entries(race.map[distance]!)
        .filter(([, type]) => type !== PICKUP)
        .map(([lane]) => ({ k: distance, v: Number(lane) })),
    );
    for (const { k, v } of rm) removeThing(race, k, v);
    return { scd: COOLDOWN_MS, sty: ty, ue: race.use[ty], hp: race.hp, rm };
  },
  2214(_, player) {
    const race = raceOf(player);
    return race ? finish(player, race) : CONDITION_NOT_MET;
  },
};

export const viewArgs = { 46705: '{ mt: 863, max: true, zz: 21, zzup: 6, ob: [{ k: 46, v: 82 }, { k: 1, v: 30 }] }' };
