import type { Commands, Player } from '../../../sandbox/answers';
import { boards, rankByProgress } from '../../../sandbox/board';
import { grant, pairs } from '../../../sandbox/player';
import { ALREADY_CLAIMED } from '../../../sandbox/refusals';
import { activityOf, mailRankRewards, serveActivity } from '../../activity/sandbox';
import { enemiesOf, fightOf, viewableLineUps } from '../../battle/sandbox';
import { DAY_S } from '../../engine/time';
import { activity_base, eightarray_box, eightarray_monster, eightarray_ranking, eightarray_room } from './tables';

const MAZE = 10_049;
const FIGHT = 17;
const SIDE = 8;
const BLOCKED = { state: 1711 };

/** The player's way through the maze. */
interface Run {
  /** Number of the room or -1, the player's cell in it, and cells whose box or guards are gone. */
  f: number;
  mp: string;
  pass: string[];
  /** Last path of the player, who may have stopped anywhere on it. */
  way: string[];
}

const ROOM_COUNT = Object.keys(eightarray_room).length;
/** Returns the room reached by the player at a place. Later rooms have fewer players. */
const roomAt = (place: number): number => Math.max(1, ROOM_COUNT - Math.floor(place / 4));
const placeFor = (room: number): number => Math.max(1, (ROOM_COUNT - room) * 4);

const BOARD = 19;
const PRIZES = Object.values(eightarray_ranking).map(({ rank, reward }) => `${rank.replace(',', '-')},${reward}`);

mailRankRewards(MAZE, activity_base, PRIZES.join('|'), BOARD);

boards[BOARD] = player => rankByProgress(player, roomAt, Math.max(0, activityOf(player, MAZE)?.['f'] ?? 0), 'c');

const roomOf = ({ f }: Run) => eightarray_room[f]!;
const cellsIn = (column: string): Map<string, number> =>
  new Map(
    column
      .split(';')
      .map(entry => entry.split(',') as [string, string])
      .map(([cell, id]) => [cell, Number(id)]),
  );

/** Returns today's row for a box or guard. */
function contentOf<T extends { day: string }>(rows: Record<number, T>, player: Player, is: (row: T) => boolean) {
  const day = player.record.od;
  return Object.values(rows).find(row => {
    const [first, last] = row.day.split(',').map(Number);
    return is(row) && day >= first! && day <= last!;
  });
}

const guardAt = (run: Run, player: Player, cell: string) => {
  const id = cellsIn(roomOf(run).monsterpos).get(cell);
  return contentOf(eightarray_monster, player, ({ monsterid }) => monsterid === id);
};

// Type 4 of a `LookRequest`: the key is the cell of the guards.
viewableLineUps[4] = (player, cell) => {
  const guard = guardAt(activityOf(player, MAZE) as unknown as Run, player, cell);
  return guard && enemiesOf(guard.npc);
};

const isExitOpen = (run: Run, player: Player): boolean =>
  roomOf(run).nextid > 0 && run.pass.some(cell => guardAt(run, player, cell)?.boss);

/** Returns the cells beside which a path ends: boxes, guards, and the open exit. */
function obstacles(run: Run, player: Player): Set<string> {
  const { boxpos, monsterpos, leavepos } = roomOf(run);
  const closed = [...cellsIn(boxpos).keys(), ...cellsIn(monsterpos).keys()].filter(cell => !run.pass.includes(cell));
  return new Set(isExitOpen(run, player) ? [...closed, leavepos] : closed);
}

function neighbours(cell: string): string[] {
  const [row, column] = cell.split('_').map(Number) as [number, number];
  return [
    [row - 1, column],
    [row + 1, column],
    [row, column - 1],
    [row, column + 1],
  ]
    .filter(([y, x]) => Math.min(y!, x!) >= 1 && Math.max(y!, x!) <= SIDE)
    .map(([y, x]) => `${y}_${x}`);
}

