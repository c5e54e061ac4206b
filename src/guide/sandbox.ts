import type { Answers, Commands, Player, SandboxModule } from '../../sandbox/answers';
import { simulate } from '../../sandbox/life';
import { grant, pairs } from '../../sandbox/player';
import { counted, GOAL, reached } from '../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../sandbox/refusals';
import { mission_base } from './tables';

interface Mission {
  id: number;
  p: number;
  f: number;
  r: number;
}

interface Way {
  mission?: Mission;
  /** Count of the deed when the mission began. */
  before: number;
  hints: number[];
}

const FIRST_HINT = 9000;

/** Returns what the player has done, by type of goal or by message type. */
const deeds = (player: Player): Record<number, number> => (player.state['deeds'] ??= {});

/** Goals whose count starts again with each mission. */
const ANEW: number[] = [GOAL.CARRIAGE, GOAL.DRAW];

const done = (player: Player, type: number): number => reached[type]?.(player) ?? deeds(player)[type] ?? 0;

/** Returns the player's progress in the tutorial. Only new players start with the first mission. */
function wayOf(player: Player): Way {
  if (!player.state['way']) {
    player.state['way'] = { before: 0, hints: [] };
    if (player.record.cr) begin(player, Number(Object.keys(mission_base)[0]));
  }
  return player.state['way'];
}

function begin(player: Player, id: number | undefined): Mission | undefined {
  const way = wayOf(player);
  const row = mission_base[id ?? 0];
  way.mission = row && { id: row.id, p: 0, f: 0, r: 0 };
  way.before = row && ANEW.includes(row.type) ? done(player, row.type) : 0;
  count(player);
  return way.mission;
}

/** Skips all missions below the player's level, and starts the first of the others, or the last mission. */
export function stepOn(player: Player): void {
  const rows = Object.values(mission_base);
  begin(player, (rows.find(({ unlock }) => unlock >= player.record.l) ?? rows.at(-1))?.id);
}

/** Updates the progress of the mission. Returns whether it has changed. */
function count(player: Player): boolean {
  const { mission, before } = wayOf(player);
  if (!mission || mission.f) return false;
  const { type, value } = mission_base[mission.id]!;
  const p = Math.min(value, done(player, type) - before);
  if (p === mission.p) return false;
  Object.assign(mission, { p, f: Number(p >= value) });
  return true;
}

function tell(player: Player): void {
  if (count(player)) player.push(4058, { u: [wayOf(player).mission] });
}

export const guideOf = (player: Player) => {
  const { mission, hints } = wayOf(player);
  return { ...(mission && { gm: mission }), ag: hints };
};

export const answers: Answers = {
  4057: ({ step }) => ({ step }),
  4059: ({ tid }, player) => {
    const { mission } = wayOf(player);
    if (mission?.id !== tid || !mission?.f) return CONDITION_NOT_MET;
    const ob = grant(player, pairs(mission_base[tid]!.reward));
    const ids = Object.keys(mission_base).map(Number);
    const gm = begin(player, ids[ids.indexOf(tid) + 1]);
    return { ob, ...(gm && { gm }) };
  },
  4060: ({ step }, player) => {
    if (step > FIRST_HINT) wayOf(player).hints.push(step);
    return {};
  },
};

function did(player: Player, deed: number, times = 1): void {
  deeds(player)[deed] = (deeds(player)[deed] ?? 0) + times;
  tell(player);
}

counted.push(did);

/** Some goals are reached without a request, for example when a legion accepts the player. */
simulate('mission', 1000, tell);

const NAMED = Object.values(mission_base).flatMap(({ type }) => (type > 1000 ? [type] : []));
/** Requests that put gear on generals. */
const DRESSED = [2503, 2505];

export const afterReply: SandboxModule['afterReply'] = Object.fromEntries(
  [...DRESSED, ...NAMED].map(message => [message, (player: Player) => did(player, message)]),
);

export const commands: Commands = {
  mission: {
    help: '[ID]        start a mission of the tutorial, or complete the current one',
    run(player, id = '') {
      const way = wayOf(player);
      if (id && !begin(player, Number(id))) throw new Error('no such mission');
      if (!id && way.mission) Object.assign(way.mission, { f: 1, p: mission_base[way.mission.id]!.value });
      player.push(4058, { u: way.mission ? [way.mission] : [] });
    },
  },
};
