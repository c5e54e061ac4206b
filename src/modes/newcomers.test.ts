import { afterAll, expect, test, vi } from 'vitest';
import { dragon_base, guards } from '../../resource/config/dragon';
import { createPlayer } from '../../sandbox/answers';
import { dice } from '../../sandbox/fight';
import { bestLineUp, playTo } from '../../sandbox/played';
import { sandbox } from '../../testing/play';
import { enemiesOf, fightOf } from '../battle/sandbox';
import { heropeerless_heropic } from './biographies/tables';
import { daily_base } from './dailyDungeon/tables';
import { road_base } from './difficultRoad/tables';
import { practice_base } from './factionTrial/tables';
import { passhero_passhero } from './gates/tables';
import { pavilion_base } from './pavilion/tables';
import { territory_base } from './territory/tables';

/** Modes whose stages get harder: name, level that opens the mode, and the enemies of each stage. */
const MODES: [name: string, level: number, stages: number[]][] = [
  ['daily dungeon', 12, Object.values(daily_base).flatMap(({ type, npc }) => (type === 1 ? npc : []))],
  ['gates', 14, Object.values(passhero_passhero).map(({ monster }) => monster)],
  ['faction trial', 18, Object.values(practice_base).flatMap(({ type, npc }) => (type === 1 ? npc : []))],
  ['difficult road', 20, Object.values(road_base).map(({ npc }) => npc)],
  ['pavilion', 21, Object.values(pavilion_base).map(({ npc }) => npc)],
  ['territory', 22, Object.values(territory_base).flatMap(({ type, npc }) => (type === 1 ? npc : []))],
  ['biographies', 24, Object.values(heropeerless_heropic).flatMap(row => (row.difficulty === 1 ? row.battleid : []))],
];
const FIGHTS = 6;
/** Fight type of the difficult road, used for all these modes. */
const FIGHT_TYPE = 5;

// Recruited generals are random, so the dice are fixed.
const luck = vi.spyOn(Math, 'random').mockImplementation(dice(7));
afterAll(() => luck.mockRestore());
const player = createPlayer(10_001, sandbox.startingItems, true);

const wins = (stage: number): number =>
  Array.from(
    { length: FIGHTS },
    () => fightOf(player, bestLineUp(player), enemiesOf(stage), { type: FIGHT_TYPE }).w,
  ).filter(Boolean).length;

test.each(MODES)('%s: a player of level %i beats the first stage, but not the last one', (_, level, stages) => {
  playTo(player, level);
  expect(wins(stages[0]!)).toBeGreaterThan(FIGHTS / 2);
  expect(wins(stages.at(-1)!)).toBeLessThan(FIGHTS / 2);
});

test.each([
  // Claimed chests.
  ['biographies', 6521, { sb: {} }],
  // Experience, and claimed steps.
  ['the plan of the puzzle', 5801, { exp: 0, bget: [] }],
  // Free tries that were used today.
  ['the ladder', 5841, { af: 0 }],
])('%s: a new player has claimed and used nothing yet', (_, load, untouched) => {
  expect(sandbox.answers[load]!({}, createPlayer(10_002, sandbox.startingItems, true))).toMatchObject(untouched);
});

/** Several groups of guards, because a single line-up may suit the player too well or too badly. */
const GROUPS = [2, 10, 18, 26, 34];
/** Differences between the levels of the player and the guards. */
const [SMALL_GAP, LARGE_GAP] = [4, 25];

test.each([50, 65, 80])('a player of level %i beats slightly weaker guards, but not much stronger ones', level => {
  playTo(player, level);
  const won = (ahead: number): number => GROUPS.reduce((sum, group) => sum + wins(guards(level + ahead, group)), 0);
  const half = (FIGHTS * GROUPS.length) / 2;
  expect(won(-SMALL_GAP)).toBeGreaterThan(half);
  expect(won(LARGE_GAP)).toBeLessThan(half);
  // The campaign must have kept up with the player's level.
  expect(dragon_base[player.state['campaign'].stage]!.openlv).toBeGreaterThan(level - LARGE_GAP);
});