/** Returns the shortest path onto a cell, or up to the object on it. */
export function wayTo(run: Run, player: Player, start: string, end: string): string[] | undefined {
  const woods = roomOf(run).map.split(',');
  const blocked = obstacles(run, player);
  const previous = new Map<string, string>([[start, '']]);
  for (const cell of previous.keys()) {
    if (cell === end || (blocked.has(end) && neighbours(end).includes(cell))) {
      const way: string[] = [];
      for (let at = cell; at !== start; at = previous.get(at)!) way.unshift(at);
      return way;
    }
    for (const next of neighbours(cell))
      if (!previous.has(next) && !woods.includes(next) && !blocked.has(next)) previous.set(next, cell);
  }
  return undefined;
}

const enterRoom = (room: number) => ({
  f: room,
  mr: placeFor(room),
  mp: eightarray_room[room]!.enterpos,
  pass: [],
  way: [],
  rd: false,
});

/** Whether the player is on a cell or next to it. */
const isNear = ({ mp }: Run, cell: string): boolean => mp === cell || neighbours(mp).includes(cell);

export const answers = serveActivity(
  MAZE,
  () => ({ f: -1, mp: '', mr: 0, pass: [], way: [], rd: true }),
  {
    2195: ({ f, mp, mr, pass }) => (f > 0 ? { f, mp, mr, pass, rd: false } : enterRoom(1)),
    2189(activity, { start, end }, player) {
      const run = activity as unknown as Run;
      if (run.f < 0 || (start !== run.mp && !run.way.includes(start))) return BLOCKED;
      const fw = wayTo(run, player, start, end);
      if (!fw) return BLOCKED;
      Object.assign(run, { mp: fw.at(-1) ?? start, way: [start, ...fw] });
      return { news: { fw, tg: end } };
    },
    2191(activity, { pos }, player) {
      const run = activity as unknown as Run;
      const id = run.f > 0 ? cellsIn(roomOf(run).boxpos).get(pos) : undefined;
      const box = id && contentOf(eightarray_box, player, ({ boxid }) => boxid === id);
      if (!box || run.pass.includes(pos) || !isNear(run, pos)) return ALREADY_CLAIMED;
      run.pass = [...run.pass, pos];
      return { news: { rm: pos }, ob: grant(player, pairs(box.reward)) };
    },
    2188(activity, { pos, hids }, player) {
      const run = activity as unknown as Run;
      const guard = run.f > 0 && guardAt(run, player, pos);
      if (!guard || run.pass.includes(pos) || !isNear(run, pos)) return ALREADY_CLAIMED;
      const fr = fightOf(player, hids, enemiesOf(guard.npc), { type: FIGHT });
      if (!fr.w) return { news: { fr }, ob: [] };
      run.pass = [...run.pass, pos];
      return { news: { fr, rm: pos }, ob: grant(player, pairs(guard.reward)) };
    },
    2190(activity, _, player) {
      const run = activity as unknown as Run;
      return run.f > 0 && isExitOpen(run, player) ? enterRoom(roomOf(run).nextid) : BLOCKED;
    },
  },
  // A new day lights the red dot.
  () => ({ rd: true }),
);

/** A cell with guards, and both ends of the light's path. */
export const viewArgs = { 45403: "'4_3'", 45404: '{ x: 120, y: 900 }, { x: 560, y: 460 }' };

export const commands: Commands = {
  maze: {
    help: 'ROOM [clear]   move the player to a room of the maze; "clear" empties it',
    run(player, room = '1', clear) {
      const run = activityOf(player, MAZE);
      const target = eightarray_room[Number(room)];
      if (!run || !target) throw new Error(`maze ${commands['maze']!.help}`);
      Object.assign(run, enterRoom(target.id));
      if (clear) run['pass'] = [target.monsterpos, target.boxpos].flatMap(things => [...cellsIn(things).keys()]);
      player.push(2105, { list: [{ ...run, rs: DAY_S }] });
    },
  },
};
