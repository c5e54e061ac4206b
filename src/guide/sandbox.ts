import type { Answers, Commands, Player, SandboxModule } from '../../sandbox/answers';
import { simulate } from '../../sandbox/life';
import { grant, isNew, pairs } from '../../sandbox/player';
import { actionCounters, progressByGoal } from '../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../sandbox/refusals';
import { mission_base } from './tables';

interface Mission {
  id: number;
  /** Progress, whether the goal has been reached, and whether the award was claimed. */
  p: number;
  f: number;
  r: number;
}

interface Tutorial {
  mission?: Mission;
  hints: number[];
}

/** All missions in their order. */
const missions = Object.values(mission_base).sort((a, b) => a.unlock - b.unlock);

/** Steps above this number are hints. */
const HINTS_ABOVE = 9000;

/** Returns how often the player has done each action, by type of goal or by message type. */
const actionCounts = (player: Player): Record<number, number> => (player.state['actionCounts'] ??= {});

const countOf = (player: Player, type: number): number =>
  progressByGoal[type]?.(player) ?? actionCounts(player)[type] ?? 0;

/** Returns the player's progress in the tutorial. Only new players start with the first mission. */
function tutorialOf(player: Player): Tutorial {
  if (!player.state['tutorial']) {
    player.state['tutorial'] = { hints: [] };
    if (isNew(player)) begin(player, missions[0]!.id);
  }
  return player.state['tutorial'];
}

function begin(player: Player, id: number | undefined): Mission | undefined {
  const tutorial = tutorialOf(player);
  const row = mission_base[id ?? 0];
  tutorial.mission = row && { id: row.id, p: 0, f: 0, r: 0 };
  updateProgress(player);
  return tutorial.mission;
}

/** Skips all missions below the player's level, and starts the first of the others, or the last mission. */
export function startMissionForLevel(player: Player): void {
  begin(player, (missions.find(({ unlock }) => unlock >= player.record.l) ?? missions.at(-1))?.id);
}

/** Updates the progress of the mission. Returns whether it has changed. */
function updateProgress(player: Player): boolean {
  const { mission } = tutorialOf(player);
  if (!mission || mission.f) return false;
  const { type, value } = mission_base[mission.id]!;
  const p = Math.min(value, countOf(player, type));
  if (p === mission.p) return false;
  Object.assign(mission, { p, f: Number(p >= value) });
  return true;
}

function pushProgress(player: Player): void {
  if (updateProgress(player)) player.push(4058, { u: [tutorialOf(player).mission!] });
}

export const guideOf = (player: Player) => {
  const { mission, hints } = tutorialOf(player);
  return { ...(mission && { gm: mission }), ag: hints };
};

export const answers: Answers = {
  4057: ({ step }) => ({ step }),
  4059: ({ tid }, player) => {
    const { mission } = tutorialOf(player);
    if (mission?.id !== tid || !mission?.f) return CONDITION_NOT_MET;
    const ob = grant(player, pairs(mission_base[tid]!.reward));
    const gm = begin(player, missions[missions.findIndex(({ id }) => id === tid) + 1]?.id);
    return { ob, ...(gm && { gm }) };
  },
  4060: ({ step }, player) => {
    if (step > HINTS_ABOVE) tutorialOf(player).hints.push(step);
    return {};
  },
};

function countAction(player: Player, action: number, times = 1): void {
  actionCounts(player)[action] = (actionCounts(player)[action] ?? 0) + times;
  pushProgress(player);
}

actionCounters.push(countAction);

/** Some goals are reached without a request, for example when a legion accepts the player. */
simulate('mission', 1000, pushProgress);

const GOAL_REQUESTS = missions.flatMap(({ type }) => (type > 1000 ? [type] : []));
/** Requests that put gear on generals. */
const GEAR_REQUESTS = [2503, 2505];

export const afterReply: SandboxModule['afterReply'] = Object.fromEntries(
  [...GEAR_REQUESTS, ...GOAL_REQUESTS].map(message => [message, (player: Player) => countAction(player, message)]),
);

export const commands: Commands = {
  mission: {
    help: '[ID]        start a mission of the tutorial, or complete the current one',
    run(player, id = '') {
      const tutorial = tutorialOf(player);
      if (id && !begin(player, Number(id))) throw new Error('no such mission');
      if (!id && tutorial.mission)
        Object.assign(tutorial.mission, { f: 1, p: mission_base[tutorial.mission.id]!.value });
      player.push(4058, { u: tutorial.mission ? [tutorial.mission] : [] });
    },
  },
};
